import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { PvBookingRequestController } from '#/provider/feature/requests/pv-booking-request-controller';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { news } from '#/shared/realtime/news';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';

import { PvBookingDetailsRepo } from './pv-booking-details-repo';

/** What a provider does with a booking. */
export class PvBookingDetailsController {
  private readonly repo = find(PvBookingDetailsRepo);

  /** True when the booking is the provider's now. Another one may have been faster. */
  async acceptBookingRequest(id: string) {
    return this.finish(id, await this.repo.acceptBookingRequest(id), 'status_update_success_200');
  }

  async ignoreBookingRequest(id: string) {
    return this.finish(id, await this.repo.ignoreBookingRequest(id));
  }

  /** Cancels one date of a series. */
  async cancelSubBooking(id: string) {
    const answer = await this.repo.cancelSubBooking(id);
    const isDone = succeeded(answer);
    if (isDone) showMessage(answer.message, { type: 'success', toast: true });
    else ApiChecker.checkApi(answer);
    news.tell('booking', { bookingId: id });
    return isDone;
  }

  private finish(bookingId: string, answer: Answer, ...codes: string[]) {
    const isDone = succeeded(answer, ...codes);
    if (isDone) {
      // On a slow line it would be offered until the fresh lists are here.
      find(PvBookingRequestController).removeRequest(bookingId);
      find(PvDashboardController).removeRequest(bookingId);
      showMessage(answer.message, { type: 'success', toast: true });
    } else ApiChecker.checkApi(answer);
    // A refusal says that the request is no longer what the provider saw, and a lost answer may have been a yes.
    news.tell('booking', { bookingId });
    return isDone;
  }
}
