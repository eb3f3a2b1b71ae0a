import { UserController } from '#/customer/feature/profile/user-controller';
import { guestId } from '#/shared/session/guest-id';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';

/**
 * Returns the id of the customer, or of the guest if nobody is signed in. Returns undefined if the customer's
 * profile can't be loaded.
 */
export async function payer() {
  if (!morvaneSession.isLoggedIn) return guestId();
  const users = find(UserController);
  return (users.userInfoModel ?? (await users.refresh()))?.id;
}
