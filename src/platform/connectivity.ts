/** Returns whether the device has any network: Wi-Fi, mobile data, cable or VPN. */
export const isOnline = () => !('window' in globalThis) || globalThis.navigator.onLine;

/** Calls back when the device goes online or offline. Returns a function to unsubscribe. */
export function onConnectivity(hear: (online: boolean) => void) {
  if (!('window' in globalThis)) return () => {};
  let last = isOnline();
  const report = () => {
    if (isOnline() === last) return;
    last = isOnline();
    hear(last);
  };
  addEventListener('online', report);
  addEventListener('offline', report);
  return () => {
    removeEventListener('online', report);
    removeEventListener('offline', report);
  };
}
