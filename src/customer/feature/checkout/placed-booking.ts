import { configuration } from '#/customer/api/configuration';
import { AuthController } from '#/customer/feature/auth/auth-controller';
import { ServiceBookingRepo } from '#/customer/feature/booking/service-booking-repo';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { sayBooked } from '#/customer/guards';
import { pages } from '#/customer/pages';
import { clock } from '#/platform/clock';
import { pause } from '#/platform/pause';
import { ask, Refusal } from '#/shared/api/ask';
import { pageOf } from '#/shared/api/paged-list';
import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { news } from '#/shared/news/news';
import { morvaneSession } from '#/shared/session/session';
import { readInstant } from '#/shared/time/read';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { askToVerifyPhone } from './ask-to-verify-phone';
import { type CheckoutDraft, checkoutDraft } from './checkout-draft';

interface PlacedBooking {
  /** Both are unknown when the server's answer got lost. */
  bookingId?: string | undefined;
  readableId?: string | undefined;
  isRepeat?: boolean;
  /** What the customer's plan took off. */
  saved?: number;
  /** It is still to be paid, outside the app. */
  offline?: {
    methodId: string | undefined;
    newUserPhone?: string | undefined;
    page?: 'checkout' | 'custom-post';
  };
}

const minute = 60_000;
const hour = 60 * minute;
/** So that a question which the line has swallowed is asked once more. */
const patience = 12_000;

const askForBookings = () =>
  ask(find(ServiceBookingRepo).getBookingList('all', 'all', 1), (content) =>
    content ? pageOf(BookingDetailsContent).read(content)?.data : [],
  );

/**
 * What became of an order to which no answer came: its booking, or that the cart still holds it, or that it is in neither.
 * Only a booking proves a booking: its customer may have emptied the cart. Nothing while nobody can tell.
 */
export async function lookForOrder({
  sentAt = clock.instant.getTime() - hour,
  createAccount = false,
  lines = [],
}: Pick<CheckoutDraft, 'sentAt' | 'createAccount' | 'lines'> = {}): Promise<
  PlacedBooking | 'kept' | 'gone' | undefined
> {
  // A new account's bookings are out of a guest's sight, and after a "no" there would be a second one.
  const isUnseen = createAccount && !morvaneSession.isLoggedIn;
  // What was put into the cart since then says nothing.
  const isOrdered = (id = '') => isUnseen || lines.length === 0 || lines.includes(id);
  const isKept = await find(CartController).whether((now) => now.some(({ id }) => isOrdered(id)));
  if (isKept !== false) return isKept && 'kept';
  if (isUnseen) return {};
  const bookings = await Promise.race([askForBookings(), pause(patience)]);
  if (!bookings || bookings instanceof Refusal) return undefined;
  const made = bookings.find(({ createdAt }) => {
    const moment = Number(readInstant(createdAt));
    // Two clocks never agree to the second.
    return moment > sentAt - minute && moment < sentAt + hour;
  });
  return made ? { bookingId: made.id, readableId: made.readableId } : 'gone';
}

/** Nothing came of an order, and nothing is left to book. */
export function sayNotBooked() {
  checkoutDraft.forget();
  void find(CartController).getCartListFromServer();
  showMessage(t('booking_not_sent'));
  navigator.replaceAll('/');
}

/** Shows what has come of the checkout, in place of all pages on the way to it. */
export function showPlacedBooking({ offline, ...booking }: PlacedBooking) {
  const { bookingId, readableId, saved } = booking;
  // It may have paid.
  news.tell('wallet', {});
  if (!offline || !bookingId) return sayBooked(pages.checkout({ currentPage: 'complete', ...booking }));
  const { methodId: offlineId, newUserPhone, page = 'checkout' } = offline;
  showMessage(t('now_pay_you_bill_using_the_payment_method'), {
    title: t('your_booking_has_been_placed_successfully'),
    type: 'success',
    seconds: 4,
  });
  return navigator.reopen([
    pages.home({}),
    pages.offlinePayment({ page, id: bookingId, readableId, offlineId, newUserPhone, saved }),
  ]);
}

/** The server has made an account for a guest: its number is proved now or later, or the guest is signed in at once. */
export async function welcomeNewcomer(
  phone: string,
  token: string | undefined,
  { later = false }: { later?: boolean } = {},
) {
  const auth = find(AuthController);
  if (!configuration().phoneVerification) return token && auth.saveUserToken(token);
  if (later) return undefined;
  const page = navigator.topPage;
  await pause(1000);
  if (page !== navigator.topPage) return undefined;
  return askToVerifyPhone(phone, async () =>
    auth.sendVerificationCode('verification', { kind: 'phone', value: phone }),
  );
}
