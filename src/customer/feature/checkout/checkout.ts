import { observable } from 'mobx';

import { configuration } from '#/customer/api/configuration';
import { type ChosenAddress, LocationController } from '#/customer/feature/location/location-controller';
import { PaymentChoice } from '#/customer/feature/payment/payment-choice';
import { ScheduleController } from '#/customer/feature/schedule/schedule-controller';
import { pause } from '#/platform/pause';
import { audience } from '#/shared/store/audience';
import { find } from '#/ui/registry';

import type { CheckoutDraft } from './checkout-draft';
import { CheckoutRepo } from './checkout-repo';
import type { Price } from './price';
import { Visit } from './visit';

/** A section of the checkout that can be incomplete. */
export type Part = 'schedule' | 'contact' | 'account' | 'terms' | 'payment';

/** State of a checkout, for the cart or for a provider's offer: the customer's answers and the price. */
export abstract class Checkout {
  @observable accessor acceptTerms = false;
  /** The section that was incomplete when the customer last tapped the main button. */
  @observable accessor missing: Part | undefined;
  /** Whether `proceed` is running. Further taps are ignored until it ends. */
  isLoading = false;
  readonly visit: Visit = new Visit();
  readonly schedule = new ScheduleController();
  readonly payment = new PaymentChoice(() => ({
    total: this.price.total,
    isRepeat: this.schedule.isRepeat,
  }));
  private readonly account = audience().account;
  protected readonly locations = find(LocationController);
  protected readonly chosen: ChosenAddress = this.locations.forCart;
  protected readonly repo = find(CheckoutRepo);

  abstract get price(): Price;

  protected abstract goOn(): Promise<unknown>;

  /** Handles a tap on the button that goes to the next step or places the booking. */
  async proceed() {
    if (this.isLoading) return;
    this.isLoading = true;
    try {
      if (this.missing) {
        // Clear `missing` for one render, so that a section that is still incomplete scrolls into view again.
        this.missing = undefined;
        await pause(50);
      }
      await this.goOn();
    } finally {
      this.isLoading = false;
    }
  }

  protected get fee() {
    const { bookingAdditionalCharge, additionalChargeFeeAmount } = configuration();
    return bookingAdditionalCharge ? additionalChargeFeeAmount : 0;
  }

  /** Fields of the stored draft that the checkouts for a cart and for a provider's offer have in common. */
  protected get draftFields() {
    return {
      account: this.account,
      schedule: this.schedule.toJson(),
      address: this.chosen.address,
      place: this.visit.place,
      somebodyElse: this.visit.somebodyElse,
      acceptTerms: this.acceptTerms,
      fromWallet: this.payment.usesWallet,
      paymentMethod: this.payment.chosen,
      offlineMethodId: this.payment.offlineMethodId,
    };
  }

  protected restore(draft: CheckoutDraft) {
    this.visit.somebodyElse = draft.somebodyElse;
    this.schedule.restore(draft.schedule);
    this.acceptTerms = draft.acceptTerms ?? false;
    this.payment.usesWallet = draft.fromWallet ?? false;
    this.payment.chosen = draft.paymentMethod;
    this.payment.offlineMethodId = draft.offlineMethodId;
  }
}
