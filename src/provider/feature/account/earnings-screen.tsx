/*
 * Shows what the provider has earned and owes as a cash card and a list of links, all fed by the
 * shared profile controller. Until the overview has loaded or failed, two skeletons stand in for
 * the content. The commission and promotion rows open bottom sheets, while the others lead to
 * pages.
 */
import { ArrowLeftRight, ChartColumn, Percent, Scale, TicketPercent } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { CollectCashCard } from '#/provider/feature/dues/collect-cash-card';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { ifPlanIncludes } from '#/provider/feature/subscription/planned';
import { pages } from '#/provider/pages';
import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { Row, Rows } from '#/ui/lists/rows';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { openCommission } from './commission-bottom-sheet';
import { openPromotion } from './promotion-bottom-sheet';

/** The provider's balance with Morvane, and links to withdrawals and reports. */
export default observer(function EarningsScreen() {
  const profile = find(PvUserProfileController);
  // Uses the same forced reload as `onRefresh`, tied to wallet and booking news, since both can
  // change the amounts here.
  useFresh(() => profile.getProviderInfo({ reload: true }), ['wallet', 'booking']);
  const { overview } = profile;
  // Falls back to 0 when the provider, owner or account is missing. The withdrawal row then gets
  // `false` as its note, so no pending amount is shown; with 250 pending, the note holds the
  // converted price.
  const { balancePending: pending = 0 } = profile.providerInfo?.owner?.account ?? {};
  // Providers with any other subscription status, or none loaded yet, don't get the commission
  // row.
  const isCommissionBased = profile.subscriptionInfo?.status === 'commission_base';
  // A failed overview also ends the skeletons, so the links stay reachable without the figures.
  return (
    <Screen
      title={t('earnings')}
      cards
      width={720}
      onRefresh={() => profile.getProviderInfo({ reload: true })}
    >
      {overview.value || overview.failed ? (
        <>
          <CollectCashCard />
          <Rows>
            <Row icon={Scale} title={t('balance_with_platform')} to={pages.accountInformation({})} />
            <Row
              icon={ArrowLeftRight}
              title={t('withdraw_list')}
              note={pending > 0 && `${t('pending_withdrawn')}: ${PriceConverter.exactly(pending)}`}
              to={pages.transactions({})}
            />
            <Row
              icon={ChartColumn}
              title={t('reports')}
              to={pages.reports({ page: 'menu' })}
              onClick={ifPlanIncludes('reports_&_analytics')}
            />
            {isCommissionBased && <Row icon={Percent} title={t('commission')} onClick={openCommission} />}
            <Row icon={TicketPercent} title={t('promotional_cost')} onClick={openPromotion} />
          </Rows>
        </>
      ) : (
        <div aria-busy className="flex flex-col gap-3">
          <Skeleton className="h-50 rounded-xl" />
          <Skeleton className="h-65 rounded-xl" />
        </div>
      )}
    </Screen>
  );
});
