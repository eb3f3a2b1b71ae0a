/*
 * Lists the provider's customers with search, tag filter, sort order and a link for adding one. A
 * CustomerList made for this screen holds the search text, the filter, the order and the loaded
 * rows; the controls change it and the observers redraw from it. The tags come from
 * PvCrmTagsController, and loadTags keeps the filter in step with them. TableList is given every
 * customer in two forms, as table columns and as an Entry, which share the helpers for the name,
 * the due amount and the job count.
 */
import { ArrowDownWideNarrow, Building2, Download, UserPlus, Users } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { pages } from '#/provider/pages';
import type { CrmCustomer } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { FilterChips } from '#/ui/fields/filter-chips';
import { SearchField } from '#/ui/fields/search-field';
import { type Column, TableList } from '#/ui/lists/table-list';
import { PageLink } from '#/ui/page-link';
import { MenuButton } from '#/ui/panels/menu';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { digits, t } from '#/ui/texts';
import { WholeLine } from '#/ui/whole-line';

import { ContactLine } from './contact-line';
import { CustomerInitial } from './customer-initial';
import { CustomerList, sorts } from './customer-list';
import { importMarketplace } from './import-marketplace';
import { TagBadges } from './tag-badges';
import { tagColor } from './tag-color';
import { PvCrmTagsController } from './tags-controller';

/** List of the provider's customers, from the marketplace and outside it. */
export default observer(function PvCrmCustomersScreen() {
  // Created once per mount, so that search, filter and loaded rows survive each new render.
  const [list] = useState(() => new CustomerList());
  // Customers and tags are requested side by side to save time. If the tags then show that the
  // filter is outdated, loadTags clears it, which begins the list again.
  useFresh(() => Promise.all([list.load(), loadTags(list)]), ['crm']);
  // The effect does nothing on mount and only returns its cleanup. That runs when the screen goes
  // away and cancels what is still pending in list.pause.
  useEffect(() => () => list.pause.cancel(), [list]);
  // Used in two places but shown in one at a time: inside the empty view when the list has loaded
  // with no rows, otherwise as the screen's own add button, also while the rows are still unknown.
  const add = (
    <PageLink to={pages.crmCustomerForm({ stage: 'customer' })} className="button button-filled w-full">
      <UserPlus size={20} aria-hidden />
      {t('crm_add_customer')}
    </PageLink>
  );
  return (
    <Screen
      cards
      title={t('crm_customers')}
      onRefresh={() => list.load()}
      actions={
        <MenuButton
          label={t('crm_customers')}
          actions={[
            {
              label: t('crm_import_marketplace'),
              icon: <Download size={20} aria-hidden />,
              onClick: importMarketplace,
            },
            ...sorts.map((sort) => ({
              label: `${t('crm_sort_by')}: ${t(`crm_sort_${sort}`)}`,
              icon: <ArrowDownWideNarrow size={20} aria-hidden />,
              chosen: sort === list.sort,
              // Choosing the current order again begins the list anew too, since setSort does not
              // compare the values.
              onClick: () => list.setSort(sort),
            })),
          ]}
        />
      }
      adds={list.rows.items?.length === 0 ? undefined : add}
    >
      <SearchField
        value={list.search}
        onChange={(text) => list.type(text)}
        onSearch={() => list.begin()}
        placeholder={t('crm_search_customers')}
        className="mb-3"
      />
      <TagFilter list={list} />
      <TableList
        list={list.rows}
        keyOf={({ id = '' }) => id}
        to={({ id = '' }) => pages.crmCustomer({ id })}
        columns={columns()}
        entry={(customer) => <Entry customer={customer} />}
        empty={
          <EmptyView picture={<Users />} title={t('crm_no_customers')}>
            {add}
          </EmptyView>
        }
      />
    </Screen>
  );
});

/**
 * Loads the tags. If the tag of the current filter is gone, the filter is cleared, or the list would stay
 * empty.
 */
async function loadTags(list: CustomerList) {
  const tags = await find(PvCrmTagsController).getTags();
  // With the filter on tag '5' and only tags '3' and '4' returned, the filter is cleared. An empty
  // array clears it as well, but a missing result does not, because it says nothing about which
  // tags exist.
  if (tags && list.tagId && !tags.some(({ id }) => id === list.tagId)) list.setTagFilter(undefined);
}

const TagFilter = observer(function TagFilter({ list }: { list: CustomerList }) {
  // The default lets the code below treat tags that have not been loaded as an empty list; loading
  // then decides whether the row stays.
  const { value: tags = [], loading } = find(PvCrmTagsController).tags;
  // While the tags load, their row keeps its place, so that the customers below don't move under the user's
  // finger.
  if (tags.length === 0 && !loading) return null;
  const dot = (color?: string) => (
    <span aria-hidden className="size-2.5 rounded-full" style={{ background: tagColor(color) }} />
  );
  // The chips need a string for "all" and use the empty one, while the list marks "no filter" with
  // undefined. The value is converted on the way in and back again on the way out.
  return (
    <FilterChips
      label={t('crm_tags')}
      options={[
        { value: '', label: t('all') },
        ...tags.map(({ id = '', name = '', color }) => ({ value: id, label: name, icon: dot(color) })),
      ]}
      value={list.tagId ?? ''}
      onChange={(id) => list.setTagFilter(id || undefined)}
    />
  );
});

/**
 * The building icon carries a label of its own, because in the list nothing else says that the
 * customer is corporate.
 */
const Name = ({ customer: { name, customerType } }: { customer: CrmCustomer }) => (
  <span className="flex items-center gap-1.5 font-medium">
    <span className="line-clamp-2 min-w-0 wrap-anywhere">{name}</span>
    {customerType === 'corporate' && (
      <Building2
        size={16}
        strokeWidth={1.7}
        role="img"
        aria-label={t('crm_type_corporate')}
        className="text-hint shrink-0"
      />
    )}
  </span>
);

/**
 * Customers without stats count as owing nothing, so the comparisons with zero below need no
 * further checks.
 */
const dueOf = ({ stats }: CrmCustomer) => stats?.totalDue ?? 0;
const jobsOf = ({ stats }: CrmCustomer) => stats?.totalJobs ?? 0;

/**
 * The form without columns, where everything about a customer shares one block. The due amount
 * appears only if it is above zero, whereas the table always fills that cell.
 */
const Entry = observer(function Entry({ customer }: { customer: CrmCustomer }) {
  const due = dueOf(customer);
  return (
    <div className="flex items-start gap-3">
      <CustomerInitial name={customer.name} />
      <div className="flex min-w-0 flex-1 flex-wrap gap-x-3 gap-y-1">
        <div className="large-letters:basis-full min-w-0 flex-1 basis-20">
          <Name customer={customer} />
          <ContactLine customer={customer} />
          <TagBadges tags={customer.tags} />
        </div>
        <div className="text-small large-letters:ms-0 large-letters:flex large-letters:flex-wrap large-letters:items-baseline ms-auto gap-x-3 text-end">
          <b className="text-default">{PriceConverter.inShort(customer.stats?.totalSpent)}</b>
          {due > 0 && (
            <p className="text-danger">
              {t('crm_due')} {PriceConverter.exactly(due)}
            </p>
          )}
          <p className="text-hint">{t('crm_jobs_short', { count: jobsOf(customer) })}</p>
        </div>
      </div>
    </div>
  );
});

/**
 * A function rather than a constant, so that the titles are looked up with t at each render and
 * not once when the module is loaded.
 */
const columns = (): Column<CrmCustomer>[] => [
  {
    title: t('crm_customer'),
    share: 3,
    // Leaves out the tags that Entry shows under the contact line, as they have their own column
    // here.
    cell: (customer) => (
      <div className="flex items-center gap-3">
        <CustomerInitial name={customer.name} />
        <div className="min-w-0 flex-1">
          <Name customer={customer} />
          <ContactLine customer={customer} />
        </div>
      </div>
    ),
  },
  { title: t('crm_tags'), share: 2, cell: ({ tags }) => <TagBadges tags={tags} /> },
  { title: t('crm_jobs_column'), isFigure: true, cell: (customer) => digits(jobsOf(customer)) },
  {
    title: t('crm_total_spent'),
    isFigure: true,
    cell: ({ stats }) => PriceConverter.inShort(stats?.totalSpent),
    strong: true,
  },
  {
    title: t('crm_due'),
    share: 1.5,
    isFigure: true,
    // A due amount of 250 is written out in the danger colour, while 0 becomes a pale dash, so
    // that open debts stand out in the column.
    cell: (customer) => (
      <span className={dueOf(customer) > 0 ? 'text-danger' : 'text-hint'}>
        <WholeLine>{dueOf(customer) > 0 ? PriceConverter.exactly(dueOf(customer)) : '–'}</WholeLine>
      </span>
    ),
  },
];
