/*
 * Holds the services and packages of the provider and changes them through the repo. Saving and
 * deleting both start a request and hand it to `change`, which waits for the answer and then loads
 * the catalogue again.
 */
import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { changeCrm } from '#/shared/crm/crm-answer';
import { CrmPackage, CrmService } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { find } from '#/ui/registry';

import { PvCrmRepo } from '../pv-crm-repo';

type Body = Readonly<Record<string, unknown>>;

/** What the provider offers to customers of its own, and for how much. */
export class PvCrmCatalogueController {
  readonly services = new Load<readonly CrmService[]>();
  readonly packages = new Load<readonly CrmPackage[]>();
  private readonly repo = find(PvCrmRepo);

  /**
   * Asks for both lists at the same time and ends when both loads have ended.
   */
  getCatalogue() {
    return Promise.all([
      this.services.from(() => ask(this.repo.getServices(), many(CrmService).read)),
      this.packages.from(() => ask(this.repo.getPackages(), many(CrmPackage).read)),
    ]);
  }

  /** True once the catalogue shows the change; so below. */
  saveService(id: string | undefined, body: Body) {
    return this.change(this.repo.saveService(id, body));
  }

  savePackage(id: string | undefined, body: Body) {
    return this.change(this.repo.savePackage(id, body));
  }

  deleteService(id: string) {
    return this.change(this.repo.deleteService(id));
  }

  deletePackage(id: string) {
    return this.change(this.repo.deletePackage(id));
  }

  /**
   * The request is already on its way when it gets here. Without an answer from `changeCrm` the
   * result is false and nothing is reloaded; otherwise both lists are, whichever of them changed.
   */
  private async change(request: Promise<Answer>) {
    if (!(await changeCrm(request))) return false;
    await this.getCatalogue();
    return true;
  }
}
