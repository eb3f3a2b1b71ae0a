import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { find } from '#/ui/registry';

/** Providers pay as their business, not as the person who owns it. */
export async function payer() {
  const profile = find(PvUserProfileController);
  await profile.getProviderInfo();
  return profile.providerInfo?.id;
}
