/*
 * Explains the commission in a bottom sheet that `openCommission` puts on the navigator. The rate
 * and the choice of text both come from `commission()`.
 */
import { observer } from 'mobx-react-lite';

import { commission } from '#/provider/feature/subscription/commission';
import { Images } from '#/provider/images';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { CostPercentageRow } from './cost-percentage-row';

const CommissionBottomSheet = observer(function CommissionBottomSheet() {
  // Read inside the observer, not passed in by `openCommission`. `isOwn` picks the custom text
  // over the default one; `rate` may be missing, and the row then shows 0%.
  const { isOwn, rate } = commission();
  return (
    <div className="flex flex-col gap-4 px-5 pt-2 pb-6 text-center">
      <p className="text-hint text-balance">
        {t(isOwn ? 'custom_commission_text' : 'default_commission_text')}
      </p>
      <dl>
        <CostPercentageRow label={t('commission')} percentage={rate} />
      </dl>
    </div>
  );
});

/** Shows Morvane's share of each booking. */
export const openCommission = () =>
  navigator.sheet(<CommissionBottomSheet />, {
    title: t('commission_information'),
    picture: Images.commissionIcon,
  });
