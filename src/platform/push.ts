import { isNative } from './device';
import { atStart } from './process';

export interface PushMessage {
  data: Record<string, string>;
  /** Push topic that the message was sent to, if any, such as "/topics/provider-serviceman". */
  from?: string | undefined;
  title?: string | undefined;
  body?: string | undefined;
}

/** Connection to a push service. Its methods reject if they fail. */
export interface PushService {
  askPermission(): Promise<void>;
  token(): Promise<string | undefined>;
  /** Replaces the device's token. Messages to the old token and its push topics no longer arrive. */
  renewToken(): Promise<void>;
  subscribe(topic: string): Promise<void>;
  unsubscribe(topic: string): Promise<void>;
  /** Calls back for messages that arrive while the app is open. */
  onMessage(hear: (message: PushMessage) => void): void;
  /** Calls back for tapped notifications, including the one that opened the app. */
  onOpened(hear: (message: PushMessage) => void): void;
  /** Returns the notification that opened the app. */
  initialMessage(): Promise<PushMessage | undefined>;
}

const road = (): Promise<PushService> =>
  isNative
    ? import('./push-android').then((module) => new module.AndroidPush())
    : import('./push-browser').then((module) => new module.BrowserPush());

let taken: Promise<PushService> | undefined;
let substitute: PushService | undefined;
atStart(() => {
  taken = undefined;
});

export async function push() {
  if (substitute) return substitute;
  taken ??= road();
  try {
    return await taken;
  } catch (error) {
    taken = undefined;
    throw error;
  }
}

/**
 * Returns the notification that opened the app. Browsers never have one, so they don't load the code for push
 * messages.
 */
export const launchMessage = async () =>
  substitute || isNative ? (await push()).initialMessage() : undefined;

export function setPushRoad(given: PushService | undefined) {
  substitute = given;
}
