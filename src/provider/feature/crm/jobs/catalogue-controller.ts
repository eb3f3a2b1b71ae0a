import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { type EntryWays, NewEntry } from '#/shared/api/new-entry';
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

  getCatalogue() {
    return Promise.all([
      this.services.from(() => ask(this.repo.getServices(), many(CrmService).read)),
      this.packages.from(() => ask(this.repo.getPackages(), many(CrmPackage).read)),
    ]);
  }

  /** Gives what saves this service, or a new one, as often as somebody tries. So below. */
  savesService(id: string | undefined) {
    const { repo } = this;
    return this.saves(this.services.value, {
      send: (arrived, body) => repo.saveService(id ?? arrived?.id, body),
      list: () => ask(repo.getServices(), many(CrmService).read),
    });
  }

  savesPackage(id: string | undefined) {
    const { repo } = this;
    return this.saves(this.packages.value, {
      send: (arrived, body) => repo.savePackage(id ?? arrived?.id, body),
      list: () => ask(repo.getPackages(), many(CrmPackage).read),
    });
  }

  deleteService(id: string) {
    return this.change(this.repo.deleteService(id));
  }

  deletePackage(id: string) {
    return this.change(this.repo.deletePackage(id));
  }

  private saves<Row extends CrmService | CrmPackage>(
    known: readonly Row[] = [],
    ways: Omit<EntryWays<Row, Body>, 'isSame'>,
  ) {
    const entry = new NewEntry<Row>({
      ...ways,
      isSame: ({ id, name, price }, sent) =>
        name === sent.name && price === sent.price && !known.some((one) => one.id === id),
    });
    return (body: Body) => this.change(entry.send(body));
  }

  /** True once the catalogue shows the change. */
  private async change(request: Promise<Answer>) {
    const answer = await changeCrm(request);
    // Without an answer it may have changed, too.
    const shown = this.getCatalogue();
    if (answer) await shown;
    return Boolean(answer);
  }
}
