/*
 * Lists three cost percentages in a bottom sheet that `openPromotion` puts on the navigator. The
 * sheet loads nothing itself and relies on the overview that the profile controller holds.
 */
import { observer } from 'mobx-react-lite';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { Images } from '#/provider/images';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CostPercentageRow } from './cost-percentage-row';

const PromotionBottomSheet = observer(function PromotionBottomSheet() {
  // The empty object keeps the destructuring from throwing while the overview or its costs are
  // missing. Each share is then undefined, which `CostPercentageRow` shows as 0%, so a 0 here can
  // also mean "not loaded".
  const { discount, campaign, coupon } = find(PvUserProfileController).overview.value?.promotionalCosts ?? {};
  return (
    <div className="flex flex-col gap-4 px-5 pt-2 pb-6">
      <p className="text-hint text-center text-balance">{t('default_promotion_text')}</p>
      <dl className="flex flex-col gap-2">
        <CostPercentageRow label={t('discount_cost_percentage')} percentage={discount} />
        <CostPercentageRow label={t('campaign_cost_percentage')} percentage={campaign} />
        <CostPercentageRow label={t('coupon_cost_percentage')} percentage={coupon} />
      </dl>
    </div>
  );
});

/** Shows the provider's share of the costs for discounts, campaigns and coupons. */
export const openPromotion = () =>
  navigator.sheet(<PromotionBottomSheet />, { title: t('promotional_cost'), picture: Images.promotionIcon });
