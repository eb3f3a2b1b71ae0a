import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { NewEntry } from '#/shared/api/new-entry';
import { changeCrm, deleteInCrm } from '#/shared/crm/crm-answer';
import { CrmTag } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { find } from '#/ui/registry';

import { PvCrmRepo } from '../pv-crm-repo';

interface TagFields {
  name: string;
  color: string;
}

/** The provider's own coloured labels for customers. */
export class PvCrmTagsController {
  readonly tags = new Load<readonly CrmTag[]>();
  private readonly repo = find(PvCrmRepo);

  getTags() {
    return this.tags.from(() => ask(this.repo.getTags(), many(CrmTag).read));
  }

  /** True once the tags show it. */
  saveTag(id: string, tag: TagFields) {
    return this.show(changeCrm(this.repo.saveTag(id, tag)));
  }

  addTag(entry: NewEntry<CrmTag, TagFields>, tag: TagFields) {
    return this.show(changeCrm(entry.send(tag)));
  }

  /** For one new tag, which is there just once however often it is sent. */
  newEntry() {
    const { repo } = this;
    return new NewEntry<CrmTag, TagFields>({
      send: (arrived, tag) => repo.saveTag(arrived?.id, tag),
      list: () => ask(repo.getTags(), many(CrmTag).read),
      isSame: ({ name }, sent) => name === sent.name,
    });
  }

  deleteTag(id: string) {
    return this.show(deleteInCrm(this.repo.deleteTag(id)));
  }

  private async show(change: Promise<unknown>) {
    if (!(await change)) return false;
    await this.getTags();
    return true;
  }
}
