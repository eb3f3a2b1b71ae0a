/*
 * Shows a provider's plan on one tab and the payments for plans on the other. The status in the
 * profile picks the view of the plan: a commission or a package. The content waits for the
 * profile, and the button to change the plan appears once there is subscription info. The list of
 * payments is kept here, above the tabs, so a search in it survives a change of tab.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { PvSplashController } from '#/provider/feature/splash/pv-splash-controller';
import { Loaded } from '#/shared/api/loaded';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';

import { BusinessPlanDetailsWidget } from './business-plan-details-widget';
import { openChangePlan } from './change-business-plan-bottom-sheet';
import { CommissionInfoWidget } from './commission-info-widget';
import { PlanTransactions } from './plan-transactions';
import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';
import { SubscriptionTransactionListScreen } from './subscription-transaction-list-screen';

const tabs = ['plan_details', 'transaction'] as const;

/** The provider's plan, and all payments for plans. */
export default observer(function BusinessPlanScreen() {
  const profile = find(PvUserProfileController);
  const plans = find(PvBusinessSubscriptionController);
  // The initializer runs once, so every render gets the same list. Created directly in the render,
  // it would lose its pages and its search each time.
  const [transactions] = useState(() => new PlanTransactions());
  const [tab, setTab] = useState<(typeof tabs)[number]>('plan_details');
  const { status, totalSubscription } = profile.subscriptionInfo ?? {};
  const isCommission = status === 'commission_base';

  // None of the three requests is awaited, so a slow one doesn't hold up the others.
  useFresh(() => {
    void profile.getProviderInfo({ reload: true });
    void plans.getSubscriptionPackageList();
    void find(PvSplashController).getConfigData();
  }, ['plan']);

  // A refresh reloads only what the open tab shows. The tabs are hidden for a commission with a
  // `totalSubscription` of exactly 0; if the number is missing, they stay.
  const showsPayments = tab === 'transaction';
  return (
    <Screen
      cards
      width={720}
      title={t('business_plan')}
      onRefresh={() => (showsPayments ? transactions.refresh() : profile.getProviderInfo({ reload: true }))}
      adds={
        profile.subscriptionInfo && !showsPayments ? (
          <Button wide onClick={() => openChangePlan()}>
            {t(isCommission ? 'change_business_plan' : 'change/renew_subscription_plan')}
          </Button>
        ) : undefined
      }
    >
      <Loaded load={profile.overview}>
        {() => (
          <>
            {!(isCommission && totalSubscription === 0) && (
              <Tabs
                wide
                label={t('business_plan')}
                tabs={tabs.map((value) => ({ value, label: t(value) }))}
                value={tab}
                onChange={setTab}
                className="bg-card max-tablet:-mx-4 max-tablet:-mt-4 tablet:rounded-t-xl mb-4"
              />
            )}
            {showsPayments ? (
              <SubscriptionTransactionListScreen transactions={transactions} />
            ) : isCommission ? (
              <CommissionInfoWidget />
            ) : (
              <BusinessPlanDetailsWidget />
            )}
          </>
        )}
      </Loaded>
    </Screen>
  );
});
