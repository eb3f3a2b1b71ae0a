/*
 * Shows the provider's withdrawal requests as a paged list of cards. The list itself lives in
 * `PvTransactionController`; this screen asks for it to be loaded, both through `useFresh` and
 * when the user refreshes, and `MoreList` draws its entries, the placeholder or the empty view.
 * Each card works from its request alone and leaves out the parts for which there is no data.
 */
import { NotebookText } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { SharedImages } from '#/shared/images/pictures';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { useBackToHome } from '#/shared/push/way-home';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { Expandable } from '#/ui/lists/expandable';
import { MoreList } from '#/ui/lists/more-list';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { StatusChip } from '#/ui/status/status-chip';
import { t, translate } from '#/ui/texts';

import { PvTransactionController } from './pv-transaction-controller';
import type { WithdrawalRequest } from './withdrawal-request';

/** The provider's withdrawal requests, with their status. */
export default observer(function TransactionScreen({ page }: { page?: string | undefined }) {
  const transactions = find(PvTransactionController);
  useBackToHome(page);
  // "wallet" is the topic that `Withdrawal` announces once a request has arrived, and that the
  // adjustment of debts names as well. It ties this list to changes made on other pages.
  useFresh(() => transactions.getWithdrawRequestList(), ['wallet']);
  return (
    <Screen
      title={t('withdraw_list')}
      cards
      width={720}
      onRefresh={() => transactions.getWithdrawRequestList()}
    >
      <MoreList
        list={transactions.withdrawRequests}
        gap={12}
        keyOf={({ id = '' }) => id}
        row={(request) => <RequestCard request={request} />}
        placeholder={
          <Skeletons count={6}>
            <Skeleton className="h-24 rounded-xl" />
          </Skeletons>
        }
        empty={<EmptyView picture={SharedImages.emptyTransaction} title={t('no_withdraw_history')} />}
      />
    </Screen>
  );
});

const RequestCard = observer(function RequestCard({ request }: { request: WithdrawalRequest }) {
  // Records may lack fields, so a missing status becomes an empty text, which `translate` and the
  // chip can take.
  const { amount, isPaid, requestStatus = '', createdAt, requestUpdater, note, adminNote } = request;
  // A status without a translation comes back unchanged, so the card shows the server's own word
  // for it. The same text is used in the chip and in the line about who handled the request.
  const status = translate(requestStatus);
  // Names whoever last updated the request, unless that was a provider. Without an updater the
  // value is undefined, for a "provider-admin" it is false, and without both names it is an empty
  // text; in each case the line is omitted. Filtering before joining avoids a stray space when
  // only one name is known.
  const decider =
    requestUpdater &&
    requestUpdater.userType !== 'provider-admin' &&
    [requestUpdater.firstName, requestUpdater.lastName].filter(Boolean).join(' ');
  // Pairs of label and text, in display order. An empty note is skipped when the pairs are drawn,
  // and if both are empty the whole expandable section is left out. `as const` keeps each pair a
  // tuple, so the label and the text keep their own types when taken apart.
  const notes = [
    [t('provider_note'), note],
    [t('admin_note'), adminNote],
  ] as const;
  // The amount is marked as left-to-right, so that its sign and digits keep their order in a
  // right-to-left language. The payment state stands apart from the status chip, because `isPaid`
  // is a separate field: an approved request can still be unpaid.
  return (
    <article className="card p-4">
      <div className="flex items-center justify-between gap-3">
        <b dir="ltr" className="text-large">
          {PriceConverter.exactly(amount)}
        </b>
        <StatusChip status={requestStatus}>{status}</StatusChip>
      </div>
      <div className="text-hint text-small mt-1 flex items-baseline justify-between gap-3">
        <span lang="en">{showDayAndTime(readInstant(createdAt))}</span>
        <span className={isPaid ? 'text-brand' : 'text-danger'}>{t(isPaid ? 'paid' : 'unpaid')}</span>
      </div>
      {decider && <p className="text-small mt-1">{t('handled_by', { status, name: decider })}</p>}
      {(note || adminNote) && (
        <Expandable
          className="border-line mt-2 -mb-3 border-t"
          title={
            <span className="flex items-center gap-2.5">
              <NotebookText size={20} strokeWidth={1.7} aria-hidden className="text-accent" />
              {t('note')}
            </span>
          }
        >
          <dl className="flex flex-col gap-3">
            {notes.map(
              ([label, text]) =>
                text && (
                  <div key={label}>
                    <dt className="text-hint text-small">{label}</dt>
                    <dd className="wrap-anywhere whitespace-pre-line">{text}</dd>
                  </div>
                ),
            )}
          </dl>
        </Expandable>
      )}
    </article>
  );
});
