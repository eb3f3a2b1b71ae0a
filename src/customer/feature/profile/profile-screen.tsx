/*
 * Shows a signed-in customer's profile, or a prompt to sign in for a guest. The screen asks the
 * `UserController` from the registry to load the profile and gives its `userInfo` to `Loaded`,
 * which passes the user on to `ProfileHeader`. The header and `ColumnText` only draw what they are
 * given. The edit link follows the same `isLoggedIn` check as the profile, so a guest never sees
 * it.
 */
import { Crown, Pencil, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { signInPage } from '#/customer/feature/auth/redirect';
import { pages } from '#/customer/pages';
import { Loaded } from '#/shared/api/loaded';
import { SharedImages } from '#/shared/images/pictures';
import { useFresh } from '#/shared/news/use-fresh';
import { phoneText } from '#/shared/phone/phone-text';
import { morvaneSession } from '#/shared/session/session';
import { readInstant } from '#/shared/time/read';
import { Button } from '#/ui/button';
import { Row, Rows } from '#/ui/lists/rows';
import { navigator } from '#/ui/navigator';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { digits, t } from '#/ui/texts';

import { sinceJoinedText } from './since-joined';
import { UserController } from './user-controller';
import { fullName, type UserInfoModel } from './user-info-model';

export default observer(function ProfileScreen() {
  const users = find(UserController);
  const { isLoggedIn } = morvaneSession;
  // For a guest the callback returns `false` before it reaches `getUserInfo()`, so no profile is
  // requested without a session. The key `profile` is the one under which `updateUserProfile`
  // reports its change.
  useFresh(() => isLoggedIn && users.getUserInfo(), ['profile']);
  return (
    <Screen
      title={t('profile')}
      cards
      width={720}
      actions={
        isLoggedIn && (
          <PageLink
            to={pages.editProfile({})}
            className="link flex min-h-11 items-center gap-2 px-3 font-medium"
          >
            <Pencil size={18} aria-hidden /> {t('edit')}
          </PageLink>
        )
      }
    >
      {isLoggedIn ? (
        <Loaded load={users.userInfo}>{(user) => <ProfileHeader user={user} />}</Loaded>
      ) : (
        <EmptyView picture={<UserRound />} title={t('guest_user')} text={t('sign_in_to_continue')}>
          <Button onClick={() => navigator.to(signInPage(pages.profile({})))}>{t('sign_in')}</Button>
        </EmptyView>
      )}
    </Screen>
  );
});

const ProfileHeader = observer(function ProfileHeader({ user }: { user: UserInfoModel }) {
  // `bookingsCount` is compared with `undefined` further down because 0 is a real count: a
  // customer without bookings sees 0, and only an unknown count hides the column.
  const { profileImageFullPath, bookingsCount, createdAt, email, phone, subscribedPlan } = user;
  // If this yields no date, the column for the time since joining is left out and the rest of the
  // header stays.
  const joined = readInstant(createdAt);
  return (
    <div className="flex flex-col gap-4">
      <section className="card flex flex-col items-center p-6 text-center">
        <span className="relative">
          <Picture
            src={profileImageFullPath}
            alt=""
            placeholder={SharedImages.userPlaceHolder}
            className="size-32 rounded-full"
          />
          {subscribedPlan && (
            <span
              title={t('pro_member')}
              className="border-card absolute end-1 bottom-1 grid size-9 place-items-center rounded-full border-3 bg-[#6a2fc4] text-white"
            >
              <Crown size={17} aria-label={t('pro_member')} />
            </span>
          )}
        </span>
        <h2 className="text-over-large mt-3 font-bold wrap-anywhere">{fullName(user)}</h2>
        <dl className="mt-4 flex justify-center gap-10">
          {bookingsCount !== undefined && <ColumnText value={digits(bookingsCount)} title={t('bookings')} />}
          {joined && <ColumnText value={sinceJoinedText(joined)} title={t('since_joined')} />}
        </dl>
      </section>
      <Rows>
        <Row title={t('phone_number')} value={phoneText(phone ?? '')} />
        <Row title={t('email_address')} value={<span className="wrap-anywhere">{email}</span>} />
      </Rows>
    </div>
  );
});

/**
 * The term comes before its value in the markup, as a `dl` requires, and `flex-col-reverse` puts
 * the value on top on the screen.
 */
const ColumnText = ({ value, title }: { value: string; title: string }) => (
  <div className="flex flex-col-reverse">
    <dt className="text-hint text-small">{title}</dt>
    <dd className="text-large font-bold">{value}</dd>
  </div>
);
