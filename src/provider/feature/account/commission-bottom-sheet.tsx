import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { Images } from '#/provider/images';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CostPercentageRow } from './cost-percentage-row';

const CommissionBottomSheet = observer(function CommissionBottomSheet() {
  const { commissionStatus, commissionPercentage } = find(PvUserProfileController).providerInfo ?? {};
  const isOwn = commissionStatus === 1;
  return (
    <div className="flex flex-col gap-4 px-5 pt-2 pb-6 text-center">
      <p className="text-hint text-balance">
        {t(isOwn ? 'custom_commission_text' : 'default_commission_text')}
      </p>
      <dl>
        <CostPercentageRow
          label={t('commission')}
          percentage={isOwn ? commissionPercentage : configuration().defaultCommission}
        />
      </dl>
    </div>
  );
});

/** Says how much of each booking the platform keeps. */
export const openCommission = () =>
  navigator.sheet(<CommissionBottomSheet />, {
    title: t('commission_information'),
    picture: Images.commissionIcon,
  });
