import { UserController } from '#/customer/feature/profile/user-controller';
import { preferences } from '#/platform/preferences';
import { change, whether } from '#/shared/api/change';
import { askForBooking, type BookingKind } from '#/shared/booking/shown-booking';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { BookingDetailsRepo } from './booking-details-repo';

const isCanceled = (kind: BookingKind, id: string) =>
  whether(askForBooking(kind, id), ({ bookingStatus }) => bookingStatus === 'canceled');

const remindedOfKey = 'last_incomplete_offline_booking_id';

export class BookingDetailsController {
  /** The customer has just said that this booking is paid later: home reminds of it when the app starts again. */
  paidLater = '';
  private readonly repo = find(BookingDetailsRepo);

  /** Cancels a booking with all its dates. */
  bookingCancel(bookingId: string) {
    return change(this.repo.bookingCancel(bookingId), {
      codes: ['status_update_success_200'],
      about: { booking: { bookingId } },
      isDone: () => isCanceled('regular', bookingId),
      doneText: t('booking_cancelled_successfully'),
    });
  }

  /** Cancels one date of a series. */
  subBookingCancel(bookingId: string) {
    return change(this.repo.subBookingCancel(bookingId), {
      about: { booking: { bookingId } },
      isDone: () => isCanceled('occurrence', bookingId),
      doneText: t('date_is_canceled'),
    });
  }

  /** What home asks or tells once it stands: of a booking that still waits for its money, once, or a newcomer's welcome. */
  async manageDialog() {
    const user = find(UserController).userInfoModel;
    const { lastIncompleteOfflineBooking: unpaid, referredBy, bookingsCount = 1 } = user ?? {};
    if (unpaid?.id && unpaid.id !== this.paidLater && preferences.text(remindedOfKey) !== unpaid.id) {
      const home = navigator.topPage;
      const { openIncompleteOfflinePayment } =
        await import('#/customer/feature/payment/incomplete-offline-payment-dialog');
      if (!home?.isOnTop) return;
      // Only once it is closed: a phone may end the app while it shows.
      await openIncompleteOfflinePayment(unpaid).result;
      preferences.set(remindedOfKey, unpaid.id);
    } else if (referredBy && bookingsCount === 0) {
      const { openReferWelcome } = await import('#/customer/feature/home/refer-welcome-dialog');
      openReferWelcome();
    }
  }
}
