/*
 * Shows the provider's invoices as a searchable list that can be filtered by status. A
 * FilteredList holds the state and calls askForInvoices with its query, and FilteredListScreen
 * gets two ways to draw an invoice: Entry and the columns. Both take the owed amount from dueOf,
 * so they agree on which invoices have something due. Each invoice links to its own page, and the
 * add button leads to an empty invoice form.
 */
import { ReceiptText } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { pages } from '#/provider/pages';
import { ask, ReadFailure } from '#/shared/api/ask';
import { pageOf } from '#/shared/api/paged-list';
import { showCrmDay } from '#/shared/crm/crm-clock';
import { CrmInvoice, invoiceStatuses } from '#/shared/crm/crm-models';
import { CrmStatus } from '#/shared/crm/crm-status';
import { PriceConverter } from '#/shared/money/price-converter';
import type { Column } from '#/ui/lists/table-list';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { WholeLine } from '#/ui/whole-line';

import { type PageQuery, PvCrmRepo } from '../pv-crm-repo';
import { FilteredList } from './filtered-list';
import { FilteredListScreen } from './filtered-list-screen';

export default observer(function PvCrmInvoicesScreen({ status }: { status?: string }) {
  // The initializer runs once, so the list outlives re-renders. A status prop that changes later
  // doesn't reach it.
  const [list] = useState(() => new FilteredList(askForInvoices, status));
  return (
    <FilteredListScreen
      title={t('crm_invoices')}
      list={list}
      search={t('crm_search_invoices')}
      statuses={['due', ...invoiceStatuses]}
      columns={columns()}
      entry={(invoice) => <Entry invoice={invoice} />}
      to={({ id = '' }) => pages.crmInvoice({ id })}
      icon={ReceiptText}
      nothing={t('crm_no_invoices')}
      add={{ label: t('crm_new_invoice'), to: pages.crmInvoiceForm({}) }}
    />
  );
});

/** Loads invoices. The filter "due" combines two of the server's statuses, "unpaid" and "partial". */
async function askForInvoices({ status, ...query }: PageQuery) {
  // Passes on the rest of the query, page included, so both requests for "due" ask for the same
  // page number.
  const askFor = (status: string | undefined) =>
    ask(find(PvCrmRepo).getInvoices({ ...query, status }), pageOf(CrmInvoice).read);
  if (status !== 'due') return askFor(status);
  const [unpaid, partial] = await Promise.all([askFor('unpaid'), askFor('partial')]);
  // One failed request fails the whole page. Otherwise half of the owed invoices would look like
  // all of them.
  if (unpaid instanceof ReadFailure) return unpaid;
  if (partial instanceof ReadFailure) return partial;
  // Page n joins page n of both lists, sorted by issue date with the newest first. Paging must go
  // on until the longer list ends: with 3 pages of unpaid and 1 of partial invoices, lastPage is
  // 3.
  return {
    data: [...unpaid.data, ...partial.data].toSorted(
      (one, other) => Number(other.issueDate) - Number(one.issueDate),
    ),
    currentPage: query.page,
    lastPage: Math.max(unpaid.lastPage, partial.lastPage),
    total: unpaid.total + partial.total,
  };
}

/** Returns the amount that the customer still owes: nothing for a void invoice. */
const dueOf = ({ dueAmount = 0, status }: CrmInvoice) => (status === 'void' ? 0 : dueAmount);

/**
 * The due line appears only above zero, so a void invoice shows just its total, even if it still
 * has a dueAmount.
 */
const Entry = observer(function Entry({ invoice }: { invoice: CrmInvoice }) {
  const { invoiceNo, customer, issueDate, total, status } = invoice;
  const due = dueOf(invoice);
  return (
    <div className="flex flex-wrap items-start gap-x-3">
      <div className="min-w-0 flex-1 basis-[5.5rem]">
        <b>{invoiceNo || '–'}</b>
        <p className="text-hint text-small truncate">{customer?.name || '–'}</p>
        <p lang="en" className="text-hint text-small">
          {showCrmDay(issueDate)}
        </p>
      </div>
      <div className="ms-auto text-end">
        <b dir="ltr">{PriceConverter.exactly(total)}</b>
        {due > 0 && (
          <p className="text-danger text-small">
            {t('crm_due')} {PriceConverter.exactly(due)}
          </p>
        )}
        <p className="mt-0.5">
          <CrmStatus status={status} />
        </p>
      </div>
    </div>
  );
});

/**
 * A function and not a constant, so t runs when the screen renders instead of once when the module
 * loads.
 */
const columns = (): Column<CrmInvoice>[] => [
  {
    title: t('crm_invoice'),
    share: 1.5,
    cell: ({ invoiceNo }) => <span className="font-medium">{invoiceNo || '–'}</span>,
  },
  {
    title: t('crm_customer'),
    share: 2.4,
    cell: ({ customer }) => <span className="line-clamp-2">{customer?.name || '–'}</span>,
  },
  {
    title: t('crm_issue_date'),
    share: 1.7,
    cell: ({ issueDate }) => <span lang="en">{showCrmDay(issueDate)}</span>,
  },
  { title: t('crm_status'), share: 1.8, cell: ({ status }) => <CrmStatus status={status} /> },
  {
    title: t('crm_due'),
    isFigure: true,
    share: 1.6,
    // A void invoice with a dueAmount of 500 gets the dash, because dueOf makes it 0.
    cell: (invoice) =>
      dueOf(invoice) > 0 ? (
        <span className="text-danger">
          <WholeLine>{PriceConverter.exactly(dueOf(invoice))}</WholeLine>
        </span>
      ) : (
        <span className="text-hint">–</span>
      ),
  },
  {
    title: t('crm_total'),
    isFigure: true,
    share: 1.6,
    cell: ({ total }) => PriceConverter.exactly(total),
    strong: true,
  },
];
