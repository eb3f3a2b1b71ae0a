import { observable, observableRef } from 'mobx';

import { configuration } from '#/customer/api/configuration';
import { openAvailableProviders } from '#/customer/feature/cart/available-provider-widget';
import { CartController, isOutOfReach } from '#/customer/feature/cart/cart-controller';
import { refuseSmallCart } from '#/customer/feature/cart/smallest-booking';
import { timeProblem, whyOnlyNow } from '#/customer/feature/schedule/schedule-controller';
import { pages } from '#/customer/pages';
import { AddressModel } from '#/shared/address/address-model';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { change } from '#/shared/api/change';
import { confirmationProblem, passwordProblem } from '#/shared/form/password';
import { payOnline } from '#/shared/payment/pay-online';
import { guestId } from '#/shared/session/guest-id';
import { morvaneSession } from '#/shared/session/session';
import { side } from '#/shared/side/side';
import { writeWallClock } from '#/shared/time/write';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { pack } from '#/ui/page';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { askForHouse } from './ask-for-house';
import { hasContact, selectedAddressModel } from './booking-address';
import { Checkout, type Part } from './checkout';
import { checkoutDraft } from './checkout-draft';
import { PlacedBooking } from './checkout-models';
import { showPlacedBooking, welcomeNewcomer } from './placed-booking';
import { priceOf } from './price';
import { lookForOrder, SentOrder } from './sent-order';

export type CheckoutStep = 'orderDetails' | 'payment';

/** Checkout of the cart: first the details of the booking, then the payment. */
export class CheckOutController extends Checkout {
  @observable accessor step: CheckoutStep = 'orderDetails';
  /** Whether a guest wants an account, which is created with the contact person's name and number. */
  @observable accessor isCheckedCreateAccount = false;
  @observable accessor newAccountPassword = '';
  @observable accessor confirmPassword = '';

  /**
   * The address when the customer went on to the payment. The saved address may change after that, in another
   * tab.
   */
  @observableRef private accessor confirmed: AddressModel | undefined;
  /**
   * Fingerprint of the cart when the customer went on to the payment. It shows whether the cart has changed
   * since.
   */
  @observable private accessor confirmedCart: string | undefined;
  readonly order = new SentOrder(
    () => this.draft,
    (placed) => this.showBooking(placed),
  );
  private readonly cart = find(CartController);

  /**
   * Restores the stored draft and opens the step `first`. If the customer still has to accept the terms or
   * type a password for a new account, opens the order details instead.
   */
  constructor(first: CheckoutStep = 'orderDetails') {
    super();
    const draft = checkoutDraft.read();
    this.locations.serviceLocationType = draft?.serviceLocation ?? 'customer';
    if (!draft) return;
    this.restore(draft);
    // If the customer has chosen another address since the draft was stored, drop the contact person of the
    // old address.
    if (this.chosen.address && draft.place) this.visit.dropOutdatedContact(draft.place);
    this.chosen.address ??= draft.address;
    this.confirmed = draft.confirmed;
    this.confirmedCart = draft.confirmedCart;
    this.isCheckedCreateAccount = draft.createAccount ?? false;
    if (this.acceptTerms && !this.isCheckedCreateAccount) this.step = first;
  }

  get draft() {
    return {
      ...this.draftFields,
      here: this.locations.getUserAddress(),
      lines: this.cart.cartList.flatMap(({ id }) => id ?? []),
      serviceLocation: this.locations.serviceLocationType,
      confirmed: this.confirmed,
      confirmedCart: this.confirmedCart,
      createAccount: this.isCheckedCreateAccount,
      isSent: this.order.isOpen,
      sentAt: checkoutDraft.read()?.sentAt,
    };
  }

  private get cartFingerprint() {
    const lines = this.cart.cartList.map(({ serviceId, variantKey, quantity, provider }) =>
      [serviceId, variantKey, quantity, provider?.id].join(' '),
    );
    return lines.toSorted().join();
  }

  get price() {
    return priceOf({
      cart: this.cart.cart.value ?? {},
      days: this.schedule.scheduleDaysCount,
      fee: this.fee,
    });
  }

  get address() {
    const chosen = this.step === 'payment' ? this.confirmed : this.visit.address;
    return selectedAddressModel(this.locations.getUserAddress(), chosen, this.locations.serviceLocationType);
  }

  get offersAccount() {
    return (
      !morvaneSession.isLoggedIn &&
      configuration().createUserAccountFromGuestInfo === true &&
      hasContact(this.address)
    );
  }

  private get newUserInfo() {
    const { contactPersonName: firstName = '', contactPersonNumber: phone = '' } = this.address;
    if (!this.offersAccount || !this.isCheckedCreateAccount) return undefined;
    const password = this.newAccountPassword.trim();
    return {
      first_name: firstName,
      last_name: '',
      phone,
      email: '',
      password,
      confirm_password: password,
    };
  }

  /** Opens the payment step or, if the customer is there already, places the booking. */
  protected async goOn() {
    const { here } = navigator;
    const { step } = this;
    const shown = this.payment.shares;
    if (this.order.isOpen && (await this.order.settle()) !== false) return;
    if ((await this.reportFirstProblem()) || here.isLeft || this.step !== step) return;
    if (this.step === 'payment' && this.confirmedCart !== this.cartFingerprint) {
      this.step = 'orderDetails';
      // Link the message to the cart: the provider may have changed, and only the cart shows the provider.
      const look = { label: t('cart'), run: () => void navigator.to(pages.cart({})) };
      showMessage(t('cart_changed_look_again'), { type: 'info', action: look });
    } else if (this.step === 'payment') {
      const { problem, shares } = this.payment;
      this.missing = problem === undefined ? undefined : 'payment';
      if (problem) showMessage(problem, { type: 'info' });
      else if (shares.due !== shown.due || shares.walletPart !== shown.walletPart)
        showMessage(t('price_changed_look_again'), { type: 'info' });
      else await this.placeBooking();
    } else if (
      (this.locations.serviceLocationType === 'provider' || (await askForHouse(this.visit.place))) &&
      (!this.newUserInfo || (await this.checkPhoneIsFree()))
    ) {
      this.confirmed = this.visit.address;
      this.confirmedCart = this.cartFingerprint;
      this.step = 'payment';
    }
  }

  /**
   * Checks whether the checkout can go on. If not, returns true, and tells the customer the first reason, such
   * as a missing time or an unavailable provider.
   */
  private async reportFirstProblem() {
    // In the payment step, always load the cart again, because another tab or phone may have changed it.
    const isKnown = this.step !== 'payment' && !this.cart.cart.loading && !this.cart.cart.failed;
    if (!isKnown && !(await this.cart.refresh())) return true;
    if (isOutOfReach()) return true;
    const { isRepeat, scheduleTime } = this.schedule;
    const isLater = !isRepeat && scheduleTime !== 'asap';
    const onlyNow = isLater ? whyOnlyNow(this.cart.preselectedProvider) : undefined;
    // If only "as soon as possible" can be booked, the time picker doesn't open, so change the chosen time.
    if (onlyNow && configuration().instantBooking) this.schedule.scheduleTime = 'asap';
    if (this.reportMissing('schedule', onlyNow)) return true;
    if (this.reportMissing('terms', this.acceptTerms ? undefined : t('please_agree_with_terms_conditions')))
      return true;
    if (this.cart.cartList.length === 0) {
      // The customer may have booked this cart on another phone, so the message that the cart is empty has a
      // button to the list of bookings.
      const run = () => void navigator.to(pages.bookings({ isFromMenu: true }));
      const action = morvaneSession.isLoggedIn ? { label: t('my_bookings'), run } : undefined;
      showMessage(t('your_cart_is_empty'), { type: 'info', action });
      navigator.replaceAll('/');
      return true;
    }
    if (this.cart.checkProviderUnavailability()) {
      // Ask for the place again, because another provider may not work at the chosen one.
      this.step = 'orderDetails';
      showMessage(t('your_selected_provider_is_unavailable_right_now'), { type: 'info' });
      void openAvailableProviders();
      return true;
    }
    return (
      this.reportMissing('schedule', this.scheduleProblem) ||
      this.reportMissing('contact', this.contactProblem) ||
      this.reportMissing('account', this.passwordProblem) ||
      refuseSmallCart()
    );
  }

  private reportMissing(part: Part, problem: string | undefined) {
    this.missing = problem === undefined ? undefined : part;
    if (problem === undefined) return false;
    this.step = 'orderDetails';
    showMessage(problem, { type: 'info' });
    return true;
  }

  private get scheduleProblem() {
    const { isRepeat, repeatType, scheduleTime, moments, range, weekdays, time } = this.schedule;
    if (!isRepeat && scheduleTime === undefined) return t('select_your_preferable_booking_time');
    if (isRepeat) {
      if (repeatType === 'daily' && !range) return t('daily_select_time_and_date_hint');
      if (repeatType === 'weekly' && weekdays.length === 0) return t('weekly_select_time_and_date_hint');
      if (repeatType === 'custom' && moments.length === 0) return t('custom_select_time_and_date_hint');
      if (repeatType !== 'custom' && !time) return t('select_time_hint');
      if (moments.length === 0) return t('selected_time_cannot_earlier');
    }
    // In the payment step, accept a time that is too soon by now: it was early enough when the customer chose
    // it.
    const mayBeNear = isRepeat || this.step === 'payment';
    return moments.map((moment) => timeProblem(moment, { mayBeNear })).find(Boolean);
  }

  private get contactProblem() {
    return hasContact(this.address) ? undefined : t('please_input_contact_person_name_and_phone_number');
  }

  private get passwordProblem() {
    if (!this.newUserInfo) return undefined;
    const { newAccountPassword, confirmPassword } = this;
    return passwordProblem(newAccountPassword) ?? confirmationProblem(newAccountPassword, confirmPassword);
  }

  private async checkPhoneIsFree() {
    const answer = await this.repo.checkExistingUser(this.address.contactPersonNumber ?? '');
    if (succeeded(answer)) return true;
    if (answer.code === 'user_exist_400') return !this.reportMissing('account', t('phone_already_taken'));
    ApiChecker.checkApi(answer);
    return false;
  }

  private async placeBooking() {
    const { payment, schedule, address } = this;
    const isPartial = payment.shares.isPartial ? 1 : 0;
    const zoneId = this.locations.getUserAddress()?.zoneId ?? '';
    const addressId = address.id === 'null' ? '' : address.id;
    const { serviceLocationType } = this.locations;
    const about = { saved: String(this.price.proDiscount) };
    if (payment.isOnline) {
      const query = {
        zone_id: zoneId,
        service_schedule: schedule.scheduleText,
        service_address_id: addressId ?? '',
        service_address: pack(AddressModel.toJson(address)),
        new_user_info: pack(this.newUserInfo),
        is_partial: isPartial,
        service_location: serviceLocationType,
      };
      this.order.mark(true);
      const opened = await payOnline({ purpose: 'checkout', about, method: payment.method ?? '', query });
      if (!opened) this.order.mark(false);
      return;
    }
    await this.send({
      payment_method: payment.method,
      zone_id: zoneId,
      service_schedule: schedule.scheduleText ?? null,
      service_address_id: addressId ?? null,
      guest_id: guestId(),
      service_address: JSON.stringify(AddressModel.toJson(address)),
      is_partial: isPartial,
      service_type: schedule.serviceType,
      booking_type: schedule.repeatType,
      dates: schedule.isRepeat
        ? JSON.stringify(schedule.moments.map((moment) => ({ date: writeWallClock(moment) })))
        : null,
      new_user_info: this.newUserInfo ? JSON.stringify(this.newUserInfo) : null,
      service_location: serviceLocationType,
    });
  }

  private async send(body: Readonly<Record<string, unknown>>) {
    this.order.mark(true);
    const { here } = navigator;
    const order = this.draft;
    let found: Awaited<ReturnType<typeof lookForOrder>>;
    const sent = this.repo.placeBookingRequest(body);
    const ordered = change(sent, {
      codes: ['booking_place_success_200'],
      // Looks for the booking, even if the server has refused the order. Browsers may send an order twice if
      // the connection breaks, and the server refuses the second request because the cart is already empty.
      async isDone() {
        found = await lookForOrder(order);
        return found && typeof found === 'object';
      },
      lateText: t('your_booking_has_been_placed_successfully'),
      lostText: t('booking_not_sent'),
      refused({ isOutage }) {
        if (isOutage) showMessage(t('booking_not_sent'));
        return isOutage;
      },
    });
    const outcome = await this.cart.whileOrdered(ordered);
    if (outcome === true) {
      // The response may contain no details of the booking, and `fromJson` then returns an empty record. The
      // booking exists all the same.
      const { token, ...booking } = PlacedBooking.fromJson((await sent).content);
      this.showBooking(typeof found === 'object' ? found : booking);
      const phone = this.newUserInfo?.phone;
      if (phone) void welcomeNewcomer(phone, token, { later: this.payment.method === 'offline_payment' });
    } else if (outcome) {
      showMessage(t('booking_not_known'));
      void outcome.isDone.then(async () => {
        await (here.isLeft ? this.cart.getCartListFromServer() : this.order.settle({ silent: true }));
      });
    } else {
      this.order.mark(false);
      void this.cart.getCartListFromServer();
      // Load the configuration again, because the payment method may have been switched off meanwhile.
      void side().settings().getConfigData();
      if (found === 'gone' && !here.isLeft) navigator.replaceAll('/');
    }
  }

  private showBooking(placed: PlacedBooking) {
    const { payment, price, schedule } = this;
    showPlacedBooking({
      ...placed,
      isRepeat: schedule.isRepeat,
      saved: price.proDiscount,
      ...(payment.method === 'offline_payment' && {
        offline: {
          methodId: payment.offlineMethodId,
          newUserPhone: this.newUserInfo?.phone,
        },
      }),
    });
    this.locations.forgetOneTimeAddress();
    checkoutDraft.forget();
    void this.cart.getCartListFromServer();
  }
}
