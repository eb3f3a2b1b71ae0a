import { AlarmClock, FilePlus2, type LucideIcon, ReceiptText, Users } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { useFresh } from '#/shared/news/use-fresh';
import { Badge, HeardCount } from '#/ui/badge';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvCrmController } from './pv-crm-controller';

/**
 * Links to what providers do most often for their own customers. `withHead` adds a heading with a link to the
 * CRM.
 */
export const PvCrmQuickActions = observer(function PvCrmQuickActions({
  withHead = false,
}: {
  withHead?: boolean;
}) {
  const crm = find(PvCrmController);
  // Only the dashboard sets `withHead`. There, a missing count isn't worth an error message.
  useFresh(() => crm.getDashboard({ silent: withHead }), ['crm', 'booking']);
  return (
    <section className="card">
      {withHead && (
        <div className="flex min-h-11 items-center justify-between gap-3 ps-4 pe-2 pt-1.5">
          <h2 className="text-large font-bold">{t('crm_my_business')}</h2>
          <PageLink to={pages.crm({})} className="link flex min-h-11 items-center px-2 text-end">
            {t('crm_open_crm')}
          </PageLink>
        </div>
      )}
      <div className="grid grid-cols-[repeat(auto-fit,minmax(3.5rem,1fr))] gap-y-1 px-1 py-2">
        <Action icon={Users} label={t('crm_customers')} to={pages.crmCustomers({})} />
        <Action icon={FilePlus2} label={t('crm_new_job')} to={pages.crmJobForm({})} />
        <Action icon={ReceiptText} label={t('crm_invoices')} to={pages.crmInvoices({})} />
        <Action
          icon={AlarmClock}
          label={t('crm_follow_ups_today')}
          to={pages.crmFollowUps({})}
          count={crm.followUpsDueToday}
        />
      </div>
    </section>
  );
});

interface ActionProps {
  icon: LucideIcon;
  label: string;
  to: string;
  /** Number on the icon, such as how many follow-ups are due today. */
  count?: number;
}

const Action = ({ icon: Icon, label, to, count = 0 }: ActionProps) => (
  <PageLink to={to} className="hover:bg-hover flex flex-col items-center gap-1.5 rounded-lg py-2 text-center">
    <Badge count={count}>
      <span className="bg-accent/12 text-accent grid size-11 place-items-center rounded-full">
        <Icon size={21} strokeWidth={1.7} aria-hidden />
      </span>
    </Badge>
    <span className="text-small line-clamp-2 leading-snug">{label}</span>
    <HeardCount count={count} />
  </PageLink>
);
