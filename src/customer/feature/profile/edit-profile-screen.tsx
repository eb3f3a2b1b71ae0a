import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { FailedView, LoadingView } from '#/ui/status-views';
import { Tabs } from '#/ui/tabs';
import { t } from '#/ui/texts';

import { EditProfileAccountInfo } from './edit-profile-account-info';
import { EditProfileGeneralInfo } from './edit-profile-general-info';
import { UserController } from './user-controller';
import type { UserInfoModel } from './user-info-model';

const tabs = ['general_info', 'account_information'] as const;

/** Lets the customer change the profile and the password. Without the profile as it is nothing can be sent. */
export default observer(function EditProfileScreen() {
  const { userInfo } = find(UserController);
  const [user, setUser] = useState<UserInfoModel>();
  useEffect(() => {
    if (!userInfo.loading) void find(UserController).getUserInfo();
    // A stored profile is no beginning: saving it would undo what was changed elsewhere.
    return when(
      () => Boolean(userInfo.value) && !userInfo.loading && !userInfo.failed,
      () => setUser(userInfo.value),
    );
  }, [userInfo]);
  const hasFailed = userInfo.failed && !userInfo.loading;
  return (
    <Screen title={t('edit_profile')} width={720}>
      {user && <Forms user={user} />}
      {!user && !hasFailed && <LoadingView />}
      {!user && hasFailed && <FailedView reason={userInfo.reason} retry={() => void userInfo.retry()} />}
    </Screen>
  );
});

const Forms = observer(function Forms({ user }: { user: UserInfoModel }) {
  const [tab, setTab] = useState<(typeof tabs)[number]>('general_info');
  /** Begins anew with what was saved; a fresh profile from elsewhere leaves alone what is being typed. */
  const [saved, setSaved] = useState({ user, times: 0 });
  const begin = (fresh: UserInfoModel) => setSaved({ user: fresh, times: saved.times + 1 });
  return (
    <>
      <Tabs
        label={t('edit_profile')}
        wide
        tabs={tabs.map((value) => ({ value, label: t(value) }))}
        value={tab}
        onChange={setTab}
        className="-mt-2 mb-6"
      />
      <div hidden={tab !== 'general_info'}>
        <EditProfileGeneralInfo key={saved.times} user={saved.user} onSaved={begin} />
      </div>
      <div hidden={tab !== 'account_information'}>
        <EditProfileAccountInfo />
      </div>
    </>
  );
});
