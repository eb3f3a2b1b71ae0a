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

/** What follows a payment page, by what was paid there. */
const endings: Readonly<Record<string, (ending: Ending) => unknown>> = {
  async checkout({ result, note, about }) {
    if (isRefused(result)) return orderRefused(note);
    const paid = result.transaction && (await behindLoader(askAbout(result.transaction)));
    // With the cart as it was, a link may have brought somebody else's payment.
    if (!paid || (await cartIsEmpty()) === false) return orderLeft(note, result);
    checkoutDraft.forget();
    showPlacedBooking({
      bookingId: paid.bookingId,
      readableId: result.readableId,
      saved: Number(about.saved ?? 0),
    });
    // Only the guest who has paid here becomes who the server says, and nobody who is signed in.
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
    // One that another phone has begun is refused too, and rightly.
    if ((isRefused(result) && (await behindLoader(hasBegun()))) || (await wasPaid(result, hasBegun)))
      SubscriptionHelper.planBegun();
  },
};

export async function afterPayment(result: PaymentResult, note: PaymentNote | undefined) {
  const ending = endings[note?.purpose ?? ''];
  if (note && ending) return ending({ result, note, about: note.about ?? {} });
  // Another tab began it.
  return showBookings();
}

/** They know what has become of it. */
const showBookings = () =>
  navigator.openStack([
    pages.home({}),
    ...(morvaneSession.isLoggedIn ? [pages.bookings({ isFromMenu: true })] : []),
  ]);

/** Nothing when the server knows of no such payment. */
async function askAbout(transaction: string) {
  const answer = await find(CheckoutRepo).getDigitalPaymentResponse(transaction);
  return succeeded(answer) ? PaymentResponseModel.read(answer.content) : undefined;
}

const isRefused = ({ outcome }: PaymentResult) => outcome === 'refused' || outcome === 'canceled';

/** The cart is as it was, and the checkout lies below. */
function orderFailed(note: PaymentNote) {
  showPagesBefore(note);
  return navigator.to(pages.orderCompleted({ flag: 'fail' }));
}

/** Undefined while nobody knows. */
async function cartIsEmpty() {
  const cart = find(CartController);
  return (await behindLoader(cart.refresh())) ? cart.cartList.length === 0 : undefined;
}

/** An empty cart proves nothing here: another tab may have booked what was in it, or taken it out. */
async function orderRefused(note: PaymentNote) {
  const order = checkoutDraft.read();
  checkoutDraft.takeBack();
  if (!(await cartIsEmpty())) return orderFailed(note);
  if (morvaneSession.isLoggedIn) return showBookings();
  // A guest has no list to look in. Only a booking that is found counts here, also for who wanted an account.
  const found = await behindLoader(lookForOrder({ ...order, createAccount: false }));
  if (typeof found !== 'object') {
    showMessage(t('payment_failed_try_again'), { toast: true });
    return showBookings();
  }
  checkoutDraft.forget();
  return showPlacedBooking(found);
}

/** Left before a result that the server confirms: the money may have gone all the same. */
async function orderLeft(note: PaymentNote, { outcome }: PaymentResult) {
  const order = checkoutDraft.read();
  showPagesBefore(note);
  const found = await behindLoader(lookForOrder(order));
  if (found === 'gone') return sayNotBooked();
  if (typeof found === 'object') {
    checkoutDraft.forget();
    return showPlacedBooking(found);
  }
  // A tapped notification may have begun the app without the checkout: the next start needn't tell it once more.
  const isAtCheckout = navigator.pages.some(({ address = '' }) => pages.checkout.in(address));
  if (found && !isAtCheckout) checkoutDraft.markLeft(true);
  return found && outcome === 'closed'
    ? openPaymentFailed({ isOrder: true })
    : showMessage(t('booking_not_known'));
}

async function bookingPaid({ result, note, about: { bookingId = '' } }: Ending, kind: BookingKind) {
  showPagesBefore(note);
  // Whoever shows the booking loads it again.
  news.tell('booking', { bookingId });
  let isCanceled = false;
  const askServer = () =>
    whether(askForBooking(kind, bookingId), ({ isPaid, bookingStatus }) => {
      isCanceled = bookingStatus === 'canceled';
      return isPaid === true;
    });
  // What was paid another way meanwhile, or canceled, is refused too, and rightly.
  const isPaidAnyway = isRefused(result) && (await behindLoader(askServer()));
  if (isCanceled) return showMessage(t('now_canceled'), { type: 'info' });
  const isPaid = isPaidAnyway || (await wasPaid(result, askServer));
  if (isPaid) showMessage(t('your_payment_confirm_successfully'), { type: 'success', seconds: 4 });
}

/** By then the server has counted what its payment page calls paid. */
const second = 1000;

/**
 * Whether something is paid now; else the customer is told. Only the server knows: anybody can write an address that says
 * "paid", and after a page that was left early the money may have gone all the same. `askServer` gives undefined when it
 * doesn't tell.
 */
async function wasPaid(result: PaymentResult, askServer: () => Promise<boolean | undefined>) {
  if (isRefused(result)) {
    showMessage(t('payment_failed_try_again'), { toast: true });
    return false;
  }
  const saysPaid = result.outcome === 'paid';
  let isPaid = await behindLoader(askServer());
  if (saysPaid && !isPaid) {
    await pause(second);
    isPaid = await behindLoader(askServer());
  }
  if (isPaid === undefined || (saysPaid && !isPaid)) showMessage(t('payment_not_known'));
  else if (!isPaid) void openPaymentFailed({ isOrder: false });
  return isPaid;
}
