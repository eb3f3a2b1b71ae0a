/*
 * Lists the provider's plan payments and refunds, and lets the provider search them by text or by
 * a range of days. The search state and the lists live in the PlanTransactions object that the
 * caller passes in. The search field, the day picker and the chip call its methods, and the
 * observer then draws what it exposes. Each row is drawn from one transaction record and offers
 * its invoice in a menu.
 */
import { CalendarDays, Download } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { path } from '#/shared/api/path';
import { openInvoicePage } from '#/shared/booking/invoice';
import { methodName } from '#/shared/booking/payment-method';
import { SharedImages } from '#/shared/images/pictures';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { readInstant } from '#/shared/time/read';
import { showDay, showDayAndTime } from '#/shared/time/show';
import { Chip } from '#/ui/chip';
import { pickRange } from '#/ui/fields/date-field';
import { SearchField } from '#/ui/fields/search-field';
import { MoreList } from '#/ui/lists/more-list';
import { MenuButton } from '#/ui/panels/menu';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { StatusChip } from '#/ui/status/status-chip';
import { t, texts, translate } from '#/ui/texts';
import { word } from '#/ui/words';

import type { PlanTransactions } from './plan-transactions';
import type { SubscriptionTransactionModel } from './subscription-package';

interface Props {
  /**
   * Owned by the caller. The screen keeps no search state of its own, so the text and the range
   * last as long as this object does.
   */
  transactions: PlanTransactions;
}

/** List of the provider's payments for plans, with a search. */
export const SubscriptionTransactionListScreen = observer(function SubscriptionTransactionListScreen({
  transactions,
}: Props) {
  // Whether found is set also picks the key of the list below. When it switches between all
  // payments and search results, React mounts a new list, so the state of one doesn't carry over
  // to the other.
  const { range, text, found } = transactions;
  useFresh(() => transactions.load(), ['plan']);
  // Stays undefined without a range. It therefore also decides whether the chip is shown and which
  // message an empty list gets: the one about days comes before the one about a text search.
  const days = range && [range.start, range.end].map((day) => showDay(day)).join(' – ');
  const pick = async () => {
    // The picker starts with the current range, so the provider can adjust it instead of choosing
    // again.
    const picked = await pickRange({ title: word('choose_days'), value: range });
    // Without a picked range nothing is searched, and the earlier range and results stay.
    if (picked) transactions.searchDays(picked);
  };
  return (
    <>
      <div className="mb-3 flex items-center gap-2">
        <SearchField
          className="flex-1"
          value={text}
          onChange={(next) => transactions.write(next)}
          onSearch={() => transactions.searchText()}
        />
        <button
          type="button"
          aria-label={word('choose_days')}
          className="icon-button size-11"
          onClick={() => void pick()}
        >
          <CalendarDays size={22} aria-hidden />
        </button>
      </div>
      {days && (
        <div className="mb-3">
          <Chip tone="brand" onRemove={() => transactions.clearSearch()}>
            {days}
          </Chip>
        </div>
      )}
      <MoreList
        key={found ? 'found' : 'all'}
        list={transactions.shown}
        gap={12}
        keyOf={({ id = '' }) => id}
        row={(transaction) => <Transaction transaction={transaction} />}
        placeholder={
          <Skeletons count={4} className="grid gap-3">
            <Skeleton className="h-28 rounded-xl" />
          </Skeletons>
        }
        empty={
          <EmptyView
            picture={SharedImages.emptyTransaction}
            title={
              days
                ? t('no_transaction_history_fount_between', { days })
                : t(found ? 'no_transaction_history_found_to_your_related_search' : 'no_transaction_history')
            }
          />
        }
      />
    </>
  );
});

const Transaction = observer(function Transaction({
  transaction,
}: {
  transaction: SubscriptionTransactionModel;
}) {
  // Fields of a record can be missing. The defaults keep the invoice path, the status chip and the
  // transaction number working with plain strings.
  const { id = '', trxType = '', createdAt, credit, packageLog } = transaction;
  // A refund goes to the provider's balance with the platform, so its row names that balance.
  // Other transactions name the payment method.
  const isRefund = trxType === 'subscription_refund';
  // The package log and its payment can each be missing, in which case methodName gets an empty
  // text.
  const method = packageLog?.payment?.paymentMethod ?? '';
  // The path is built at the click, not when the row is drawn, so the invoice uses the language
  // that is set at that moment.
  const invoice = () => openInvoicePage(path`/admin/subscription/package/invoice/${id}/${texts.language}`);
  return (
    <article className="card p-4">
      <div className="flex items-start gap-3">
        <div className="min-w-0 flex-1">
          <StatusChip status={trxType}>{translate(trxType)}</StatusChip>
          <h2 className="mt-1.5 font-medium">{packageLog?.packageName}</h2>
        </div>
        <b dir="ltr" className="text-large">
          {PriceConverter.exactly(credit)}
        </b>
        <span className="-me-2.5 -mt-2">
          <MenuButton
            label={`${t('tx_id')} ${id}`}
            actions={[{ label: t('download_invoice'), icon: <Download size={20} />, onClick: invoice }]}
          />
        </span>
      </div>
      <p lang="en" className="text-hint text-small mt-1">
        {showDayAndTime(readInstant(createdAt))}
      </p>
      <p className="text-hint text-small">
        {isRefund ? t('refund_to') : t('paid_by')}:{' '}
        <span className="text-ink">{isRefund ? t('balance_with_platform') : methodName(method)}</span>
      </p>
      <p className="text-hint text-tiny truncate" title={id}>
        {t('tx_id')} #{id}
      </p>
    </article>
  );
});
