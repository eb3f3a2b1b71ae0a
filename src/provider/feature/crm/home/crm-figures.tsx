/*
 * Turns one CrmDashboard into a grid of small cards. CrmFigures picks and formats the values and
 * builds the URL of the matching list, with a filter where the figure covers only part of it.
 * Figure then draws each card and decides whether it is a link. Nothing is loaded here, so the
 * cards change with the dashboard that is passed in.
 */
import {
  AlarmClock,
  BriefcaseBusiness,
  Hourglass,
  type LucideIcon,
  ReceiptText,
  Star,
  Users,
  UserSearch,
  Wallet,
} from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import type { CrmDashboard } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { PageLink } from '#/ui/page-link';
import { digits, t } from '#/ui/texts';

/** Key figures of the business. Most of them open the list that they come from. */
export const CrmFigures = observer(function CrmFigures({ dashboard }: { dashboard: CrmDashboard }) {
  // Counts that are absent are shown as 0, and the groups jobs, customers and rating may be absent
  // as a whole. With 4 of 9 jobs completed the card shows 4/9; without a rating it shows 0.0 (0).
  const { dueTotal, invoicesUnpaidCount = 0, followUpsDueToday = 0, jobs, customers, rating } = dashboard;
  const unpaid = pages.crmInvoices({ status: 'due' });
  return (
    <div className="tablet:grid-cols-4 large-letters:grid-cols-2 grid grid-cols-2 gap-3">
      <Figure icon={Wallet} label={t('crm_due_total')} value={PriceConverter.inShort(dueTotal)} to={unpaid} />
      <Figure icon={ReceiptText} label={t('crm_unpaid_invoices')} value={invoicesUnpaidCount} to={unpaid} />
      <Figure
        icon={BriefcaseBusiness}
        label={t('crm_jobs_done_of_all')}
        value={`${jobs?.completed ?? 0}/${jobs?.total ?? 0}`}
        to={pages.crmJobs({})}
      />
      <Figure
        icon={Hourglass}
        label={t('crm_pending_jobs')}
        value={jobs?.pending ?? 0}
        to={pages.crmJobs({ status: 'pending' })}
      />
      <Figure
        icon={Users}
        label={t('crm_customers_and_new')}
        value={`${customers?.total ?? 0} (+${customers?.newInPeriod ?? 0})`}
        to={pages.crmCustomers({})}
      />
      <Figure
        icon={UserSearch}
        label={t('crm_open_leads')}
        value={customers?.leadsOpen ?? 0}
        to={pages.crmLeads({})}
      />
      <Figure
        icon={Star}
        label={t('crm_rating')}
        value={`${(rating?.average ?? 0).toFixed(1)} (${rating?.count ?? 0})`}
      />
      <Figure
        icon={AlarmClock}
        label={t('crm_follow_ups_today')}
        value={followUpsDueToday}
        to={pages.crmFollowUps({})}
      />
    </div>
  );
});

interface FigureProps {
  icon: LucideIcon;
  label: string;
  /**
   * A text where one card combines two numbers, such as 4/9.
   */
  value: string | number;
  /** URL of the list that the figure comes from. */
  to?: string;
}

/**
 * The label comes first in the markup, so screen readers say it before the number, while
 * flex-col-reverse draws it below. Callers pass plain numbers or texts, because digits() is
 * applied here for all cards. The fixed left-to-right direction keeps 4/9 from being turned round
 * in a right-to-left layout.
 */
const Figure = observer(function Figure({ icon: Icon, label, value, to }: FigureProps) {
  const content = (
    <>
      <span className="text-hint text-small">{label}</span>
      <span className="flex items-center justify-between gap-2">
        <b dir="ltr" className="text-extra-large min-w-0 leading-snug wrap-anywhere">
          {digits(value)}
        </b>
        <Icon size={20} strokeWidth={1.7} aria-hidden className="text-accent large-letters:hidden shrink-0" />
      </span>
    </>
  );
  // Without a URL, as for the rating, the card is plain and can't be clicked.
  return to ? (
    <PageLink to={to} className="card card-link flex flex-col-reverse justify-end p-4">
      {content}
    </PageLink>
  ) : (
    <div className="card flex flex-col-reverse justify-end p-4">{content}</div>
  );
});
