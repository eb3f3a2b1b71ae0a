import { pause } from './pause';
import { tabMemory } from './tab-memory';

// Keys of two values that are stored for this tab: `history.length` when the app opened an external page, and
// the URL with which that page has led back to the app.
const leftAt = 'morvane_left_at';
const endedAt = 'morvane_ended_at';

/** Highest value that `history.length` can have: browsers keep no more history entries. */
const mostEntries = 50;

/**
 * Opens an external page, such as a payment page, in place of the app. Calls `onBack` if the user comes back
 * and the browser has kept the app in memory. Usually the app starts anew instead.
 */
export function openExternalPage(address: string, onBack: () => void) {
  const arrive = ({ persisted }: PageTransitionEvent) => {
    if (persisted && !tabMemory.read(endedAt)) onBack();
  };
  addEventListener('pageshow', arrive, { once: true });
  // Add a history entry, which deletes all forward entries. `history.length` is then the position of this
  // entry.
  history.pushState(history.state, '');
  tabMemory.keep(leftAt, String(history.length));
  location.replace(address);
}

/** Makes the back button skip an external page that has led back to the app, such as a payment page. */
export async function returnFromElsewhere() {
  addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return;
    tabMemory.forget(leftAt);
    if (tabMemory.read(endedAt)) location.reload();
  });
  const before = Number(tabMemory.take(leftAt) ?? 0);
  // If `history.state` is set, the user has come here by the back button.
  if (!before || history.state || history.length < before || history.length >= mostEntries) return;
  tabMemory.keep(endedAt, location.href.slice(location.origin.length).replace(/^\/+/, '/'));
  history.go(before - history.length - 1);
  await pause(2000);
}

/** Returns whether the user is coming back from an external page, such as a payment page. */
export const isReturning = () => Boolean(tabMemory.read(leftAt) ?? tabMemory.read(endedAt));

/** Returns the app's URL to which an external page has redirected the user, and forgets it. */
export const takeReturn = () => tabMemory.take(endedAt);
