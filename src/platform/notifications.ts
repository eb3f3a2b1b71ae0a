import { isNative, nativePlugin } from './device';
import { plainText } from './plain-text';
import { preferences } from './preferences';
import { atStart } from './process';

export interface LocalNotification {
  /** Title and body may contain HTML. Only their text is shown. */
  title: string;
  body: string;
  /**
   * Absolute URL of a picture. It must have been loaded before, so that it certainly exists. Only browsers
   * show it.
   */
  picture?: string | undefined;
  silent?: boolean;
  payload: string;
}

interface NotificationsPlugin {
  schedule(options: { notifications: object[] }): Promise<unknown>;
  createChannel(channel: object): Promise<void>;
  removeAllDeliveredNotifications(): Promise<void>;
  addListener(event: 'localNotificationActionPerformed', hear: (event: Tap) => void): Promise<unknown>;
}
interface Tap {
  notification: { extra?: { payload?: string } };
}

let heard: ((payload: string) => void) | undefined;
atStart(() => {
  heard = undefined;
});

const lastIdKey = 'last_notification_id';

/**
 * Returns an id that was never used, even before a restart: with a used id, a notification would replace the
 * earlier one.
 */
function nextId() {
  const id = ((preferences.number(lastIdKey) ?? 0) % 1_000_000_000) + 1;
  preferences.set(lastIdKey, id);
  return id;
}

const android = () => nativePlugin<NotificationsPlugin>('LocalNotifications');

/** Sets the callback for taps on notifications. The callback gets the tapped notification's `payload`. */
export function onNotificationTap(hear: (payload: string) => void) {
  const first = !heard;
  heard = hear;
  if (isNative && first) prepareAndroid().catch((error: unknown) => console.debug(error));
}

/**
 * Android's notification channels. Phones that already have a channel ignore changes made here. The silent
 * channel plays a silent file, since Android plays its own sound if there is no `sound`.
 */
const channels = {
  loud: { id: 'corbenite', name: 'Morvane', importance: 5, vibration: true, sound: 'notification.wav' },
  silent: {
    id: 'corbeniteWithoutsound',
    name: 'Morvane (silent)',
    importance: 5,
    vibration: true,
    sound: 'silence.wav',
  },
};

async function prepareAndroid() {
  const plugin = await android();
  await Promise.all([
    plugin.addListener('localNotificationActionPerformed', ({ notification }) =>
      heard?.(notification.extra?.payload ?? ''),
    ),
    ...Object.values(channels).map((channel) => plugin.createChannel(channel)),
  ]);
}

/** Notifications shown in a browser since the app started. */
let shown: Set<Notification>;
atStart(() => {
  shown = new Set();
});

/** Removes all notifications that the user hasn't tapped or dismissed. */
export async function clearNotifications() {
  for (const one of shown) one.close();
  shown.clear();
  if (isNative) await (await android()).removeAllDeliveredNotifications();
}

export async function showNotification({ picture, silent = false, payload, ...texts }: LocalNotification) {
  if (!isNative && !('Notification' in globalThis && Notification.permission === 'granted')) return;
  const id = nextId();
  const title = plainText(texts.title);
  const body = plainText(texts.body);
  if (isNative) {
    const channel = silent ? channels.silent : channels.loud;
    const notification = {
      id,
      title,
      body,
      largeBody: body,
      channelId: channel.id,
      sound: channel.sound,
      smallIcon: 'notification_icon',
      // By default, notifications are scheduled for an exact time. This needs a permission: Android would
      // open its "Alarms & reminders" settings and wait for the user.
      isExactNotification: false,
      extra: { payload },
    };
    await (await android()).schedule({ notifications: [notification] });
    return;
  }
  const notification = new Notification(title, {
    body,
    silent,
    tag: `morvane-${id}`,
    icon: picture ?? '/icon-192.png',
  });
  shown.add(notification);
  notification.addEventListener('click', () => {
    window.focus();
    notification.close();
    heard?.(payload);
  });
}
