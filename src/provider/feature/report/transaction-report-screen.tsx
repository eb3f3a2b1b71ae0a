/*
 * Draws the transaction report from one shared controller: balance cards on top, then the tabs,
 * then the rows of the open tab. A chosen tab goes to the controller's open method, and the
 * observers redraw when the tab or its data changes. The rows are keyed by the tab, so a switch
 * mounts a new list instead of reusing the old one. The table columns and the list entry share the
 * same helpers for movements, so a change to a helper shows in both.
 */
import { observer } from 'mobx-react-lite';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { sumOf } from '#/shared/money/poisha';
import { PriceConverter } from '#/shared/money/price-converter';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import type { Column } from '#/ui/lists/table-list';
import { find } from '#/ui/registry';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { Tabs } from '#/ui/tabs/tabs';
import { t, type TextKey, translate } from '#/ui/texts';
import { WholeLine } from '#/ui/whole-line';

import { FigureCard } from './figure-card';
import { PvTransactionReportController } from './pv-transaction-report-controller';
import type { AccountMovement } from './report-models';
import { Entry, ReportRows } from './report-rows';
import { ReportScreen } from './report-screen';

/** Report on the balances between Morvane and the provider, with each change of them. */
export default observer(function TransactionReport() {
  const report = find(PvTransactionReportController);
  const { tab, tabs } = report;
  return (
    <ReportScreen title={t('transactions_report')} kind="transaction">
      <TransactionReportStatistics />
      <Tabs
        look="pill"
        label={t('transactions_report')}
        tabs={(['all', 'debit', 'credit'] as const).map((value) => ({ value, label: t(value) }))}
        value={tab}
        onChange={(chosen) => void report.open(chosen)}
        className="my-3"
      />
      <ReportRows
        key={tab}
        list={tabs[tab].rows}
        keyOf={({ id = '' }) => id}
        columns={columns()}
        entry={(movement) => <TransactionItem movement={movement} />}
      />
    </ReportScreen>
  );
});

/**
 * The balances, which are the same in all tabs. While a tab is loading, the balances from another tab show.
 */
const TransactionReportStatistics = observer(function TransactionReportStatistics() {
  const { tab, tabs } = find(PvTransactionReportController);
  // The open tab is tried first, then the others. It occurs twice in the array, which does no harm
  // because find stops at the first match.
  const known = [tabs[tab], ...Object.values(tabs)].find((each) => each.report)?.report;
  // Without a report from any tab, a failed open tab shows nothing here. Otherwise five
  // placeholders stand where the five cards will be.
  if (!known)
    return tabs[tab].rows.failed ? null : (
      <Skeletons
        count={5}
        className="tablet:grid-cols-4 desktop:grid-cols-5 max-desktop:*:first:col-span-full grid grid-cols-2 gap-3"
      >
        <Skeleton className="h-19.5 rounded-xl" />
      </Skeletons>
    );
  // If accountInfo is missing, the empty object leaves all five amounts undefined instead of
  // throwing.
  const { receivedBalance, totalWithdrawn, balancePending, accountPayable, accountReceivable } =
    known.accountInfo ?? {};
  // Each entry holds amount, label and explanation. The first amount adds the withdrawn money to
  // the received balance: 300 received and 200 withdrawn give 500, while the third card shows the
  // 200 alone. The label is also the React key, so it must stay unique.
  const figures = [
    [sumOf(receivedBalance, totalWithdrawn), 'provider_balance', 'provider_balance_info'],
    [balancePending, 'pending_withdrawn', 'pending_balance_info'],
    [totalWithdrawn, 'already_withdrawn', 'already_withdrawn_info'],
    [accountPayable, 'payable_balance', 'account_payable_info'],
    [accountReceivable, 'receivable_balance', 'account_receivable_info'],
  ] as const;
  // Below desktop width the first card takes a whole row, so the other four fill two rows of two,
  // or one row of four on a tablet.
  return (
    <ul className="tablet:grid-cols-4 desktop:grid-cols-5 grid grid-cols-2 gap-3">
      {figures.map(([amount, label, about], index) => (
        <FigureCard
          key={label}
          figure={PriceConverter.exactly(amount)}
          label={t(label)}
          about={t(about)}
          className={index === 0 ? 'max-desktop:col-span-full' : ''}
        />
      ))}
    </ul>
  );
});

/** Returns the name of the receiver. For the provider, it is the name of the business. */
function receiverOf({ toUser }: AccountMovement) {
  // Purpose shows the receiver line only for a non-empty name, so a profile that isn't loaded yet
  // just leaves the line out.
  if (toUser?.userType === 'provider-admin')
    return find(PvUserProfileController).providerInfo?.companyName ?? '';
  // Drops a missing part before joining, so a receiver with only a first name gets no stray space.
  return [toUser?.firstName, toUser?.lastName].filter(Boolean).join(' ');
}

/**
 * Text keys by the account names found in a movement. A name that isn't listed gets the general
 * label 'balance' in balanceOf.
 */
const accounts: Record<string, TextKey> = {
  received_balance: 'cash_received',
  account_receivable: 'receivable_balance',
  account_payable: 'payable_balance',
  balance_pending: 'pending_withdrawn',
  total_withdrawn: 'already_withdrawn',
};

/**
 * Returns the name and new balance of the sending account, or of the receiving account if there is no sender.
 */
function balanceOf({ fromUserAccount, toUserAccount = '', balance }: AccountMovement) {
  // The sender wins if both accounts are given: from 'account_payable' to 'received_balance' is
  // labelled 'payable_balance'.
  return {
    name: t(accounts[fromUserAccount ?? toUserAccount] ?? 'balance'),
    sum: PriceConverter.exactly(balance),
  };
}

const movedAt = ({ createdAt }: AccountMovement) => (
  <span lang="en">{showDayAndTime(readInstant(createdAt))}</span>
);
const nameOf = ({ trxType = '' }: AccountMovement) => translate(trxType);
/**
 * Zero counts as no amount, so a movement with debit 50 and credit 0 shows 50 and a dash.
 */
const figure = (amount: number | undefined) => (amount ? PriceConverter.exactly(amount) : '–');

/**
 * A function and not a constant, so that the titles are translated at each render and not once
 * when the module loads.
 */
const columns = (): Column<AccountMovement>[] => [
  { title: t('time'), cell: movedAt, share: 1.7 },
  { title: t('money_moved_for'), cell: (row) => <Purpose movement={row} />, share: 1.9 },
  { title: t('debit'), cell: ({ debit }) => figure(debit), isFigure: true },
  { title: t('credit'), cell: ({ credit }) => figure(credit), isFigure: true },
  {
    title: t('balance'),
    // The sum belongs to the account named below it, so the sums of neighbouring rows may be
    // balances of different accounts.
    cell(row) {
      const { name, sum } = balanceOf(row);
      return (
        <>
          <b>
            <WholeLine>{sum}</WholeLine>
          </b>
          <span className="text-hint text-small block">{name}</span>
        </>
      );
    },
    isFigure: true,
  },
];

/**
 * The receiver's name may come from the profile controller. As an observer, this component tracks
 * that read itself.
 */
const Purpose = observer(function Purpose({ movement }: { movement: AccountMovement }) {
  const receiver = receiverOf(movement);
  return (
    <>
      {nameOf(movement)}
      {receiver && (
        <span className="text-hint text-small block">
          {t('transaction_to')}: {receiver}
        </span>
      )}
    </>
  );
});

/**
 * A debit of 0 or undefined leads to the credit branch: debit 50 reads "− 50", and credit 80
 * without a debit reads "+ 80" in the brand colour.
 */
const TransactionItem = observer(function TransactionItem({ movement }: { movement: AccountMovement }) {
  const { debit, credit } = movement;
  const { name, sum } = balanceOf(movement);
  return (
    <Entry
      title={<Purpose movement={movement} />}
      sum={
        debit ? (
          `− ${PriceConverter.exactly(debit)}`
        ) : (
          <span className="text-brand">+ {PriceConverter.exactly(credit)}</span>
        )
      }
      note={movedAt(movement)}
      sumNote={`${name} ${sum}`}
    />
  );
});
