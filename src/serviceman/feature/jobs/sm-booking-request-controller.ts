import { observable } from 'mobx';

import { JobList } from './job-list';

export const workTabs = ['accepted', 'ongoing'] as const;
export const historyTabs = ['all', 'completed', 'canceled'] as const;

/** The serviceman's jobs: those to be done, and those that are over. */
export class SmBookingRequestController {
  readonly lists = {
    accepted: new JobList('accepted', 7),
    ongoing: new JobList('ongoing', 7),
    all: new JobList('all', 10),
    completed: new JobList('completed', 10),
    canceled: new JobList('canceled', 10),
  };
  @observable accessor workTab: (typeof workTabs)[number] = 'accepted';
  @observable accessor historyTab: (typeof historyTabs)[number] = 'all';
}
