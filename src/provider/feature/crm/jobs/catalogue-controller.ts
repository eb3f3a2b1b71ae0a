import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { CrmPackage, CrmService } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { find } from '#/ui/registry';

import { PvCrmRepo } from '../pv-crm-repo';

export const askForServices = () => ask(find(PvCrmRepo).getServices(), many(CrmService).read);
export const askForPackages = () => ask(find(PvCrmRepo).getPackages(), many(CrmPackage).read);

/** Holds the services and packages that the provider offers to its own customers, with their prices. */
export class PvCrmCatalogueController {
  readonly services = new Load<readonly CrmService[]>();
  readonly packages = new Load<readonly CrmPackage[]>();

  getCatalogue() {
    return Promise.all([this.services.from(askForServices), this.packages.from(askForPackages)]);
  }
}
