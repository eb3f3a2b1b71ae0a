import { succeeded } from '#/shared/api/answer';
import { showCrmError } from '#/shared/crm/crm-answer';
import { oneAtATime } from '#/shared/form/one-at-a-time';
import { news } from '#/shared/news/news';
import { integer, record } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

import { PvCrmRepo } from '../pv-crm-repo';

const Imported = record({ created: integer, updated: integer });

/** Takes who has booked in the marketplace over into the provider's own book. */
export const importMarketplace = oneAtATime(async () => {
  const loader = navigator.loader(t('crm_import_marketplace'));
  const answer = await find(PvCrmRepo).importMarketplace();
  loader.close();
  if (!succeeded(answer)) return showCrmError(answer);
  const { created = 0, updated = 0 } = Imported.fromJson(answer.content);
  showMessage(`${t('crm_import_done')} (+${digits(created)} / ${digits(updated)})`, { type: 'success' });
  news.tell('crm', {});
});
