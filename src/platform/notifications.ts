import { isNative, nativePlugin } from './device';
import { plainText } from './plain-text';
import { preferences } from './preferences';
import { atStart } from './process';

export interface LocalNotification {
  /** Title and body may hold HTML; their text is shown. */
  title: string;
  body: string;
  /** Whole address of a picture that has been checked to exist. Only browsers show it. */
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

/** Counts on from start to start, since a notification with a known number replaces the one that has it. */
function nextId() {
  const id = ((preferences.number(lastIdKey) ?? 0) % 1_000_000_000) + 1;
  preferences.set(lastIdKey, id);
  return id;
}

const android = () => nativePlugin<NotificationsPlugin>('LocalNotifications');

/** Sets what a tap does; the payload is the one the notification was shown with. */
export function onNotificationTap(hear: (payload: string) => void) {
  const first = !heard;
  heard = hear;
  if (isNative && first) prepareAndroid().catch((error: unknown) => console.debug(error));
}

/** Without a sound of its own a channel plays Android's. Once a phone has a channel, nothing here can change it. */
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

/** In a browser: those that this start of the app has shown. */
let shown: Set<Notification>;
atStart(() => {
  shown = new Set();
});

/** Takes back all notifications that the user has not dealt with. */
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
      // Or Android leads to "Alarms & reminders" and waits for a permission there.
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
