import { CartController } from '#/customer/feature/cart/cart-controller';
import { checkoutDraft } from '#/customer/feature/checkout/checkout-draft';
import { PaymentResponseModel } from '#/customer/feature/checkout/checkout-models';
import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { askForPost, showOfferTaken } from '#/customer/feature/checkout/offer-checkout';
import { showPlacedBooking, welcomeNewcomer } from '#/customer/feature/checkout/placed-booking';
import { UserController } from '#/customer/feature/profile/user-controller';
import { SubscriptionHelper } from '#/customer/feature/subscription/subscription-helper';
import { pages } from '#/customer/pages';
import { succeeded } from '#/shared/api/answer';
import { Refusal } from '#/shared/api/ask';
import { showPagesBefore } from '#/shared/payment/pay-online';
import type { PaymentNote } from '#/shared/payment/payment-note';
import type { PaymentResult } from '#/shared/payment/payment-result';
import { news } from '#/shared/realtime/news';
import { morvaneSession } from '#/shared/session/session';
import { behindLoader } from '#/ui/behind-loader';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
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
    if (result.outcome === 'closed') return orderLeft(note);
    if (result.outcome !== 'paid') return orderFailed(note);
    const paid = await behindLoader(askAbout(result.transaction));
    checkoutDraft.forget();
    void find(CartController).getCartListFromServer();
    showPlacedBooking({
      bookingId: paid.bookingId,
      readableId: result.readableId,
      saved: Number(about.saved ?? 0),
    });
    // Only the guest who has paid here becomes who the server says, and nobody who is signed in.
    if (paid.newUserPhone && !morvaneSession.isLoggedIn)
      await welcomeNewcomer(paid.newUserPhone, paid.loginToken);
  },

  async 'custom-checkout'({ result, note, about: { postId = '', bidId = '' } }) {
    if (result.outcome === 'paid') return showOfferTaken();
    if (result.outcome !== 'closed') return orderFailed(note);
    showPagesBefore(note);
    const now = await behindLoader(askForPost({ postId, bidId }));
    if (now instanceof Refusal) return showMessage(t('booking_not_known'));
    return now.post.isBooked ? showOfferTaken() : openPaymentFailed();
  },

  'switch-payment-method': (ending) => bookingPaid(ending),
  'repeat-booking': (ending) => bookingPaid(ending),

  'add-fund'({ result, note }) {
    showPagesBefore(note);
    const flag = result.outcome === 'paid' ? 'success' : 'failed';
    news.tell('wallet', {});
    // A new token each time: the wallet tells each result once.
    if (result.outcome !== 'closed') navigator.replace(pages.wallet({ flag, token: String(Date.now()) }));
  },

  subscription_plan({ result, note }) {
    showPagesBefore(note);
    // Also after a page that was left early: the money may have gone all the same.
    void find(UserController).getUserInfo();
    if (result.outcome !== 'paid') return notPaid();
    void find(CartController).getCartListFromServer();
    return SubscriptionHelper.showSuccessDialog();
  },
};

export async function afterPayment(result: PaymentResult, note: PaymentNote | undefined) {
  const ending = endings[note?.purpose ?? ''];
  if (note && ending) return ending({ result, note, about: note.about ?? {} });
  // Another tab began it: the bookings know what has become of it.
  return navigator.reopen([pages.home({}), ...(morvaneSession.isLoggedIn ? [pages.bookings({})] : [])]);
}

async function askAbout(transaction: string | undefined): Promise<PaymentResponseModel> {
  if (!transaction) return {};
  const answer = await find(CheckoutRepo).getDigitalPaymentResponse(transaction);
  return succeeded(answer) ? PaymentResponseModel.fromJson(answer.content) : {};
}

/** The cart is as it was, and the checkout lies below. */
function orderFailed(note: PaymentNote) {
  showPagesBefore(note);
  return navigator.to(pages.orderCompleted({ flag: 'fail' }));
}

/** Left before a result: the money may have gone all the same. An empty cart says so. */
async function orderLeft(note: PaymentNote) {
  showPagesBefore(note);
  const cart = find(CartController);
  if (!(await behindLoader(cart.refresh()))) return showMessage(t('booking_not_known'));
  if (cart.cartList.length === 0) {
    checkoutDraft.forget();
    return showPlacedBooking({});
  }
  return openPaymentFailed();
}

function bookingPaid({ result, note, about }: Ending) {
  showPagesBefore(note);
  // Whoever shows the booking loads it again: it knows best whether it is paid.
  news.tell('booking', { bookingId: about.bookingId });
  if (result.outcome === 'paid')
    showMessage(t('your_payment_confirm_successfully'), { type: 'success', seconds: 4 });
  else if (result.outcome !== 'closed') notPaid();
}

const notPaid = () => showMessage(t('payment_failed_try_again'), { toast: true });
