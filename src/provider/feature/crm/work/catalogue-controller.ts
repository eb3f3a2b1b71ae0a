import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { CrmPackage, CrmService } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { find } from '#/ui/registry';

import { changeCrm } from '../crm-answer';
import { PvCrmRepo } from '../pv-crm-repo';

type Body = Readonly<Record<string, unknown>>;

/** What the provider offers to customers of its own, and for how much. */
export class PvCrmCatalogueController {
  readonly services = new Load<readonly CrmService[]>();
  readonly packages = new Load<readonly CrmPackage[]>();
  private readonly repo = find(PvCrmRepo);

  getCatalogue() {
    return Promise.all([
      this.services.from(() => ask(this.repo.getServices(), many(CrmService).read)),
      this.packages.from(() => ask(this.repo.getPackages(), many(CrmPackage).read)),
    ]);
  }

  saveService = (id: string | undefined, body: Body) => this.change(this.repo.saveService(id, body));
  savePackage = (id: string | undefined, body: Body) => this.change(this.repo.savePackage(id, body));
  deleteService = (id: string) => this.change(this.repo.deleteService(id));
  deletePackage = (id: string) => this.change(this.repo.deletePackage(id));

  /** True once the catalogue shows the change. */
  private async change(request: ReturnType<PvCrmRepo['saveService']>) {
    if (!(await changeCrm(request))) return false;
    await this.getCatalogue();
    return true;
  }
}
