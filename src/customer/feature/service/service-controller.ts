import { DataSyncHelper } from '#/customer/api/data-sync-helper';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { isObject } from '#/shared/records/record';
import { find, register } from '#/ui/registry';

import { Service } from './service-model';
import { ServiceRepo } from './service-repo';

const readPage = (body: unknown) =>
  isObject(body) && isObject(body.content) ? pageOf(Service).fromJson(body.content) : undefined;

/** The lists of services where the customer is. */
export class ServiceController {
  readonly allServiceList = new PagedList<Service>();

  constructor(private readonly repo: ServiceRepo) {}

  getAllServiceList() {
    return this.allServiceList.from((page, preview) =>
      DataSyncHelper.ask((source) => this.repo.getAllServiceList(source, page), readPage)(preview),
    );
  }
}

register(ServiceController, () => new ServiceController(find(ServiceRepo)));
