/*
 * Reads the CRM tags from the repo and holds them for the views that show them.
 */
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { CrmTag } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { find } from '#/ui/registry';

import { PvCrmRepo } from '../pv-crm-repo';

/**
 * Stands outside the controller because `tagRecords` uses it, too.
 */
export const askForTags = () => ask(find(PvCrmRepo).getTags(), many(CrmTag).read);

/** Holds the provider's own coloured labels for customers. */
export class PvCrmTagsController {
  readonly tags = new Load<readonly CrmTag[]>();

  getTags() {
    return this.tags.from(askForTags);
  }
}
