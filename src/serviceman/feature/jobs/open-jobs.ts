import { places } from '#/serviceman/feature/bottom-nav/places';
import { pages } from '#/serviceman/pages';
import { openTab } from '#/shared/side/tab-page';
import { find } from '#/ui/registry';

import { type historyTabs, SmBookingRequestController, type workTabs } from './sm-booking-request-controller';

/** Opens the list of the jobs that are still to be done. */
export function openWork(tab: (typeof workTabs)[number]) {
  find(SmBookingRequestController).workTab = tab;
  openTab(pages.root, places.jobs);
}

/** Opens the list of all jobs so far. */
export function openHistory(tab: (typeof historyTabs)[number] = 'all') {
  find(SmBookingRequestController).historyTab = tab;
  openTab(pages.root, places.history);
}
