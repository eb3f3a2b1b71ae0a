/*
 * Renders a banner about the pro plan from three sources: the user's plan, the cart's pro discount
 * and the configuration. The caller passes `saved`, the amount that the plan saves. Members see
 * that amount or a hint to apply their coupon, others an offer that opens ProPlanChooser in a
 * sheet.
 */
import { Crown } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { UserController } from '#/customer/feature/profile/user-controller';
import { PriceConverter } from '#/shared/money/price-converter';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { ProPlanChooser } from './pro-plan-chooser';

const openProPlans = () =>
  navigator.sheet(
    <div className="p-5">
      <ProPlanChooser />
    </div>,
    { title: t('choose_your_pro_plan'), width: 480 },
  );

/** Banner in the checkout: what the customer's pro plan saves, or an offer to subscribe. */
export const PremiumCardWidget = observer(function PremiumCardWidget({ saved }: { saved: number }) {
  // Stays false while the user's data is missing, so a member may briefly be treated as a
  // non-member.
  const isMember = Boolean(find(UserController).userInfoModel?.subscribedPlan);
  // If the plan's benefit is a coupon, `proDiscountAmount` is missing until the customer applies the coupon.
  const needsCoupon = find(CartController).cart.value?.proDiscountAmount === undefined;
  // Members see nothing only if there is neither a saving nor a coupon to apply: with `saved` 0, a
  // discount of 0 hides the banner, but a missing one shows the coupon hint.
  if (isMember ? saved <= 0 && !needsCoupon : !configuration().isProMemberFeatureEnabled) return null;
  return (
    <section className="flex min-h-14 items-center gap-3 rounded-xl bg-linear-to-r from-[#7a3fd6]/15 to-[#7a3fd6]/5 px-4 py-2">
      <Crown size={22} aria-hidden className="shrink-0 text-[#7a3fd6] in-data-[theme=dark]:text-[#b794f4]" />
      <p className="min-w-0 flex-1">
        {!isMember && t('enjoy_extra_savings_on_every')}
        {isMember && saved > 0 && t('you_save_with_pro', { amount: PriceConverter.exactly(saved) })}
        {isMember && saved <= 0 && t('apply_coupon_for_pro_subscription')}
      </p>
      {!isMember && (
        <button type="button" className="link min-h-11 shrink-0" onClick={openProPlans}>
          {t('subscribe_now')}
        </button>
      )}
    </section>
  );
});
