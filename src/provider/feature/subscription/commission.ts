import { configuration } from '#/provider/api/configuration';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { amount } from '#/shared/records/record';
import { find } from '#/ui/registry';

/** Returns Morvane's share of each booking in percent, and whether it was agreed with this provider alone. */
export function commission() {
  const { commissionStatus, commissionPercentage } = find(PvUserProfileController).providerInfo ?? {};
  const isOwn = commissionStatus === 1;
  return { isOwn, rate: isOwn ? commissionPercentage : amount.read(configuration().defaultCommission) };
}
