/*
 * Shows a banner whose text depends on whether the user has a plan, and offers the way to the
 * subscriptions page only to those without one.
 */
import { Crown } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { UserController } from '#/customer/feature/profile/user-controller';
import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Banner for the pro plan, with a button to subscribe. */
export const ProviderPremiumTagWidget = observer(function ProviderPremiumTagWidget() {
  // Missing user info counts the same as having no plan, so the banner then shows the subscribe
  // button too.
  const plan = find(UserController).userInfoModel?.subscribedPlan;
  return (
    <section className="bg-secondary/15 mt-3 flex items-center gap-3 rounded-xl px-4 py-2.5">
      <Crown size={20} aria-hidden className="text-warning shrink-0" />
      <p className="min-w-0 flex-1">
        {t(plan ? 'book_now_to_enjoy_exclusive_offer' : 'enjoy_extra_saving_on_every')} ·{' '}
        <b className="whitespace-nowrap">{t('pro_plan')}</b>
      </p>
      {!plan && (
        <Button small look="outlined" onClick={() => navigator.to(pages.subscriptions({}))}>
          {t('subscribe_now')}
        </Button>
      )}
    </section>
  );
});
