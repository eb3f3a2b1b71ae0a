import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { many, type Of, record, text } from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { find, register } from '#/ui/registry';

import { ServiceRepo } from './service-repo';

export const RecommendedSearch = record({ id: text, name: text });
export type RecommendedSearch = Of<typeof RecommendedSearch>;

/** The lists of services where the customer is. */
export class ServiceController {
  /** Words that the business suggests to search for. */
  readonly recommendedSearchList = new Load<readonly RecommendedSearch[]>();
  readonly allServiceList = new PagedList<Service>();

  private readonly repo = find(ServiceRepo);

  getRecommendedSearchList() {
    return this.recommendedSearchList.from(() =>
      ask(this.repo.getRecommendedSearchList(), many(RecommendedSearch).read),
    );
  }

  getAllServiceList() {
    return this.allServiceList.from((page, preview) =>
      DataSyncHelper.ask(
        (source) => this.repo.getAllServiceList(source, page),
        pageOf(Service).read,
      )(preview),
    );
  }
}

register(ServiceController, { ofZone: true });
