import { openTab } from '#/provider/feature/bottom-nav/open-tab';
import { find } from '#/ui/registry';

import { PvBookingRequestController, type RequestTab } from './pv-booking-request-controller';

/** Shows the provider's bookings of one status. */
export function openRequests(tab: RequestTab) {
  find(PvBookingRequestController).choose(tab);
  openTab('requests');
}
