import { isNative, nativePlugin } from './device';

export const isInFront = () => !('document' in globalThis) || document.visibilityState === 'visible';

/** Calls back each time the app comes to the front again. Returns a function to unsubscribe. */
export function onResumed(hear: () => void) {
  if (!('document' in globalThis)) return () => {};
  const report = () => {
    if (isInFront()) hear();
  };
  document.addEventListener('visibilitychange', report);
  return () => document.removeEventListener('visibilitychange', report);
}

interface AppPlugin {
  exitApp(): Promise<void>;
  addListener(event: 'backButton', hear: () => void): Promise<unknown>;
  addListener(event: 'appUrlOpen', hear: (event: { url: string }) => void): Promise<unknown>;
}

const app = () => nativePlugin<AppPlugin>('App');

/**
 * Calls back when Android's back key is pressed. In browsers, the back button triggers `popstate` instead.
 */
export function onBackKey(press: () => void) {
  if (isNative) void app().then((plugin) => plugin.addListener('backButton', press));
}

/** Calls back with the path of each link that opens the Android app, including the link that started it. */
export function onLink(open: (address: string) => void) {
  if (!isNative) return;
  void app().then((plugin) =>
    plugin.addListener('appUrlOpen', ({ url }) => {
      const { pathname, search } = new URL(url);
      open(pathname.replace(/^\/+/, '/') + search);
    }),
  );
}

export function leaveApp() {
  if (isNative) void app().then((plugin) => plugin.exitApp());
  else history.back();
}
