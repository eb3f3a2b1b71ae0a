import { UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { signInPage } from '#/customer/feature/auth/redirect';
import { UserController } from '#/customer/feature/profile/user-controller';
import { fullName } from '#/customer/feature/profile/user-info-model';
import { pages } from '#/customer/pages';
import { phoneText } from '#/shared/phone/phone-text';
import { morvaneSession } from '#/shared/session/session';
import { initialsOf } from '#/ui/initials';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/picture';
import { find } from '#/ui/registry';
import { TextSkeleton } from '#/ui/skeleton';
import { t } from '#/ui/texts';

import { NotificationBell } from './notification-bell';

/** Says who is signed in, and leads to the profile or to the sign-in. */
export const AccountHeader = observer(function AccountHeader() {
  const { isLoggedIn } = morvaneSession;
  const { value: user, failed } = find(UserController).userInfo;
  const name = (user && fullName(user)) || '';
  const contact = isLoggedIn ? phoneText(user?.phone ?? '') || user?.email : t('sign_in_to_continue');
  const open = () => navigator.to(isLoggedIn ? pages.profile({}) : signInPage());
  return (
    <>
      <h1 className="sr-only">{t('account')}</h1>
      <div className="-mx-2 flex min-h-18 items-center gap-1 py-2">
        <button
          type="button"
          onClick={open}
          className="flex min-h-12 min-w-0 flex-1 items-center gap-3 rounded-xl px-2 py-1 text-start outline-white"
        >
          <Portrait name={name} picture={user?.profileImageFullPath} />
          {isLoggedIn && !user && !failed ? (
            <span className="flex-1 [--field:#fff4]">
              <TextSkeleton className="text-large w-36 leading-snug" />
              <TextSkeleton className="text-small w-24" />
            </span>
          ) : (
            <span className="min-w-0 flex-1">
              <span className="text-large line-clamp-2 leading-snug font-bold">
                {name || t(isLoggedIn ? 'profile' : 'guest')}
              </span>
              {contact && <span className="text-small block truncate text-white/85">{contact}</span>}
            </span>
          )}
        </button>
        <NotificationBell />
      </div>
    </>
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
