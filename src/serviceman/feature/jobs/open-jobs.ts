import { places } from '#/serviceman/feature/bottom-nav/places';
import { pages } from '#/serviceman/pages';
import { openTab } from '#/shared/side/tab-page';
import { find } from '#/ui/registry';

import { type historyTabs, SmBookingRequestController, type workTabs } from './sm-booking-request-controller';

/** Shows the serviceman's jobs that are to be done. */
export function openWork(tab: (typeof workTabs)[number]) {
  find(SmBookingRequestController).workTab = tab;
  openTab(pages.root, places.jobs);
}

/** Shows the jobs that he has had so far. */
export function openHistory(tab: (typeof historyTabs)[number] = 'all') {
  find(SmBookingRequestController).historyTab = tab;
  openTab(pages.root, places.history);
}
