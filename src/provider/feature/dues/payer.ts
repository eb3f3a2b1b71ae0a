import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { find } from '#/ui/registry';

/** Returns the id of the business: providers pay as a business, not as a person. */
export async function payer() {
  const profile = find(PvUserProfileController);
  await profile.getProviderInfo();
  return profile.providerInfo?.id;
}
