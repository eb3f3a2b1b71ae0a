import type { FirebaseMessagingPlugin, Notification } from '@capacitor-firebase/messaging';

import { nativePlugin } from './device';
import { pause } from './pause';
import type { PushMessage, PushService } from './push';

const messaging = () => nativePlugin<FirebaseMessagingPlugin>('FirebaseMessaging');

function read({ title, body, data }: Notification): PushMessage {
  const { from, ...rest } = (data ?? {}) as Record<string, string>;
  return { title, body, from, data: rest };
}

export class AndroidPush implements PushService {
  private opened: PushMessage | undefined;
  private readonly openedHearers: ((message: PushMessage) => void)[] = [];
  private readonly ready = messaging().then((plugin) =>
    // If a tap on a notification has opened the app, the plugin stores that tap until there is a listener.
    plugin.addListener('notificationActionPerformed', ({ notification }) => {
      const message = read(notification);
      if (this.openedHearers.length === 0) this.opened = message;
      for (const hear of this.openedHearers) hear(message);
    }),
  );

  async askPermission() {
    await (await messaging()).requestPermissions();
  }

  async token() {
    return (await (await messaging()).getToken()).token;
  }

  /**
   * Replaces the token, and waits until `token()` returns the new one. The plugin reports success too early:
   * on a slow network, Firebase takes long to delete the old token.
   */
  async renewToken() {
    const old = await this.token();
    await (await messaging()).deleteToken();
    for (let tries = 120; (await this.token()) === old; tries--) {
      if (tries === 0) throw new Error('The old token stays');
      await pause(500);
    }
  }

  async subscribe(topic: string) {
    await (await messaging()).subscribeToTopic({ topic });
  }

  async unsubscribe(topic: string) {
    await (await messaging()).unsubscribeFromTopic({ topic });
  }

  onMessage(hear: (message: PushMessage) => void) {
    void messaging().then((plugin) =>
      plugin.addListener('notificationReceived', ({ notification }) => hear(read(notification))),
    );
  }

  onOpened(hear: (message: PushMessage) => void) {
    this.openedHearers.push(hear);
    // The tap that opened the app may be reported only after `initialMessage()` has returned. In this case,
    // pass it on here.
    const message = this.takeOpened();
    if (message) hear(message);
  }

  async initialMessage() {
    await this.ready;
    return this.takeOpened();
  }

  private takeOpened() {
    const message = this.opened;
    this.opened = undefined;
    return message;
  }
}
