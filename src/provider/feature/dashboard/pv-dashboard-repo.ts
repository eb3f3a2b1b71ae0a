/*
 * Requests the same endpoint in two ways: several sections at once through the inherited
 * fetchData, which takes a source and a name, and the booking figures of one year directly through
 * the API client.
 */
import { withQuery } from '#/shared/api/path';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

const sections = 'top_cards,recent_bookings,subscriptions,serviceman_list,customized_posts,additional_counts';

export class PvDashboardRepo extends DataSyncRepo {
  getDashboardData(source: DataSourceEnum) {
    return this.fetchData(`/api/v1/provider/dashboard?sections=${sections}`, source, {
      name: 'provider_dashboard',
    });
  }

  getYear(year: number) {
    return this.apiClient.getData(
      withQuery('/api/v1/provider/dashboard', { sections: 'booking_stats', stats_type: 'full_year', year }),
    );
  }
}
