/*
 * Lays out the start page of the CRM: quick actions, a choice of period, the figures for that
 * period and links to the lists. The page and the period chips use the same PvCrmController. A
 * chip calls getDashboard with its period, the controller updates crm.dashboard, and Loaded passes
 * the new value to the revenue, figure, chart and customer cards together, so they can't show
 * different periods. The actions, chips and links stand outside Loaded and don't depend on its
 * result.
 */
import {
  AlarmClock,
  BriefcaseBusiness,
  CalendarDays,
  Contact,
  type LucideIcon,
  Package,
  ReceiptText,
  Tags,
  Users,
  UserSearch,
} from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import { FilterChips } from '#/ui/fields/filter-chips';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { CrmFigures } from './crm-figures';
import { periods, PvCrmController } from './pv-crm-controller';
import { PvCrmQuickActions } from './quick-actions';
import { RevenueCard } from './revenue';
import { RevenueChart } from './revenue-chart';
import { TopCustomers } from './top-customers';

/** First page of the CRM, where providers manage their own customers: figures, and links to all lists. */
const PvCrmHomeScreen = observer(function PvCrmHomeScreen({ back = true }: { back?: boolean }) {
  const crm = find(PvCrmController);
  return (
    <Screen
      cards
      back={back}
      title={t('crm')}
      subtitle={t('crm_subtitle')}
      actions={
        <PageLink to={pages.crmAccount({})} label={t('crm_account')} className="icon-button">
          <Contact size={22} strokeWidth={1.7} />
        </PageLink>
      }
      onRefresh={() => crm.getDashboard()}
    >
      <div className="flex flex-col gap-4">
        <PvCrmQuickActions />
        <div className="-mb-3">
          <Periods />
        </div>
        <Loaded load={crm.dashboard} placeholder={<Placeholder />}>
          {(dashboard) => (
            <div className="flex flex-col gap-4">
              <div className="desktop:grid-cols-[1fr_2fr] grid gap-3">
                <RevenueCard dashboard={dashboard} />
                <CrmFigures dashboard={dashboard} />
              </div>
              <div className="desktop:grid-cols-2 grid items-start gap-4 *:!mt-0">
                <RevenueChart dashboard={dashboard} />
                <TopCustomers dashboard={dashboard} />
              </div>
            </div>
          )}
        </Loaded>
        <Modules />
      </div>
    </Screen>
  );
});
export default PvCrmHomeScreen;

/**
 * The same page as a tab, where there is no page to go back to.
 */
export const CrmTab = () => <PvCrmHomeScreen back={false} />;

/**
 * The marked chip follows crm.period, which getDashboard sets before it sends the request, so a
 * tap shows at once. If the load fails while older figures are still there, the controller puts
 * their period back: from 'month' to a failed 'year', the mark returns to 'month'. Each entry
 * added to periods also needs a text named crm_period_ plus its value.
 */
const Periods = observer(function Periods() {
  const crm = find(PvCrmController);
  return (
    <FilterChips
      label={t('crm_period')}
      options={periods.map((value) => ({ value, label: t(`crm_period_${value}`) }))}
      value={crm.period}
      onChange={(period) => void crm.getDashboard({ period })}
    />
  );
});

/**
 * Every link passes an empty filter, so the lists open unfiltered, unlike some of the links in
 * CrmFigures. In the phone grid a column takes at least 34% of the width, so three would need 102%
 * and no more than two fit. The other minimum, 8.2rem, grows with the text size and forces a
 * single column once two of them are too wide.
 */
const Modules = observer(function Modules() {
  return (
    <section className="mt-2">
      <h2 className="text-large mb-2.5 font-bold">{t('crm_modules')}</h2>
      {/* Two columns on phones, or one if the user has chosen a large text size. */}
      <div className="tablet:grid-cols-4 grid grid-cols-[repeat(auto-fill,minmax(max(8.2rem,34%),1fr))] gap-3">
        <Module icon={Users} label={t('crm_customers')} to={pages.crmCustomers({})} />
        <Module icon={UserSearch} label={t('crm_leads')} to={pages.crmLeads({})} />
        <Module icon={AlarmClock} label={t('crm_follow_ups')} to={pages.crmFollowUps({})} />
        <Module icon={BriefcaseBusiness} label={t('crm_jobs')} to={pages.crmJobs({})} />
        <Module icon={CalendarDays} label={t('crm_calendar')} to={pages.crmCalendar({})} />
        <Module icon={ReceiptText} label={t('crm_invoices')} to={pages.crmInvoices({})} />
        <Module icon={Package} label={t('crm_catalogue')} to={pages.crmCatalogue({})} />
        <Module icon={Tags} label={t('crm_tags')} to={pages.crmTags({})} />
      </div>
    </section>
  );
});

interface ModuleProps {
  icon: LucideIcon;
  label: string;
  to: string;
}

/**
 * Long labels wrap to a second line and are cut off after that, which keeps the cards in a row at
 * a similar height.
 */
const Module = ({ icon: Icon, label, to }: ModuleProps) => (
  <PageLink to={to} className="card card-link flex min-h-16 items-center gap-3 px-4 py-3">
    <Icon size={22} strokeWidth={1.7} aria-hidden className="text-accent shrink-0" />
    <span className="line-clamp-2 min-w-0 leading-snug font-medium">{label}</span>
  </PageLink>
);

/**
 * Grey shapes in place of the dashboard while it loads. They follow the real layout, so that the
 * page moves little when the figures arrive: one block for the revenue, eight tiles for the eight
 * cards of CrmFigures, and two tall blocks for the chart and the top customers. A card added there
 * needs a tile here.
 */
const Placeholder = () => (
  <div aria-busy className="desktop:grid-cols-[1fr_2fr] grid gap-3">
    <Skeleton className="h-39 w-full rounded-xl" />
    <div className="tablet:grid-cols-4 grid grid-cols-2 gap-3">
      {[0, 1, 2, 3, 4, 5, 6, 7].map((each) => (
        <div key={each} className="card p-4">
          <Skeleton className="my-1 h-6 w-14" />
          <TextSkeleton className="text-small w-20" />
        </div>
      ))}
    </div>
    <Skeleton className="h-80 w-full rounded-xl" />
    <Skeleton className="h-80 w-full rounded-xl" />
  </div>
);
