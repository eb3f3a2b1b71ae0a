/*
 * Loads the notifications page by page into one list, shows them, and marks them as seen. `load`
 * runs through `useFresh` and also when the user refreshes the screen.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { ask } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { useFresh } from '#/shared/news/use-fresh';
import { side } from '#/shared/side/side';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { NotificationData, NotificationList } from './notification-list';

/** Page with the notifications from Morvane's office, for all roles. */
export default observer(function NotificationScreen() {
  // The function form creates the list once, so loaded items survive later renders.
  const [list] = useState(() => new PagedList<NotificationData>());
  const load = async () => {
    const { notifications } = side();
    await list.from((page) =>
      ask(side().client().getData(`${notifications.path}&offset=${page}`), pageOf(NotificationData).read),
    );
    // After a failed load nothing is marked, as the user may not have been shown the new
    // notifications.
    if (list.items && !list.failed) notifications.markSeen(list.total);
  };
  useFresh(load, ['notification']);
  return (
    <Screen title={t('notifications')} cards width={720} onRefresh={load}>
      <NotificationList list={list} />
    </Screen>
  );
});
