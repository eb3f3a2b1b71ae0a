import { observable } from 'mobx';

import { JobList } from './job-list';

export const workTabs = ['accepted', 'ongoing'] as const;
export const historyTabs = ['all', 'completed', 'canceled'] as const;

/** Page size that is large enough for all open jobs of a serviceman. */
const openJobsPageSize = 50;

/** Holds the serviceman's jobs by status, and the selected tabs of their lists. */
export class SmBookingRequestController {
  readonly lists = {
    accepted: new JobList({ status: 'accepted', pageSize: openJobsPageSize, name: 'serviceman_accepted' }),
    ongoing: new JobList({ status: 'ongoing', pageSize: openJobsPageSize, name: 'serviceman_ongoing' }),
    all: new JobList({ status: 'all', pageSize: 10 }),
    completed: new JobList({ status: 'completed', pageSize: 10 }),
    canceled: new JobList({ status: 'canceled', pageSize: 10 }),
  };
  @observable accessor workTab: (typeof workTabs)[number] = 'accepted';
  @observable accessor historyTab: (typeof historyTabs)[number] = 'all';
}
