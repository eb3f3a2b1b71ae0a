// What this tab remembers while a page from elsewhere has the app's place: the length of its history then, and the
// address at which the app was opened again.
const leftAt = 'morvane_left_at';
const endedAt = 'morvane_ended_at';

/** Some browsers let nobody store anything. */
function inTab<T>(act: (tab: Storage) => T) {
  try {
    return act(sessionStorage);
  } catch {
    return undefined;
  }
}

/** The value, once. */
const take = (key: string) =>
  inTab((tab) => {
    const value = tab.getItem(key);
    tab.removeItem(key);
    return value ?? undefined;
  });

/** Browsers keep so many entries, and count no further. */
const mostEntries = 50;

/** Gives the app's place in this tab to a page from elsewhere, such as a payment page. */
export function goElsewhere(address: string) {
  // One more entry cuts off those ahead: now the length tells where we are.
  history.pushState(history.state, '');
  inTab((tab) => tab.setItem(leftAt, String(history.length)));
  location.replace(address);
}

/**
 * A page from elsewhere ends by opening the app anew, above itself. Then the tab goes back to where the app was, and
 * opens the address there: no step back leads to the other page again. Waits while it does.
 */
export async function returnFromElsewhere() {
  addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return;
    take(leftAt);
    if (inTab((tab) => tab.getItem(endedAt))) location.reload();
  });
  const before = Number(take(leftAt) ?? 0);
  // With a state it is the app's own entry: the user came by a step back.
  if (!before || history.state || history.length < before || history.length >= mostEntries) return;
  inTab((tab) => tab.setItem(endedAt, location.href.slice(location.origin.length).replace(/^\/+/, '/')));
  history.go(before - history.length - 1);
  await new Promise((carryOn) => setTimeout(carryOn, 2000));
}

/** The address at which a page from elsewhere ended, once. */
export const takeReturn = () => take(endedAt);
