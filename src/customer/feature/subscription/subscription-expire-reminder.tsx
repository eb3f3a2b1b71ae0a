/*
 * Opens a sheet that reminds the customer to renew the plan. It sends no request itself: its
 * button only leads to the page of plans, where the renewal takes place.
 */
import { BellRing } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

export const openSubscriptionExpireReminder = () =>
  navigator.sheet(<SubscriptionExpireReminderWidget />, {
    title: t('renew_your_subscription'),
    icon: <BellRing size={56} strokeWidth={1.5} className="text-secondary" aria-hidden />,
    width: 500,
  });

const SubscriptionExpireReminderWidget = observer(function SubscriptionExpireReminderWidget() {
  const layer = useLayer();
  // The sheet closes first, so that the page of plans doesn't open on top of a reminder that is
  // already answered.
  const renew = () => {
    layer.close();
    navigator.to(pages.subscriptions({}));
  };
  return (
    <div className="px-5 pt-2 pb-6 text-center">
      <p>{t('subscription_expire_reminder_body')}</p>
      <p className="text-hint text-small mt-2">{t('subscription_expire_skip_hint')}</p>
      <Button wide className="mt-6" onClick={renew}>
        {t('renew_subscription')}
      </Button>
    </div>
  );
});
