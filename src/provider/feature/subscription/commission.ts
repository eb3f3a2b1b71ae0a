import { configuration } from '#/provider/api/configuration';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { amount } from '#/shared/records/record';
import { find } from '#/ui/registry';

/** How many percent of each booking the platform keeps, and whether that was agreed with this provider. */
export function commission() {
  const { commissionStatus, commissionPercentage } = find(PvUserProfileController).providerInfo ?? {};
  const isOwn = commissionStatus === 1;
  return { isOwn, rate: isOwn ? commissionPercentage : amount.read(configuration().defaultCommission) };
}
