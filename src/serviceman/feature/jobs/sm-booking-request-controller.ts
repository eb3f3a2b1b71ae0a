import { observable } from 'mobx';

import { JobList } from './job-list';

export const workTabs = ['accepted', 'ongoing'] as const;
export const historyTabs = ['all', 'completed', 'canceled'] as const;

/** The serviceman's jobs: those to be done, and those that are over. */
export class SmBookingRequestController {
  readonly lists = {
    accepted: new JobList({ status: 'accepted', pageSize: 7 }),
    ongoing: new JobList({ status: 'ongoing', pageSize: 7 }),
    all: new JobList({ status: 'all', pageSize: 10 }),
    completed: new JobList({ status: 'completed', pageSize: 10 }),
    canceled: new JobList({ status: 'canceled', pageSize: 10 }),
  };
  @observable accessor workTab: (typeof workTabs)[number] = 'accepted';
  @observable accessor historyTab: (typeof historyTabs)[number] = 'all';
}
