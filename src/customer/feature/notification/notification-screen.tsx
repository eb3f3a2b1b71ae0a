/*
 * Loads the customer's notifications page by page and marks them as read by resetting the unread
 * count. The same `load` runs on opening, on pulling to refresh and whenever news of a
 * notification arrives.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { ApiClient } from '#/customer/api/api-client';
import { CuRealtime } from '#/customer/push/cu-realtime';
import { ask } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { NotificationData, NotificationList } from '#/shared/notification/notification-list';
import { news } from '#/shared/realtime/news';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

/** What the business has told its customers. */
export default observer(function NotificationScreen() {
  // Created once per opening of the screen, so each reload fills the same list that
  // `NotificationList` is showing.
  const [list] = useState(() => new PagedList<NotificationData>());
  const load = () => {
    // Reset before the request, so the bell clears at once and even if loading fails.
    find(CuRealtime).unreadNotifications = 0;
    return list.from((page) =>
      ask(
        find(ApiClient).getData(`/api/v1/customer/notification?limit=10&offset=${page}`),
        pageOf(NotificationData).read,
      ),
    );
  };
  // Returns the function that ends the subscription, which React calls when the screen closes.
  useEffect(() => {
    void load();
    return news.on('notification', () => void load());
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  return (
    <Screen title={t('notifications')} cards width={720} onRefresh={load}>
      <NotificationList list={list} />
    </Screen>
  );
});
