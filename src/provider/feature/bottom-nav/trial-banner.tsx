/*
 * Warns about the end of the provider's plan and links to the page where a plan can be chosen. The
 * days left, the kind of plan and the configured warning period decide whether the banner shows,
 * and whether it speaks of an ended plan or of remaining days.
 */
import { CalendarClock } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { PvBusinessSubscriptionController } from '#/provider/feature/subscription/pv-business-subscription-controller';
import { planEndTitle } from '#/provider/feature/subscription/trial-end-bottom-sheet';
import { pages } from '#/provider/pages';
import { navigator } from '#/ui/navigator';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Banner that says that the plan has ended, or that the free trial ends soon. */
export const TrialBanner = observer(function TrialBanner() {
  const { plan } = find(PvBusinessSubscriptionController);
  // Without a configured warning period a trial gets no banner before it is over.
  const { deadlineWarning = 0 } = configuration();
  const { daysLeft } = plan;
  const isOver = daysLeft <= 0;
  // Show no banner on the page about the plan, which says the same.
  if (pages.businessPlan.in(navigator.address)) return null;
  // With a warning period of 3, a trial with 3 days left shows the banner and one with 4 doesn't.
  // A subscription that isn't a trial shows it only once no days are left, and a plan that isn't a
  // subscription shows none.
  if (!plan.isSubscription || !(isOver || (plan.isTrial && daysLeft <= deadlineWarning))) return null;
  return (
    <PageLink
      to={pages.businessPlan({})}
      className={`desktop:flex-col desktop:items-start desktop:gap-1.5 desktop:rounded-[10px] desktop:py-3 flex min-h-12 items-center gap-2.5 px-4 py-1.5 ${isOver ? 'bg-danger/10' : 'bg-warning/16'}`}
    >
      <CalendarClock size={20} className="shrink-0" aria-hidden />
      <span className="min-w-0 flex-1 leading-snug">
        {isOver ? planEndTitle(plan) : t('trial_days_left', { days: daysLeft })}
      </span>
      <span className="link shrink-0 font-medium">{t('choose_plan')}</span>
    </PageLink>
  );
});
