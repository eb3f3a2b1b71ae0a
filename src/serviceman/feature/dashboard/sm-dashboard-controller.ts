import { computed } from 'mobx';

import { SmCrmJobController } from '#/serviceman/feature/crm/crm-jobs';
import { SmBookingRequestController } from '#/serviceman/feature/jobs/sm-booking-request-controller';
import { Load } from '#/shared/api/load';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { find } from '#/ui/registry';

import { orderJobs } from './any-job';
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

/** Holds the data of the serviceman's first tab: the next jobs, and figures about the work so far. */
export class SmDashboardController {
  readonly dashboard = new Load<Dashboard>();
  readonly bookingStatistics = new Load<BookingStatisticsModel>();
  private readonly ongoing = find(SmBookingRequestController).lists.ongoing;
  private readonly accepted = find(SmBookingRequestController).lists.accepted;
  readonly crmJobs = new SmCrmJobController();
  private readonly repo = find(SmDashboardRepository);

  /**
   * All jobs that are still to be done: bookings, and jobs for the provider's own customers. Undefined until
   * both have loaded.
   */
  @computed get jobsAhead() {
    const { items: ongoing } = this.ongoing;
    const { items: accepted } = this.accepted;
    if (!ongoing || !accepted) return undefined;
    const bookings = [...ongoing, ...accepted];
    const { ahead, list } = this.crmJobs;
    // Show the bookings even if the jobs without a booking fail to load.
    const others = ahead ?? (list.failed && bookings.length > 0 ? [] : undefined);
    return others && orderJobs([...bookings, ...others]);
  }

  /**
   * Whether everything above the statistics has loaded. The statistics are shown only then, so that they
   * don't move under the user's finger.
   */
  get isSettled() {
    return this.hasFailed || this.jobsAhead !== undefined;
  }

  get hasFailed() {
    return !this.jobsAhead && [this.ongoing, this.accepted, this.crmJobs.list].some(({ failed }) => failed);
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
