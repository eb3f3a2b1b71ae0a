import { changeCrm } from '#/shared/crm/change-crm';
import { integer, record } from '#/shared/records/record';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

import { PvCrmRepo } from '../pv-crm-repo';

const Imported = record({ created: integer, updated: integer });

/**
 * Adds the people who have booked in the marketplace to the provider's own customers. Running it again does
 * no harm.
 */
export async function importMarketplace() {
  const loader = navigator.loader(t('crm_import_marketplace'));
  await changeCrm(find(PvCrmRepo).importMarketplace(), {
    doneText({ content }) {
      const { created = 0, updated = 0 } = Imported.fromJson(content);
      return `${t('crm_import_done')} (+${digits(created)} / ${digits(updated)})`;
    },
  });
  loader.close();
}
