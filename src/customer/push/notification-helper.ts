import { SplashController } from '#/customer/feature/splash/splash-controller';
import { preferences } from '#/platform/preferences';
import type { PushMessage } from '#/platform/push';
import { savedAddress } from '#/shared/address/saved-address';
import { NotificationBody } from '#/shared/push/notification-body';
import { morvanePush } from '#/shared/push/push-hub';
import { opening } from '#/shared/session/opening';
import { find } from '#/ui/registry';

import { CuRealtime } from './cu-realtime';
import { isChatShown, openPush, pagesFor, tellNews } from './push-routes';

/** The customer's side of push messages. */
export const NotificationHelper = {
  /** Called at each start of the customer's app. What a tapped notification asks for opens first, above the home page. */
  initialize: async (isOver: () => boolean = () => false) => {
    const opened = await morvanePush.launchMessage('customer');
    // The app was left while it started: another one hears the messages now.
    if (isOver()) return;
    if (opened) opening.ask(pagesFor(NotificationBody.fromJson(opened.data)));
    CuRealtime.register();
    morvanePush.registerMode('customer', {
      onMessage: (message) => void receive(message),
      onOpened: openPush,
      zone: () => savedAddress.read()?.zoneId,
    });
    void morvanePush.sync();
  },
};

async function receive(message: PushMessage) {
  const body = NotificationBody.fromJson(message.data);
  if (body.type === 'maintenance') {
    void find(SplashController).getConfigData();
    return;
  }
  tellNews(body);
  if (body.type === 'chatting' && isChatShown(body.channelId)) return;
  try {
    const { reactTo } = await import('./push-reactions');
    if (await reactTo(body)) return;
  } catch (error) {
    console.debug(error);
  }
  const silent = preferences.flag('corben_notification') === false;
  morvanePush.show(message, { silent }).catch((error: unknown) => console.debug(error));
}
