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
  /**
   * Id of a booking that the customer has just chosen to pay later. The home page reminds the customer of it
   * only after the next start of the app.
   */
  paidLater = '';
  private readonly repo = find(BookingDetailsRepo);

  /** Cancels a booking. If it is a series, cancels all its visits. */
  bookingCancel(bookingId: string) {
    return change(this.repo.bookingCancel(bookingId), {
      codes: ['status_update_success_200'],
      about: { booking: { bookingId } },
      isDone: () => isCanceled('regular', bookingId),
      doneText: t('booking_cancelled_successfully'),
    });
  }

  /** Cancels one visit of a repeated booking. */
  subBookingCancel(bookingId: string) {
    return change(this.repo.subBookingCancel(bookingId), {
      about: { booking: { bookingId } },
      isDone: () => isCanceled('occurrence', bookingId),
      doneText: t('date_is_canceled'),
    });
  }

  /**
   * Opens a dialog on the home page if one is due: a reminder of an unpaid booking, or a welcome for a
   * customer who was invited by a friend.
   */
  async manageDialog() {
    const user = find(UserController).userInfoModel;
    const { lastIncompleteOfflineBooking: unpaid, referredBy, bookingsCount = 1 } = user ?? {};
    if (unpaid?.id && unpaid.id !== this.paidLater && preferences.text(remindedOfKey) !== unpaid.id) {
      const home = navigator.topPage;
      const { openIncompleteOfflinePayment } =
        await import('#/customer/feature/payment/incomplete-offline-payment-dialog');
      if (!home?.isOnTop) return;
      // Wait until the reminder is closed before storing that it was shown: the phone may end the app
      // meanwhile.
      await openIncompleteOfflinePayment(unpaid).result;
      preferences.set(remindedOfKey, unpaid.id);
    } else if (referredBy && bookingsCount === 0) {
      const { openReferWelcome } = await import('#/customer/feature/home/refer-welcome-dialog');
      openReferWelcome();
    }
  }
}
