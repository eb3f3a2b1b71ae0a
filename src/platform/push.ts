import { isNative } from './device';
import { atStart } from './process';

export interface PushMessage {
  data: Record<string, string>;
  /** "/topics/" and the topic's name for a message to a topic. */
  from?: string | undefined;
  title?: string | undefined;
  body?: string | undefined;
}

/** The road on which push messages come. Failures reject; the callers decide what they mean. */
export interface PushRoad {
  askPermission(): Promise<void>;
  token(): Promise<string | undefined>;
  /** Gives the device another token; nothing comes to the old one any more, nor what its topics bring. */
  renewToken(): Promise<void>;
  subscribe(topic: string): Promise<void>;
  unsubscribe(topic: string): Promise<void>;
  /** Messages that arrive while the app is open. */
  onMessage(hear: (message: PushMessage) => void): void;
  /** Notifications tapped while the app runs, or that opened it. */
  onOpened(hear: (message: PushMessage) => void): void;
  /** The notification that opened the app. */
  initialMessage(): Promise<PushMessage | undefined>;
}

const road = (): Promise<PushRoad> =>
  isNative
    ? import('./push-android').then((module) => new module.AndroidPush())
    : import('./push-browser').then((module) => new module.BrowserPush());

let taken: Promise<PushRoad> | undefined;
let substitute: PushRoad | undefined;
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

/** The notification that opened the app. A browser's never do, and nothing waits there to hear so. */
export const launchMessage = async () =>
  substitute || isNative ? (await push()).initialMessage() : undefined;

export function setPushRoad(given: PushRoad | undefined) {
  substitute = given;
}
