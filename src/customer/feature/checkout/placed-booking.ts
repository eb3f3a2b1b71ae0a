import { configuration } from '#/customer/api/configuration';
import { AuthController } from '#/customer/feature/auth/auth-controller';
import { sayBooked } from '#/customer/guards';
import { pages } from '#/customer/pages';
import { pause } from '#/platform/pause';
import { news } from '#/shared/news/news';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { askToVerifyPhone } from './ask-to-verify-phone';

export interface PlacedBooking {
  /** `bookingId` and `readableId` are unknown if the server's response got lost. */
  bookingId?: string | undefined;
  readableId?: string | undefined;
  isRepeat?: boolean;
  /** Amount that the customer's subscription took off the price. */
  saved?: number;
  /** Only set if the customer still has to transfer the money outside the app. */
  offline?: {
    methodId: string | undefined;
    newUserPhone?: string | undefined;
    page?: 'checkout' | 'custom-post';
  };
}

/** Closes the checkout and opens the page that confirms the booking, or the page for a money transfer. */
export function showPlacedBooking({ offline, ...booking }: PlacedBooking) {
  const { bookingId, readableId, saved } = booking;
  // Tell open pages to reload the wallet's balance, because the wallet may have paid.
  news.tell('wallet', {});
  if (!offline || !bookingId) return sayBooked(pages.checkout({ currentPage: 'complete', ...booking }));
  const { methodId: offlineId, newUserPhone, page = 'checkout' } = offline;
  showMessage(t('now_pay_you_bill_using_the_payment_method'), {
    title: t('your_booking_has_been_placed_successfully'),
    type: 'success',
    seconds: 4,
  });
  return navigator.openStack([
    pages.home({}),
    pages.offlinePayment({ page, id: bookingId, readableId, offlineId, newUserPhone, saved }),
  ]);
}

/**
 * Signs in a guest for whom the server has created an account. If the phone number has to be verified first,
 * asks the guest to do so; with `later`, doesn't ask.
 */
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
