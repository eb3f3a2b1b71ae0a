/*
 * Shows the page for choosing a pro plan: a title, a line about the benefits, and the chooser that
 * does the rest.
 */
import { observer } from 'mobx-react-lite';

import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { ProPlanChooser } from './pro-plan-chooser';

export default observer(function SubscriptionScreen() {
  return (
    <Screen title={t('subscription_plan')} width={480}>
      <p className="text-hint mb-4">{t('unlock_exclusive_benefits')}</p>
      <ProPlanChooser />
    </Screen>
  );
});
