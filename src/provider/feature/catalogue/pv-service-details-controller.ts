/*
 * Loads a service and its frequently asked questions for one page. The controller keeps the two in
 * separate `Load` objects, so each has its own progress and failure, and the order of the calls
 * doesn't matter. The repo builds the requests, and the controller turns the answers into models.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { ask, askForOne } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { path } from '#/shared/api/path';
import { many, under } from '#/shared/records/record';
import { Faqs, Service } from '#/shared/service/service-model';
import { find } from '#/ui/registry';

class PvServiceDetailsRepo {
  private readonly apiClient = find(PvApiClient);

  getServiceDetailsData(serviceId: string) {
    return this.apiClient.getData(path`/api/v1/provider/service/${serviceId}`);
  }

  /**
   * Asks once for at most 30 questions; no further page is requested.
   */
  getServiceFAQData(serviceId: string) {
    return this.apiClient.getData(path`/api/v1/provider/faq?limit=30&offset=1&service_id=${serviceId}`);
  }
}

/** Data of a service's page. Each page has its own instance, since several can be open at once. */
export class PvServiceDetailsController {
  /** The service, or `null` when it doesn't exist. */
  readonly service = new Load<Service | null>();
  readonly faqs = new Load<readonly Faqs[]>();
  private readonly repo = find(PvServiceDetailsRepo);

  getServiceDetailsData(serviceId: string) {
    return this.service.from(() => askForOne(this.repo.getServiceDetailsData(serviceId), readService));
  }

  getServiceFAQData(serviceId: string) {
    return this.faqs.from(() => ask(this.repo.getServiceFAQData(serviceId), under('data', many(Faqs))));
  }
}

/**
 * A record without an id counts as no service. The `undefined` returned for it is what makes
 * `askForOne` give `null`, which the page shows as a service that is gone.
 */
function readService(content: unknown) {
  const service = Service.fromJson(content);
  return service.id ? service : undefined;
}
