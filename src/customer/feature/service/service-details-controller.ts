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

  /** The server counts what was found by a search. */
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

/** One service and what is said of it. Each page has its own: several may lie on top of each other. */
export class ServiceDetailsController {
  /** Null when there is no such service, or none any more. */
  readonly service = new Load<Service | null>();
  readonly reviews = new ReviewList();
  private readonly repo = find(ServiceDetailsRepo);

  getServiceDetails(slug: string, fromPage?: string) {
    return this.service.from(() =>
      askForOne(this.repo.getServiceDetails(slug, fromPage === 'search_page'), readService, 'default_200'),
    );
  }

  /** The service shows. The server has noted that this customer looks at it. */
  async getServiceReview({ id = '' }: Service) {
    if (morvaneSession.isLoggedIn) void find(ServiceController).getRecentlyViewedServiceList();
    await this.reviews.getReviews((page) => this.repo.getServiceReviewList(id, page));
  }
}

function readService(content: unknown) {
  const service = Service.fromJson(content);
  return service.id ? service : undefined;
}
