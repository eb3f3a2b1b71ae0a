import { UserController } from '#/customer/feature/profile/user-controller';
import { guestId } from '#/shared/session/guest-id';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';

/** The id of whoever pays. A signed-in customer never pays as a guest, whose cart is another one. */
export async function payer() {
  if (!morvaneSession.isLoggedIn) return guestId();
  const users = find(UserController);
  return (users.userInfoModel ?? (await users.refresh()))?.id;
}
