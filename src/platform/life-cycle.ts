import { isNative, nativePlugin } from './device';

/** Whether somebody may be looking at it. */
export const isInFront = () => !('document' in globalThis) || document.visibilityState === 'visible';

/** Calls back each time the app comes to the front again. */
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

/** Android's back key; a browser reports its back button through its history. */
export function onBackKey(press: () => void) {
  if (isNative) void app().then((plugin) => plugin.addListener('backButton', press));
}

/** Links that open the Android app, the one that started it included. */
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
