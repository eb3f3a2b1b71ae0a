import { network } from './network';
import { preferences } from './preferences';
import type { PushMessage, PushService } from './push';

const tokenKey = 'push_channel_token';

/**
 * Push messages in browsers. They come from the local test server, since browsers can't subscribe to push
 * topics.
 */
export class BrowserPush implements PushService {
  private source: EventSource | undefined;
  private readonly hearers: ((message: PushMessage) => void)[] = [];

  async askPermission() {
    if (!('Notification' in globalThis) || Notification.permission !== 'default') return;
    // Wait for a click, since Firefox and Safari ask for a permission only while they handle one.
    addEventListener('click', () => void Notification.requestPermission(), { once: true, capture: true });
  }

  async token() {
    if (!network.hasStandIn) return undefined;
    const known = preferences.text(tokenKey);
    if (known) return known;
    const made = `browser-${Math.random().toString(36).slice(2)}${Date.now().toString(36)}`;
    preferences.set(tokenKey, made);
    return made;
  }

  async renewToken() {
    preferences.remove(tokenKey);
    this.source?.close();
    this.source = undefined;
    for (const hear of this.hearers) void this.listen(hear);
  }

  subscribe(topic: string) {
    return this.tell(topic, true);
  }

  unsubscribe(topic: string) {
    return this.tell(topic, false);
  }

  onMessage(hear: (message: PushMessage) => void) {
    this.hearers.push(hear);
    void this.listen(hear);
  }

  onOpened() {
    // Nothing to do here: in browsers, `showNotification()` itself handles taps on notifications.
  }

  async initialMessage() {
    return undefined;
  }

  private async listen(hear: (message: PushMessage) => void) {
    const token = await this.token();
    if (!token) return;
    this.source ??= new EventSource(`/push-channel?token=${encodeURIComponent(token)}`);
    this.source.addEventListener('message', (event: MessageEvent<string>) => {
      const { notification, ...message } = JSON.parse(event.data) as PushMessage & { notification?: object };
      hear({ ...notification, ...message });
    });
  }

  private async tell(topic: string, subscribed: boolean) {
    const token = await this.token();
    if (!token) return;
    const answer = await fetch('/push-channel/topics', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ token, topic, subscribed }),
      signal: AbortSignal.timeout(10_000),
    });
    if (!answer.ok) throw new Error(`The push channel answered ${answer.status}`);
  }
}
