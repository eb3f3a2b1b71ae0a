import { configuration } from '#/customer/api/configuration';
import { AuthController } from '#/customer/feature/auth/auth-controller';
import { ServiceBookingRepo } from '#/customer/feature/booking/service-booking-repo';
import { sayBooked } from '#/customer/guards';
import { pages } from '#/customer/pages';
import { clock } from '#/platform/clock';
import { pause } from '#/platform/pause';
import { ask, Refusal } from '#/shared/api/ask';
import { whether } from '#/shared/api/change';
import { pageOf } from '#/shared/api/paged-list';
import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { news } from '#/shared/news/news';
import { readInstant } from '#/shared/time/read';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { askToVerifyPhone } from './ask-to-verify-phone';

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

/** Null where nothing was ever booked. */
const askForNewest = () =>
  ask(find(ServiceBookingRepo).getBookingList('all', 'all', 1), (content) => {
    const list = pageOf(BookingDetailsContent).read(content);
    return list && (list.data[0] ?? null);
  });

const isSince = (booking: BookingDetailsContent | null, moment: number) =>
  Number(readInstant(booking?.createdAt)) > moment;

/** Where the server's answer got lost, the newest of all is the one. Without its number a guest would never find it. */
export async function newestBooking(): Promise<PlacedBooking> {
  const newest = await Promise.race([askForNewest(), pause(patience)]);
  if (!newest || newest instanceof Refusal || !isSince(newest, clock.instant.getTime() - hour)) return {};
  return { bookingId: newest.id, readableId: newest.readableId };
}

/** Whether anything was booked since then; nothing where nobody could be asked. Two clocks never agree to the second. */
export const isBookedSince = (moment: Date) =>
  whether(askForNewest(), (newest) => isSince(newest, moment.getTime() - minute));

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
