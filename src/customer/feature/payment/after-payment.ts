import { CartController } from '#/customer/feature/cart/cart-controller';
import { checkoutDraft } from '#/customer/feature/checkout/checkout-draft';
import { PaymentResponseModel } from '#/customer/feature/checkout/checkout-models';
import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { askForPost, showBookingOfPost } from '#/customer/feature/checkout/offer-checkout';
import { showPlacedBooking, welcomeNewcomer } from '#/customer/feature/checkout/placed-booking';
import { lookForOrder, sayNotBooked } from '#/customer/feature/checkout/sent-order';
import { UserController } from '#/customer/feature/profile/user-controller';
import { SubscriptionController } from '#/customer/feature/subscription/subscription-controller';
import { SubscriptionHelper } from '#/customer/feature/subscription/subscription-helper';
import { pages } from '#/customer/pages';
import { pause } from '#/platform/pause';
import { succeeded } from '#/shared/api/answer';
import { ReadFailure } from '#/shared/api/ask';
import { whether } from '#/shared/api/change';
import { askForBooking, type BookingKind } from '#/shared/booking/shown-booking';
import { poisha } from '#/shared/money/poisha';
import { news } from '#/shared/news/news';
import { showPagesBefore } from '#/shared/payment/pay-online';
import type { PaymentNote } from '#/shared/payment/payment-note';
import type { PaymentResult } from '#/shared/payment/payment-result';
import { morvaneSession } from '#/shared/session/session';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { behindLoader } from '#/ui/panels/behind-loader';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { openPaymentFailed } from './payment-failed-dialog';

interface Ending {
  result: PaymentResult;
  note: PaymentNote;
  about: Readonly<Record<string, string>>;
}

/** Functions that run when the customer comes back from a payment page, by the purpose of the payment. */
const endings: Readonly<Record<string, (ending: Ending) => unknown>> = {
  async checkout({ result, note, about }) {
    if (isRefused(result)) return orderRefused(note);
    const paid = result.transaction && (await behindLoader(askAbout(result.transaction)));
    // The transaction comes from a URL and may be somebody else's. If it belonged to this order, the cart
    // would be empty now.
    if (!paid || (await cartIsEmpty()) === false) return orderLeft(note, result);
    checkoutDraft.forget();
    showPlacedBooking({
      bookingId: paid.bookingId,
      readableId: result.readableId,
      saved: Number(about.saved ?? 0),
    });
    // If the server has created an account for a guest, sign in to it, but never if the user is signed in
    // already.
    if (paid.newUserPhone && !morvaneSession.isLoggedIn)
      await welcomeNewcomer(paid.newUserPhone, paid.loginToken);
  },

  async 'custom-checkout'({ result, note, about: { postId = '', providerId = '', bidId = '' } }) {
    if (!isRefused(result)) showPagesBefore(note);
    const now = await behindLoader(askForPost({ postId, bidId }));
    const isKnown = !(now instanceof ReadFailure);
    if (isKnown && now.post.isBooked) return showBookingOfPost(now.post, providerId);
    if (isRefused(result)) return orderFailed(note);
    return isKnown && result.outcome === 'closed'
      ? openPaymentFailed({ isOrder: false })
      : showMessage(t('booking_not_known'));
  },

  'switch-payment-method': (ending) => bookingPaid(ending, 'regular'),
  'repeat-booking': (ending) => bookingPaid(ending, 'occurrence'),

  async 'add-fund'({ result, note, about: { expected } }) {
    showPagesBefore(note);
    news.tell('wallet', {});
    const isPaid = await wasPaid(result, async () => {
      const user = await find(UserController).refresh();
      return expected && user ? poisha(user.walletBalance) >= Number(expected) : undefined;
    });
    if (isPaid) showMessage(t('fund_added_successfully'), { type: 'success' });
  },

  async subscription_plan({ result, note, about: { before, plan } }) {
    showPagesBefore(note);
    find(SubscriptionController).choosePlan(plan);
    const hasBegun = () => find(SubscriptionController).hasBegun(before);
    // If the payment was refused, still look for the subscription: the customer may already have paid for it
    // on another phone.
    if ((isRefused(result) && (await behindLoader(hasBegun()))) || (await wasPaid(result, hasBegun)))
      SubscriptionHelper.planBegun();
  },
};

export async function afterPayment(result: PaymentResult, note: PaymentNote | undefined) {
  const ending = endings[note?.purpose ?? ''];
  if (note && ending) return ending({ result, note, about: note.about ?? {} });
  // This tab doesn't know what was paid for, because the payment began in another tab. So only show the
  // bookings.
  return showBookings();
}

/**
 * Opens the list of bookings, which shows the result of a payment. Guests have no such list, so for them it
 * opens the home page.
 */
const showBookings = () =>
  navigator.openStack([
    pages.home({}),
    ...(morvaneSession.isLoggedIn ? [pages.bookings({ isFromMenu: true })] : []),
  ]);

/**
 * Loads the result of a payment. Returns undefined if that fails or the server doesn't know the transaction.
 */
async function askAbout(transaction: string) {
  const answer = await find(CheckoutRepo).getDigitalPaymentResponse(transaction);
  return succeeded(answer) ? PaymentResponseModel.read(answer.content) : undefined;
}

const isRefused = ({ outcome }: PaymentResult) => outcome === 'refused' || outcome === 'canceled';

/** Opens a page that says that the order failed. The checkout stays open under it. */
function orderFailed(note: PaymentNote) {
  showPagesBefore(note);
  return navigator.to(pages.orderCompleted({ flag: 'fail' }));
}

/** Loads the cart and returns whether it is empty, or undefined if that fails. */
async function cartIsEmpty() {
  const cart = find(CartController);
  return (await behindLoader(cart.refresh())) ? cart.cartList.length === 0 : undefined;
}

/**
 * Handles a refused payment for a cart. If the cart is empty although the payment failed, another tab may
 * have booked it, so looks for a booking.
 */
async function orderRefused(note: PaymentNote) {
  const order = checkoutDraft.read();
  checkoutDraft.markUnsent();
  if (!(await cartIsEmpty())) return orderFailed(note);
  if (morvaneSession.isLoggedIn) return showBookings();
  // `createAccount: false` makes `lookForOrder` search for a booking instead of only checking the cart.
  const found = await behindLoader(lookForOrder({ ...order, createAccount: false }));
  if (typeof found !== 'object') {
    showMessage(t('payment_failed_try_again'), { toast: true });
    return showBookings();
  }
  checkoutDraft.forget();
  return showPlacedBooking(found);
}

/**
 * Handles an order whose payment the server doesn't confirm, for example because the payment page was closed
 * early. The money may have been paid all the same.
 */
async function orderLeft(note: PaymentNote, { outcome }: PaymentResult) {
  const order = checkoutDraft.read();
  showPagesBefore(note);
  const found = await behindLoader(lookForOrder(order));
  if (found === 'gone') return sayNotBooked();
  if (typeof found === 'object') {
    checkoutDraft.forget();
    return showPlacedBooking(found);
  }
  // Don't reopen the checkout at the next app start if it isn't open now.
  const isAtCheckout = navigator.pages.some(({ address = '' }) => pages.checkout.in(address));
  if (found && !isAtCheckout) checkoutDraft.markLeft(true);
  return found && outcome === 'closed'
    ? openPaymentFailed({ isOrder: true })
    : showMessage(t('booking_not_known'));
}

async function bookingPaid({ result, note, about: { bookingId = '' } }: Ending, kind: BookingKind) {
  showPagesBefore(note);
  // Tell open pages to reload this booking.
  news.tell('booking', { bookingId });
  let isCanceled = false;
  const askServer = () =>
    whether(askForBooking(kind, bookingId), ({ isPaid, bookingStatus }) => {
      isCanceled = bookingStatus === 'canceled';
      return isPaid === true;
    });
  // If the payment was refused, ask the server why: the booking may have been canceled or paid in another
  // way.
  const isPaidAnyway = isRefused(result) && (await behindLoader(askServer()));
  if (isCanceled) return showMessage(t('now_canceled'), { type: 'info' });
  const isPaid = isPaidAnyway || (await wasPaid(result, askServer));
  if (isPaid) showMessage(t('your_payment_confirm_successfully'), { type: 'success', seconds: 4 });
}

/** Time that the server may need to register a payment after the payment page has reported it, in ms. */
const paymentRegisteredDelay = 1000;

/**
 * Asks the server whether something is paid now, and tells the customer if it isn't. The URL to which a
 * payment page leads proves nothing, because anybody can write it.
 */
async function wasPaid(result: PaymentResult, askServer: () => Promise<boolean | undefined>) {
  if (isRefused(result)) {
    showMessage(t('payment_failed_try_again'), { toast: true });
    return false;
  }
  const saysPaid = result.outcome === 'paid';
  let isPaid = await behindLoader(askServer());
  if (saysPaid && !isPaid) {
    await pause(paymentRegisteredDelay);
    isPaid = await behindLoader(askServer());
  }
  if (isPaid === undefined || (saysPaid && !isPaid)) showMessage(t('payment_not_known'));
  else if (!isPaid) void openPaymentFailed({ isOrder: false });
  return isPaid;
}
