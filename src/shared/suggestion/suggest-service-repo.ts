/*
 * Makes the server requests behind the suggestion form and list. Categories go through `fetchData`
 * with the caller's source, while suggestions are posted and listed directly through the API
 * client. Paths depend on `side()`, so the same methods serve customers and providers.
 */
import { side } from '#/shared/side/side';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export interface Suggestion {
  categoryId: string;
  serviceName: string;
  serviceDescription: string;
}

export class SuggestServiceRepo extends DataSyncRepo {
  getCategoryList(source: DataSourceEnum) {
    return this.fetchData(`${side().api}/category?limit=100&offset=1`, source);
  }

  submitNewServiceRequest({ categoryId, serviceName, serviceDescription }: Suggestion) {
    return this.apiClient.postData(side().suggestions?.send ?? '', {
      category_id: categoryId,
      service_name: serviceName,
      service_description: serviceDescription,
    });
  }

  getSuggestedServiceList() {
    return this.apiClient.getData(side().suggestions?.list ?? '');
  }
}
