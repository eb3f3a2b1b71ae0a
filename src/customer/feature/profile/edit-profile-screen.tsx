/*
 * Puts the profile form and the password form on one screen as two tabs. The same tab state and
 * the same list of parts feed both layouts: `TabPages` on a phone, or a tab bar above the two
 * views elsewhere.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Screen } from '#/ui/screen';
import { TabPages } from '#/ui/tabs/tab-pages';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { EditProfileAccountInfo } from './edit-profile-account-info';
import { EditProfileGeneralInfo } from './edit-profile-general-info';

const views = {
  general_info: <EditProfileGeneralInfo />,
  account_information: <EditProfileAccountInfo />,
};
/**
 * Sets the order of the tabs; each entry must also be a key of `views` and a text key, as `parts`
 * uses it for both.
 */
const tabs = ['general_info', 'account_information'] as const;

export default observer(function EditProfileScreen() {
  const [tab, setTab] = useState<(typeof tabs)[number]>('general_info');
  // Stays the same while the page is open. If turning the phone changed it, the form would be rebuilt and
  // lose its text.
  const [isPhone] = useState(layout.isPhone);
  const parts = tabs.map((value) => ({ value, label: t(value), view: views[value] }));
  const shared = { label: t('edit_profile'), value: tab, onChange: setTab };
  if (isPhone) {
    return (
      <Screen title={t('edit_profile')} bare>
        <TabPages
          {...shared}
          pages={parts.map((part) => ({ ...part, view: <div className="paper">{part.view}</div> }))}
        />
      </Screen>
    );
  }
  // Both views stay mounted and the inactive one is merely hidden, so switching tabs keeps what
  // was typed.
  return (
    <Screen title={t('edit_profile')} width={720}>
      <Tabs {...shared} wide tabs={parts} className="-mt-2 mb-6" />
      {parts.map(({ value, view }) => (
        <div key={value} hidden={tab !== value}>
          {view}
        </div>
      ))}
    </Screen>
  );
});
