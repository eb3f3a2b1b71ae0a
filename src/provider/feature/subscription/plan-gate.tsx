/*
 * Guards a page by a feature of the provider's plan. Until the profile has arrived, the gate is
 * closed and shows the state of loading; then it shows either the page or a link to the plans.
 * Once open, it stays open until it is unmounted.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

import type { Feature } from './plan';
import { PvBusinessSubscriptionController } from './pv-business-subscription-controller';
import { planEndTitle } from './trial-end-bottom-sheet';

interface Props {
  feature: Feature;
  children: ReactNode;
}

/** Shows `children` if the provider's plan includes a feature, or else a link to the plans. */
export const PlanGate = observer(function PlanGate({ feature, children }: Props) {
  const profile = find(PvUserProfileController);
  const { plan } = find(PvBusinessSubscriptionController);
  // The profile is tested first, so that nothing is decided from a plan that isn't known yet.
  const isAllowed = profile.overview.value !== undefined && plan.allows(feature);
  // If the plan ends while the page is open, the page stays open, so that the user doesn't lose unsaved text.
  const [isIn, setIn] = useState(isAllowed);
  useEffect(() => void profile.getProviderInfo(), [profile]);
  // Only ever sets `true`. Copying `isAllowed` here would close the page when the plan ends.
  useEffect(() => {
    if (isAllowed) setIn(true);
  }, [isAllowed]);
  // `isAllowed` lets the page appear in the same render, before the effect has set `isIn`.
  if (isIn || isAllowed) return children;
  return (
    <Screen title={profile.overview.value && t('business_plan')}>
      <Loaded load={profile.overview}>
        {() => (
          <EmptyView
            picture={Images.trial}
            title={
              plan.hasEnded
                ? planEndTitle(plan)
                : t('this_feature_is_not_included_in_your_current_subscription_plan')
            }
          >
            <Button onClick={() => navigator.replace(pages.businessPlan({}))}>{t('choose_plan')}</Button>
          </EmptyView>
        )}
      </Loaded>
    </Screen>
  );
});
