import { computed } from 'mobx';

import { clock } from '#/platform/clock';
import { SmCrmJobController } from '#/serviceman/feature/crm/crm-jobs';
import type { Job } from '#/serviceman/feature/jobs/job';
import { SmBookingRequestController } from '#/serviceman/feature/jobs/sm-booking-request-controller';
import { Load } from '#/shared/api/load';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { daysBetween } from '#/shared/time/calendar';
import { readWallClock } from '#/shared/time/read';
import { find } from '#/ui/registry';

import { BookingStatisticsModel, type Dashboard, readDashboard } from './dashboard-models';

class SmDashboardRepository extends DataSyncRepo {
  getDashboardData(source: DataSourceEnum) {
    return this.fetchData('/api/v1/serviceman/dashboard?sections=top_cards,recent_bookings', source, {
      name: 'serviceman_dashboard',
    });
  }

  getBookingStatistic(source: DataSourceEnum) {
    return this.fetchData('/api/v1/serviceman/dashboard/booking-statistics', source);
  }
}

/** What the serviceman sees first: where to go next, and how it has gone so far. */
export class SmDashboardController {
  readonly dashboard = new Load<Dashboard>();
  readonly bookingStatistics = new Load<BookingStatisticsModel>();
  private readonly ongoing = find(SmBookingRequestController).lists.ongoing;
  private readonly accepted = find(SmBookingRequestController).lists.accepted;
  readonly crmJobs = new SmCrmJobController();
  private readonly repo = find(SmDashboardRepository);

  /** What is under way, then what comes next. What nobody has done in days no longer leads. */
  @computed get jobsAhead(): readonly Job[] | undefined {
    const { items: ongoing } = this.ongoing;
    const { items: accepted } = this.accepted;
    if (!ongoing || !accepted) return undefined;
    const isOverdue = ({ booking }: Job) => {
      const visit = readWallClock(booking.serviceSchedule);
      return visit !== undefined && daysBetween(clock.today, visit) < 0;
    };
    return [...ongoing, ...accepted.filter((job) => !isOverdue(job)), ...accepted.filter(isOverdue)];
  }

  /** Whether it is known what comes next, or that nothing does. */
  get isKnown() {
    return this.jobsAhead !== undefined && (this.jobsAhead.length > 0 || this.crmJobs.ahead !== undefined);
  }

  /** Whether all that stands above the figures is here: they would jump away under a finger. */
  get isSettled() {
    const { ahead, list } = this.crmJobs;
    return this.hasFailed || (this.jobsAhead !== undefined && (ahead !== undefined || list.failed));
  }

  get hasFailed() {
    return !this.isKnown && [this.ongoing, this.accepted, this.crmJobs.list].some(({ failed }) => failed);
  }

  get reason() {
    return this.ongoing.reason ?? this.accepted.reason ?? this.crmJobs.list.reason;
  }

  load() {
    return Promise.all([
      this.ongoing.load(),
      this.accepted.load(),
      this.crmJobs.loadAhead(),
      this.getDashboardData(),
      this.getBookingStatisticData(),
    ]);
  }

  getDashboardData() {
    return this.dashboard.from(
      DataSyncHelper.ask((source) => this.repo.getDashboardData(source), readDashboard),
    );
  }

  getBookingStatisticData() {
    return this.bookingStatistics.from(
      DataSyncHelper.ask((source) => this.repo.getBookingStatistic(source), BookingStatisticsModel.read),
    );
  }
}
