import { ApiClient } from '#/customer/api/api-client';
import { askForOne } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { path } from '#/shared/api/path';
import { ReviewList } from '#/shared/review/review-list';
import { Service } from '#/shared/service/service-model';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';

import { ServiceController } from './service-controller';

class ServiceDetailsRepo {
  private readonly apiClient = find(ApiClient);

  /**
   * Loads a service. `attribute=service` tells the server to count that the service was found by a search.
   */
  getServiceDetails(slug: string, fromSearch: boolean) {
    const address = path`/api/v1/customer/service/detail/${slug}`;
    return this.apiClient.getData(fromSearch ? `${address}?attribute=service` : address);
  }

  getServiceReviewList(serviceId: string, offset: number) {
    return this.apiClient.getData(
      path`/api/v1/customer/service/review/${serviceId}?offset=${offset}&limit=10`,
    );
  }
}

/**
 * A service and its reviews. Each page has its own instance, since several may be open on top of each other.
 */
export class ServiceDetailsController {
  /** Null if the service doesn't exist or was deleted. */
  readonly service = new Load<Service | null>();
  readonly reviews = new ReviewList();
  private readonly repo = find(ServiceDetailsRepo);

  getServiceDetails(slug: string, fromPage?: string) {
    return this.service.from(() =>
      askForOne(this.repo.getServiceDetails(slug, fromPage === 'search_page'), readService, 'default_200'),
    );
  }

  /**
   * Loads the reviews. Also reloads the recently viewed services, because the server has just added this one.
   */
  async getServiceReview({ id = '' }: Service) {
    if (morvaneSession.isLoggedIn) void find(ServiceController).getRecentlyViewedServiceList();
    await this.reviews.getReviews((page) => this.repo.getServiceReviewList(id, page));
  }
}

function readService(content: unknown) {
  const service = Service.fromJson(content);
  return service.id ? service : undefined;
}
