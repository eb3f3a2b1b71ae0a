import { Users } from 'lucide-react';

import { pages } from '#/provider/pages';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

/** Tells the provider that the limit of servicemen is reached, with a link to raise it. */
export async function openServicemanLimit(message: string | undefined) {
  const goesOn = await confirm({
    icon: <Users size={44} strokeWidth={1.5} className="text-secondary" />,
    title: t('crm_serviceman_limit_title'),
    description: message || t('crm_serviceman_limit_desc'),
    yes: t('crm_upgrade_corporate'),
    no: t('crm_later'),
  });
  if (goesOn) navigator.to(pages.crmAccount({}));
}
