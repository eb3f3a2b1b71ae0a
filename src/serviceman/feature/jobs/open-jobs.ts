import { openTab } from '#/serviceman/feature/bottom-nav/open-tab';
import { find } from '#/ui/registry';

import { type historyTabs, SmBookingRequestController, type workTabs } from './sm-booking-request-controller';

/** Shows the serviceman's jobs that are to be done. */
export function openWork(tab: (typeof workTabs)[number]) {
  find(SmBookingRequestController).workTab = tab;
  openTab('jobs');
}

/** Shows the jobs that he has had so far. */
export function openHistory(tab: (typeof historyTabs)[number] = 'all') {
  find(SmBookingRequestController).historyTab = tab;
  openTab('history');
}
