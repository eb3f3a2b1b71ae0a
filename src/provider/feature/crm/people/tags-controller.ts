import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { changeCrm } from '#/shared/crm/crm-answer';
import { CrmTag } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { find } from '#/ui/registry';

import { PvCrmRepo } from '../pv-crm-repo';

/** The provider's own coloured labels for customers. */
export class PvCrmTagsController {
  readonly tags = new Load<readonly CrmTag[]>();
  private readonly repo = find(PvCrmRepo);

  getTags() {
    return this.tags.from(() => ask(this.repo.getTags(), many(CrmTag).read));
  }

  /** Without an id it is a new one. True once the tags show it. */
  saveTag(id: string | undefined, name: string, color: string) {
    return this.change(this.repo.saveTag(id, { name, color }));
  }

  deleteTag(id: string) {
    return this.change(this.repo.deleteTag(id));
  }

  private async change(request: ReturnType<PvCrmRepo['deleteTag']>) {
    if (!(await changeCrm(request))) return false;
    await this.getTags();
    return true;
  }
}
