/*
 * Gives the provider an overview of the money owed in both directions, the withdrawals and the
 * bookings. The page loads the profile once for all its parts, and `Figures` and
 * `TransactionChart` then read from the same `PvUserProfileController`. Nothing is passed down
 * between them, so each observes the controller itself.
 */
import { ArrowLeftRight } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { CollectCashCard } from '#/provider/feature/dues/collect-cash-card';
import { Figure } from '#/provider/feature/report/figure-card';
import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import { sumOf } from '#/shared/money/poisha';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { RingChart } from '#/ui/charts/ring-chart';
import { Row, Rows } from '#/ui/lists/rows';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { digits, t } from '#/ui/texts';

import { PvUserProfileController } from './pv-user-profile-controller';

/** The provider's balance with Morvane, the earnings, and the bookings by status. */
export default observer(function AccountInformation() {
  const profile = find(PvUserProfileController);
  // Asks for a reload explicitly, as the amounts may have changed since the profile was last read.
  useFresh(() => profile.getProviderInfo({ reload: true }), ['wallet', 'booking']);
  // Close the warning about the provider's debt, because this page shows the balance anyway.
  useEffect(() => profile.updateNumberOfTimeShowingDialog(), [profile]);
  // `Loaded` holds back the content until the overview is there. Its callback ignores the value,
  // because the parts below get theirs from the controller.
  return (
    <Screen
      title={t('balance_with_platform')}
      cards
      width={720}
      onRefresh={() => profile.getProviderInfo({ reload: true })}
    >
      <Loaded load={profile.overview}>
        {() => (
          <>
            <CollectCashCard />
            <Figures />
            <section className="card my-3 p-4">
              <TransactionChart />
            </section>
            <Rows>
              <Row icon={ArrowLeftRight} title={t('see_withdraw_history')} to={pages.transactions({})} />
            </Rows>
          </>
        )}
      </Loaded>
    </Screen>
  );
});

const Figures = observer(function Figures() {
  // An account or amount that is missing counts as 0, so each card has a number to show.
  const {
    accountPayable = 0,
    accountReceivable = 0,
    balancePending = 0,
    totalWithdrawn = 0,
    receivedBalance = 0,
  } = find(PvUserProfileController).providerInfo?.owner?.account ?? {};
  // The last card is the only computed one: 1200 already withdrawn and 300 received give 1500. It
  // spans both columns, below the two rows of single amounts.
  return (
    <dl className="grid grid-cols-2 gap-3">
      <TransactionCard title={t('payable_balance')} amount={accountPayable} color="#e5484d" />
      <TransactionCard title={t('receivable_balance')} amount={accountReceivable} color="#2196f3" />
      <TransactionCard title={t('pending_withdrawn')} amount={balancePending} color="#2196f3" />
      <TransactionCard title={t('already_withdrawn')} amount={totalWithdrawn} color="#4caf50" />
      <TransactionCard
        title={t('provider_balance')}
        amount={sumOf(totalWithdrawn, receivedBalance)}
        color="#ff9900"
        className="col-span-2"
      />
    </dl>
  );
});

interface TransactionCardProps {
  title: string;
  amount: number;
  color: string;
  className?: string;
}

/**
 * The name comes before the amount in the document, as a `dl` requires, while the reversed column
 * shows the amount on top. In a reversed column `justify-end` means the upper edge, so cards of
 * different heights keep their amounts in line. The colored dot is decoration and hidden from
 * screen readers.
 */
const TransactionCard = ({ title, amount, color, className = '' }: TransactionCardProps) => (
  <div className={`card flex flex-col-reverse justify-end p-4 ${className}`}>
    <dt className="text-hint text-small flex items-center gap-2">
      <span aria-hidden className="size-2 shrink-0 rounded-full" style={{ background: color }} /> {title}
    </dt>
    <dd className="@container">
      <Figure>{PriceConverter.exactly(amount)}</Figure>
    </dd>
  </div>
);

/**
 * Statuses in the chart, each with its color and rounding. A few canceled or completed bookings show as 1%,
 * not 0%.
 */
const statuses = [
  ['canceled', '#1e9bd7', Math.ceil],
  ['ongoing', '#7c4dff', Math.floor],
  ['accepted', '#433aff', Math.floor],
  ['completed', '#43a047', Math.ceil],
] as const;

const TransactionChart = observer(function TransactionChart() {
  const profile = find(PvUserProfileController);
  // Counts just the four statuses of the chart, so the shares relate to what is shown and not to
  // bookings in other states.
  const total = statuses.reduce((sum, [status]) => sum + profile.totalOf(status), 0);
  return (
    <RingChart
      title={t('what_became_of_your_bookings')}
      show={digits}
      parts={statuses.map(([status, color, round]) => {
        // Of 200 bookings, 1 canceled and 1 ongoing are 0.5% each: the first is rounded up to 1%,
        // the second down to 0%. The ring gets the exact count, and rounding affects just the
        // label. Without bookings, `total &&` yields 0 and the label is "0%"; dividing by zero
        // would give "NaN%".
        const value = profile.totalOf(status);
        return { name: t(status), value, color, label: digits(`${total && round((value / total) * 100)}%`) };
      })}
    >
      <b className="text-over-large leading-tight">{digits(total)}</b>
      <span className="text-hint text-small">{t('bookings')}</span>
    </RingChart>
  );
});
