import { observableRef } from 'mobx';

import type { CustomerInformation, OfflinePaymentModel } from '#/customer/feature/checkout/checkout-models';
import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { sharesOf } from '#/customer/feature/checkout/price';
import { UserController } from '#/customer/feature/profile/user-controller';
import { ReadFailure } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { hasToldOfTransfer, leftOf, amountToTransfer } from '#/shared/booking/money';
import { askForBooking } from '#/shared/booking/shown-booking';
import { Fields } from '#/shared/form/fields';
import { sumOf } from '#/shared/money/poisha';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { OfflineMethods } from './offline-methods';

type Texts = Readonly<Record<string, string>>;

interface Payment {
  methods: readonly OfflinePaymentModel[];
  booking: BookingDetailsContent;
  /** The wallet's balance if the wallet pays a part of the booking, or else 0. */
  fromWallet: number;
}

/**
 * Form for the details of a money transfer. Each account that can receive the money has its own fields, whose
 * texts stay when the customer looks at another account.
 */
export class OfflineProof extends Fields<{ chosen: string; typed: Readonly<Record<string, Texts>> }> {
  /**
   * The booking and what is needed to pay it. The booking can change while the customer transfers the money
   * in another app.
   */
  @observableRef accessor payment: Payment;
  /** The amount to transfer at the time when the page was opened. */
  readonly firstAmount: number;

  constructor(payment: Payment, chosen = '') {
    const { offlinePaymentId = '', bookingOfflinePayment: told = [] } = payment.booking;
    const before = Object.fromEntries(told.map(({ key = '', value = '' }) => [key, value]));
    super({ chosen: chosen || offlinePaymentId, typed: { [offlinePaymentId]: before } });
    this.payment = payment;
    this.firstAmount = this.amount;
  }

  get method() {
    const { methods } = this.payment;
    return methods.find(({ id }) => id === this.values.chosen) ?? methods[0];
  }

  get amount() {
    const { booking, fromWallet } = this.payment;
    return sharesOf(amountToTransfer(booking), fromWallet, true).due;
  }

  /** Whether the customer has already sent the details of the money transfer, and is now correcting them. */
  get isTransferReported() {
    return hasToldOfTransfer(this.payment.booking);
  }

  /** Costs that were added after the customer had transferred the money. They are paid in cash. */
  get cashDue() {
    return this.isTransferReported ? sumOf(leftOf(this.payment.booking), -this.amount) : 0;
  }

  get isCanceled() {
    return this.payment.booking.bookingStatus === 'canceled';
  }

  /** Details of the money transfer that the customer has typed, by the name of the form field. */
  private get texts(): Texts {
    return this.values.typed[this.method?.id ?? ''] ?? {};
  }

  textOf({ fieldName = '' }: CustomerInformation) {
    return this.texts[fieldName] ?? '';
  }

  type({ fieldName = '' }: CustomerInformation, text: string) {
    const { typed } = this.values;
    this.write({ typed: { ...typed, [this.method?.id ?? '']: { ...this.texts, [fieldName]: text } } });
  }

  problemOf(field: CustomerInformation) {
    return field.isRequired && !this.textOf(field).trim() ? t('this_field_can_not_empty') : undefined;
  }

  get isComplete() {
    return !!this.method && !this.method.customerInformation?.some((field) => this.problemOf(field));
  }

  send() {
    const { payment, method: { id: methodId = '', customerInformation: fields = [] } = {} } = this;
    const { id: bookingId = '' } = payment.booking;
    const values = Object.fromEntries(
      fields.map((field) => [field.fieldName ?? '', this.textOf(field).trim()]),
    );
    const proof = { bookingId, methodId, values, isPartial: payment.fromWallet > 0 };
    return change(find(CheckoutRepo).submitOfflinePaymentData(proof), {
      about: { booking: { bookingId }, wallet: {} },
      isDone: () =>
        whether(
          askForBooking('regular', bookingId),
          ({ offlinePaymentId, bookingOfflinePayment: told }) =>
            offlinePaymentId === methodId && !!told?.every(({ key = '', value }) => value === values[key]),
        ),
      doneText: t('now_wait_for_your_payment_to_be_verified'),
    });
  }
}

/** Creates the form for the details of a money transfer; null if the booking is already paid. */
export async function beginProof(id: string, chosen: string | undefined, isPartial: boolean) {
  const [methods, booking] = await Promise.all([
    find(OfflineMethods).getOfflinePaymentMethod(),
    askForBooking('regular', id),
  ]);
  if (!methods || booking instanceof ReadFailure) return booking instanceof ReadFailure ? booking : undefined;
  if (booking.isPaid) return null;
  const sharesIt = isPartial && !booking.bookingPartialPayments?.length;
  const user = sharesIt ? await find(UserController).refresh() : undefined;
  if (sharesIt && !user) return undefined;
  return new OfflineProof({ methods, booking, fromWallet: user?.walletBalance ?? 0 }, chosen);
}
