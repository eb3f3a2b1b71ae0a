import { isNative } from './device';
import { goElsewhere } from './elsewhere';
import { onResumed } from './life-cycle';
import { safeLink } from './links';

/**
 * Opens a web page above the app and reports each address it goes to, until it is closed. In a browser the page takes
 * the app's place and comes back to one of the app's own addresses.
 */
export async function openInApp(address: string, { closeLabel, onAddress, onClosed }: InAppOptions) {
  const safe = safeLink(address);
  if (!safe || !/^https?:/.test(safe)) return false;
  if (!isNative) {
    goElsewhere(safe, onClosed);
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
  // Who comes back by the app's icon finds the page closed by Android, which tells nobody.
  const stopLooking = onResumed(end);
  const stop = () => {
    void moved.remove();
    void closed.remove();
    stopLooking();
  };
  const options = {
    ...DefaultWebViewOptions,
    closeButtonText: closeLabel,
    // Behind a process of its own Android may freeze the app. In the app's, the cache is the app's too.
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
  /** What the button says that leaves the page on a phone. */
  closeLabel: string;
  onAddress: (address: string) => 'close' | undefined;
  onClosed: () => void;
}
