import { UserController } from '#/customer/feature/profile/user-controller';
import { preferences } from '#/platform/preferences';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { news } from '#/shared/news/news';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { BookingDetailsRepo } from './booking-details-repo';

const tooLate = [
  'booking_already_accepted_200',
  'booking_already_ongoing_200',
  'booking_already_completed_200',
];

const remindedOfKey = 'last_incomplete_offline_booking_id';

export class BookingDetailsController {
  private readonly repo = find(BookingDetailsRepo);

  /** Cancels a booking with all its dates, and has every view of it load it again. */
  async bookingCancel(bookingId: string) {
    const answer = await this.repo.bookingCancel(bookingId);
    if (succeeded(answer, 'status_update_success_200'))
      showMessage(t('booking_cancelled_successfully'), { type: 'success' });
    else if (succeeded(answer, ...tooLate)) showMessage(answer.message);
    else return ApiChecker.checkApi(answer);
    news.tell('booking', { bookingId });
  }

  /** Cancels one date of a series. */
  async subBookingCancel(bookingId: string) {
    const answer = await this.repo.subBookingCancel(bookingId);
    if (!succeeded(answer)) return ApiChecker.checkApi(answer);
    showMessage(t('booking_cancelled_successfully'), { type: 'success' });
    news.tell('booking', { bookingId });
  }

  /** What home asks or tells once it stands: of a booking that still waits for its money, once, or a newcomer's welcome. */
  async manageDialog() {
    const user = find(UserController).userInfoModel;
    const { lastIncompleteOfflineBooking: unpaid, referredBy, bookingsCount = 1 } = user ?? {};
    if (unpaid?.id && preferences.text(remindedOfKey) !== unpaid.id) {
      const { openIncompleteOfflinePayment } =
        await import('#/customer/feature/payment/incomplete-offline-payment-dialog');
      if (navigator.layers.at(-1)?.kind !== 'page') return;
      preferences.set(remindedOfKey, unpaid.id);
      openIncompleteOfflinePayment(unpaid);
    } else if (referredBy && bookingsCount === 0) {
      const { openReferWelcome } = await import('#/customer/feature/home/refer-welcome-dialog');
      openReferWelcome();
    }
  }
}
