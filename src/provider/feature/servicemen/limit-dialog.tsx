import { UsersRound } from 'lucide-react';

import { pages } from '#/provider/pages';
import { confirm } from '#/ui/confirm';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

/** Says that the business has as many servicemen as it may have, and leads to where it can get more. */
export async function showServicemanLimit(message?: string) {
  const wantsMore = await confirm({
    icon: <UsersRound size={50} strokeWidth={1.5} className="text-secondary" />,
    title: t('crm_serviceman_limit_title'),
    description: message || t('crm_serviceman_limit_desc'),
    yes: t('crm_upgrade_corporate'),
    no: t('crm_later'),
  });
  if (wantsMore) navigator.to(pages.crmAccount({}));
}
