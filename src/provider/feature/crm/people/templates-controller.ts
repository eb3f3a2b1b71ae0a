import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { CrmTemplate } from '#/shared/crm/crm-models';
import { isObject, many } from '#/shared/records/record';
import { find } from '#/ui/registry';
import { texts } from '#/ui/texts';

import { PvCrmRepo } from '../pv-crm-repo';

/** Reads the templates. The server sends a list, or an object with each template under its key. */
function readTemplates(content: unknown) {
  const { read } = many(CrmTemplate);
  if (!isObject(content) || Array.isArray(content.data)) return read(content);
  if (Array.isArray(content.templates)) return read(content.templates);
  return read(Object.entries(content).map(([key, value]) => isObject(value) && { key, ...value }));
}

/** Holds the templates for messages, in both languages. */
export class PvCrmTemplatesController {
  readonly templates = new Load<readonly CrmTemplate[]>();
  private readonly repo = find(PvCrmRepo);

  /** Loads the templates only once, since they hardly ever change. */
  async getTemplates() {
    if (!this.templates.value?.length)
      await this.templates.from(() => ask(this.repo.getTemplates(), readTemplates));
  }

  find = (key: string) => this.templates.value?.find((template) => template.key === key);
}

/** Returns a template's text in the app's language, or else in the other one. */
export const inLanguage = ({ bn, en }: { bn?: string | undefined; en?: string | undefined } = {}) =>
  (texts.language === 'bn' ? bn || en : en || bn) ?? '';
