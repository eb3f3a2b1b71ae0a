import { Bell, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { UserController } from '#/customer/feature/profile/user-controller';
import { fullName } from '#/customer/feature/profile/user-info-model';
import { CuRealtime } from '#/customer/helper/cu-realtime';
import { pages } from '#/customer/pages';
import { RouteHelper } from '#/customer/route-helper';
import { morvaneSession } from '#/mode/session';
import { Badge } from '#/ui/badge';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/picture';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { initialsOf } from './initials';

/** Says who is signed in, and leads to the profile or to the sign-in. */
export const AccountHeader = observer(function AccountHeader() {
  const user = morvaneSession.isLoggedIn ? find(UserController).userInfoModel : undefined;
  const name = (user && fullName(user)) || '';
  const contact = morvaneSession.isLoggedIn ? user?.phone || user?.email : t('sign_in_to_continue');
  const open = () =>
    navigator.to(morvaneSession.isLoggedIn ? pages.profile({}) : RouteHelper.getSignInRoute());
  return (
    <header className="bg-[#013513] px-3 pt-(--safe-top) text-white">
      <div className="tablet:px-4 mx-auto flex min-h-18 max-w-[720px] items-center gap-1 py-2">
        <button
          type="button"
          onClick={open}
          className="flex min-h-12 min-w-0 flex-1 items-center gap-3 rounded-xl px-2 py-1 text-start outline-white"
        >
          <Portrait name={name} picture={user?.profileImageFullPath} />
          <span className="min-w-0 flex-1">
            <span className="text-large block truncate leading-normal font-bold">{name || t('guest')}</span>
            {contact && <span className="text-small block truncate text-white/85">{contact}</span>}
          </span>
        </button>
        <button
          type="button"
          aria-label={t('notifications')}
          onClick={() => navigator.to(pages.notifications({}))}
          className="grid size-11 place-items-center rounded-full outline-white"
        >
          <Badge count={find(CuRealtime).unreadNotifications}>
            <Bell size={24} strokeWidth={1.8} />
          </Badge>
        </button>
      </div>
    </header>
  );
});

function Portrait({ name, picture }: { name: string; picture: string | undefined }) {
  const initials = initialsOf(name);
  const stand = initials ? (
    <span className="text-default font-bold text-white">{initials}</span>
  ) : (
    <UserRound size={22} className="text-white" />
  );
  return picture ? (
    <Picture src={picture} alt="" className="size-11 rounded-full !bg-white/18" placeholder={stand} />
  ) : (
    <span aria-hidden className="grid size-11 shrink-0 place-items-center rounded-full bg-white/18">
      {stand}
    </span>
  );
}
