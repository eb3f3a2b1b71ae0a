import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { PvBookingRequestController } from '#/provider/feature/requests/pv-booking-request-controller';
import { askForOne } from '#/shared/api/ask';
import { change, whenDone, whether } from '#/shared/api/change';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { getBooking } from '#/shared/booking/get-booking';
import { type BookingKind, readBooking } from '#/shared/booking/shown-booking';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvBookingDetailsRepo } from './pv-booking-details-repo';

/** The provider's requests to accept, ignore or cancel bookings. */
export class PvBookingDetailsController {
  private readonly repo = find(PvBookingDetailsRepo);

  /** Accepts a booking request. This fails if another provider was faster. */
  acceptBookingRequest(id: string) {
    const accepted = change(this.repo.acceptBookingRequest(id), {
      codes: ['status_update_success_200'],
      about: { booking: { bookingId: id } },
      isDone: () => this.isNow(id, (now) => now?.bookingStatus !== 'pending' && isOwn(now)),
      doneText: t('now_accepted'),
    });
    return whenDone(accepted, () => removeRequest(id));
  }

  ignoreBookingRequest(id: string) {
    const ignored = change(this.repo.ignoreBookingRequest(id), {
      about: { booking: { bookingId: id } },
      isDone: () => this.isNow(id, (now) => now === null),
      doneText: t('request_left_to_others'),
    });
    return whenDone(ignored, () => removeRequest(id));
  }

  /** Cancels a single visit, if the booking is a series of visits. */
  cancelSubBooking(id: string) {
    return change(this.repo.cancelSubBooking(id), {
      about: { booking: { bookingId: id } },
      isDone: () => this.isNow(id, (now) => now?.bookingStatus === 'canceled', 'occurrence'),
      doneText: t('date_is_canceled'),
    });
  }

  private isNow(
    id: string,
    isSo: (booking: BookingDetailsContent | null) => boolean,
    kind: BookingKind = 'regular',
  ) {
    return whether(askForOne(getBooking(kind, id), readBooking), isSo);
  }
}

const isOwn = (booking: BookingDetailsContent | null) =>
  booking !== null && booking.providerId === find(PvUserProfileController).providerInfo?.id;

/** Removes a booking request from the lists as soon as it is answered, without waiting for new lists. */
function removeRequest(id: string) {
  find(PvBookingRequestController).removeRequest(id);
  find(PvDashboardController).removeRequest(id);
}
