import { isNative } from './device';
import { openExternalPage } from './external-page';
import { onResumed } from './life-cycle';
import { safeLink } from './links';

/**
 * On a phone, shows a web page above the app and calls `onAddress` with each URL that the page goes to. In a
 * browser, the page replaces the app, and later redirects to one of the app's URLs.
 */
export async function openInApp(address: string, { closeLabel, onAddress, onClosed }: InAppOptions) {
  const safe = safeLink(address);
  if (!safe || !/^https?:/.test(safe)) return false;
  if (!isNative) {
    openExternalPage(safe, onClosed);
    return true;
  }
  const { InAppBrowser, DefaultWebViewOptions, DefaultAndroidWebViewOptions } =
    await import('@capacitor/inappbrowser');
  const moved = await InAppBrowser.addListener('browserPageNavigationCompleted', ({ url = '' }) => {
    if (onAddress(url) === 'close') void InAppBrowser.close();
  });
  let isOpen = true;
  const end = () => {
    if (!isOpen) return;
    isOpen = false;
    stop();
    onClosed();
  };
  const closed = await InAppBrowser.addListener('browserClosed', end);
  // Android sends no `browserClosed` event if the user reopens the app by its icon.
  const stopLooking = onResumed(end);
  const stop = () => {
    void moved.remove();
    void closed.remove();
    stopLooking();
  };
  const options = {
    ...DefaultWebViewOptions,
    closeButtonText: closeLabel,
    // If the web page ran in its own process, Android might freeze the app.
    android: { ...DefaultAndroidWebViewOptions, isIsolated: false },
    // The web page shares the app's cache.
    clearCache: false,
  };
  try {
    await InAppBrowser.openInWebView({ url: safe, options });
  } catch {
    stop();
    return false;
  }
  return true;
}

interface InAppOptions {
  /** Label of the in-app browser's close button. */
  closeLabel: string;
  onAddress: (address: string) => 'close' | undefined;
  onClosed: () => void;
}
