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

/** Parts of the page that still want something. */
export type Part = 'schedule' | 'contact' | 'account' | 'terms' | 'payment';

/** The way to a booking, from the cart or from an offer: what the customer says on it, and what is missing. */
export abstract class Checkout {
  @observable accessor acceptTerms = false;
  /** Where something was missing at the last try. */
  @observable accessor missing: Part | undefined;
  /** Another tap waits for this one. */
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

  /** The main button. */
  async proceed() {
    if (this.isLoading) return;
    this.isLoading = true;
    try {
      if (this.missing) {
        // Drawn once without its mark, or what is still missing wouldn't come into view again.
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

  /** What a reload, or the way to a payment page and back, may not lose. */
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
