/*
 * Shows the leads page by page, filtered by status, and lets the user call a lead, open it or
 * change its status in place. The screen owns one `PagedList`; choosing a chip clears it and loads
 * it again, and news about 'crm' reloads it with the current status. Each card gets its lead from
 * that list, and its status button saves through `changeCrm`, naming the lead as what the change
 * is about. The same status options serve the filter chips and the dialog for changing a status.
 */
import { ChevronDown, Plus, UserSearch } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { pages } from '#/provider/pages';
import { ask } from '#/shared/api/ask';
import { whether } from '#/shared/api/change';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { changeCrm } from '#/shared/crm/change-crm';
import { CrmCustomer, leadStatuses } from '#/shared/crm/crm-models';
import { crmStatusColor, crmStatusLabel } from '#/shared/crm/crm-status';
import { useFresh } from '#/shared/news/use-fresh';
import { CallButton } from '#/shared/phone/call-button';
import { FilterChips } from '#/ui/fields/filter-chips';
import { pickOption } from '#/ui/fields/select-field';
import { MoreList } from '#/ui/lists/more-list';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { Spinner } from '#/ui/status/spinner';
import { t } from '#/ui/texts';
import { useRun } from '#/ui/use-run';
import { layout } from '#/ui/width';

import { PvCrmRepo } from '../pv-crm-repo';
import { ContactLine } from './contact-line';
import { CustomerInitial } from './customer-initial';
import { TagBadges } from './tag-badges';

const Dot = ({ status }: { status: string }) => (
  <span
    aria-hidden
    className="size-2.5 shrink-0 rounded-full"
    style={{ background: crmStatusColor(status) }}
  />
);
/**
 * Builds the options anew at each call, so the labels are looked up when they are drawn or
 * offered, not once when the module loads.
 */
const statusOptions = () =>
  leadStatuses.map((value) => ({ value, label: t(`crm_status_${value}`), icon: <Dot status={value} /> }));

/** List of leads, who may become customers, with the status of each. */
export default observer(function PvCrmLeadsScreen() {
  const [leads] = useState(() => new PagedList<CrmCustomer>());
  // An empty string stands for leads of any status and is also the value of the "all" chip.
  const [status, setStatus] = useState('');
  // The list calls the function with the page number it needs, so further pages are asked for with
  // the same status as the first.
  const load = (leadStatus = status) =>
    leads.from((page) => ask(find(PvCrmRepo).getLeads({ leadStatus, page }), pageOf(CrmCustomer).read));
  const choose = (wanted: string) => {
    setStatus(wanted);
    // Drops the pages of the old status first; otherwise leads that don't match the chip would
    // remain visible during the request.
    leads.clear();
    // `status` still holds the old value in this render, so the new one has to be handed over.
    void load(wanted);
  };
  useFresh(() => load(), ['crm']);
  // Used in two places but drawn in one at a time: in the empty view when the list has loaded
  // without leads, and otherwise as the screen's `adds`, also while `items` is still undefined.
  const add = (
    <PageLink to={pages.crmCustomerForm({ stage: 'lead' })} className="button button-filled w-full">
      <Plus size={20} aria-hidden />
      {t('crm_add_lead')}
    </PageLink>
  );
  return (
    <Screen
      cards
      title={t('crm_leads')}
      onRefresh={() => load()}
      adds={leads.items?.length === 0 ? undefined : add}
    >
      <FilterChips
        label={t('crm_lead_status')}
        options={[{ value: '', label: t('all') }, ...statusOptions()]}
        value={status}
        onChange={choose}
      />
      <MoreList
        list={leads}
        columns={layout.isPhone ? 1 : layout.isDesktop ? 3 : 2}
        keyOf={({ id = '' }) => id}
        row={(lead) => <LeadCard lead={lead} />}
        placeholder={
          <Skeletons count={5} className="tablet:grid-cols-2 desktop:grid-cols-3 grid gap-3">
            <Skeleton className="h-27 rounded-xl" />
          </Skeletons>
        }
        empty={
          <EmptyView picture={<UserSearch />} title={t('crm_no_leads')}>
            {add}
          </EmptyView>
        }
      />
    </Screen>
  );
});

/**
 * The whole card leads to the customer's page through the link on the name. The call button and
 * the status button have their own `z-1` layer, so that they stay above the card and can be
 * pressed separately.
 */
const LeadCard = observer(function LeadCard({ lead }: { lead: CrmCustomer }) {
  const { id = '', name, phone, tags } = lead;
  return (
    <article className="card card-link flex h-full flex-wrap items-start gap-3 p-4">
      <CustomerInitial name={name} />
      <div className="min-w-0 flex-1 basis-20">
        <PageLink to={pages.crmCustomer({ id })} className="card-cover block font-medium wrap-anywhere">
          {name || '?'}
        </PageLink>
        <ContactLine customer={lead} />
        <TagBadges tags={tags} />
        <LeadStatus lead={lead} />
      </div>
      <div className="relative z-1">
        <CallButton round phone={phone} name={name} />
      </div>
    </article>
  );
});

/**
 * Button that shows the status and opens a dialog to change it. `useRun` supplies the busy state,
 * which swaps the arrow for a spinner while `change` runs.
 */
const LeadStatus = observer(function LeadStatus({ lead }: { lead: CrmCustomer }) {
  const { id = '', leadStatus } = lead;
  const [busy, run] = useRun();
  const change = async () => {
    const picked = await pickOption(statusOptions(), { title: t('crm_change_status'), value: leadStatus });
    // A closed dialog or the status the lead already has ends here, without a request.
    if (!picked || picked.value === leadStatus) return;
    // Winning is special: the lead becomes a customer, which changes both the check below and the
    // text shown at the end.
    const isWon = picked.value === 'won';
    const repo = find(PvCrmRepo);
    await changeCrm(repo.setLeadStatus(id, picked.value), {
      about: { crm: { id } },
      // Tells from the stored customer whether the change has arrived. After picking 'won' the
      // stage must be 'customer', since the lead status no longer tells; after picking 'new' the
      // lead status must be 'new'.
      isDone: () =>
        whether(ask(repo.getCustomer(id), CrmCustomer.read), (now) =>
          isWon ? now.stage === 'customer' : now.leadStatus === picked.value,
        ),
      doneText: t(isWon ? 'crm_lead_won' : 'crm_status_updated'),
    });
  };
  // A lead without a status is drawn as 'new'. The comparison in `change` uses the raw value, so
  // picking 'new' for such a lead does save it.
  const shown = leadStatus || 'new';
  return (
    <button
      type="button"
      aria-busy={busy}
      aria-haspopup="dialog"
      onClick={() => run(change)}
      style={{ '--tint': crmStatusColor(shown) } as React.CSSProperties}
      className="tinted text-small relative z-1 mt-2 inline-flex min-h-9 items-center gap-1.5 rounded-full px-3 font-medium after:absolute after:-inset-1"
    >
      {crmStatusLabel(shown)}
      {busy ? <Spinner size={15} /> : <ChevronDown size={16} aria-hidden />}
    </button>
  );
});
