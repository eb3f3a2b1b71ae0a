import { isNative } from './device';
import { openExternalPage } from './external-page';
import { onResumed } from './life-cycle';
import { safeLink } from './links';

/**
 * Opens a web page above the app, and reports each URL that it goes to until it is closed. In a browser the
 * page replaces the app, and returns to one of the app's own URLs.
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
  // If the user comes back by the app's icon, Android has closed the page without a `browserClosed` event.
  const stopLooking = onResumed(end);
  const stop = () => {
    void moved.remove();
    void closed.remove();
    stopLooking();
  };
  const options = {
    ...DefaultWebViewOptions,
    closeButtonText: closeLabel,
    // Android may freeze the app behind a page in a process of its own. In the app's process both share one
    // cache, so it isn't cleared.
    android: { ...DefaultAndroidWebViewOptions, isIsolated: false },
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
  /** Label of the button that closes the page on a phone. */
  closeLabel: string;
  onAddress: (address: string) => 'close' | undefined;
  onClosed: () => void;
}
