import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs';
import { t } from '#/ui/texts';

import { EditProfileAccountInfo } from './edit-profile-account-info';
import { EditProfileGeneralInfo } from './edit-profile-general-info';

const tabs = ['general_info', 'account_information'] as const;

/** Lets the customer change the profile and the password. */
export default observer(function EditProfileScreen() {
  const [tab, setTab] = useState<(typeof tabs)[number]>('general_info');
  return (
    <Screen title={t('edit_profile')} width={720}>
      <Tabs
        label={t('edit_profile')}
        wide
        tabs={tabs.map((value) => ({ value, label: t(value) }))}
        value={tab}
        onChange={setTab}
        className="-mt-2 mb-6"
      />
      <div hidden={tab !== 'general_info'}>
        <EditProfileGeneralInfo />
      </div>
      <div hidden={tab !== 'account_information'}>
        <EditProfileAccountInfo />
      </div>
    </Screen>
  );
});
