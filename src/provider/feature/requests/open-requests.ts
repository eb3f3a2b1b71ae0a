import { places } from '#/provider/feature/bottom-nav/places';
import { pages } from '#/provider/pages';
import { openTab } from '#/shared/side/tab-page';
import { find } from '#/ui/registry';

import { PvBookingRequestController, type RequestTab } from './pv-booking-request-controller';

/** Opens the tab with the provider's bookings of one status. */
export function openRequests(tab: RequestTab) {
  find(PvBookingRequestController).choose(tab);
  openTab(pages.root, places.requests);
}
