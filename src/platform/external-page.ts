import { pause } from './pause';
import { tabMemory } from './tab-memory';

// Keys of what this tab stores while an external page is open in it: the length of the tab's history at that
// time, and the URL at which the external page has opened the app again.
const leftAt = 'morvane_left_at';
const endedAt = 'morvane_ended_at';

/** Browsers keep no more than 50 history entries, and `history.length` stops there. */
const mostEntries = 50;

/**
 * Opens an external page, such as a payment page, in place of the app. Calls `onBack` if the user comes back
 * and the browser has kept the app as it was. Mostly the app starts anew instead.
 */
export function openExternalPage(address: string, onBack: () => void) {
  const arrive = ({ persisted }: PageTransitionEvent) => {
    if (persisted && !tabMemory.read(endedAt)) onBack();
  };
  addEventListener('pageshow', arrive, { once: true });
  // A new history entry removes those ahead of it, so `history.length` is now the app's position.
  history.pushState(history.state, '');
  tabMemory.keep(leftAt, String(history.length));
  location.replace(address);
}

/**
 * Handles the end of an external page, which opens the app in a new history entry. Goes back to the app's
 * earlier entry and opens the new URL there, so that the back button never leads to the external page.
 */
export async function returnFromElsewhere() {
  addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return;
    tabMemory.forget(leftAt);
    if (tabMemory.read(endedAt)) location.reload();
  });
  const before = Number(tabMemory.take(leftAt) ?? 0);
  // Only the app's own history entries have a state: the user has come back by the back button.
  if (!before || history.state || history.length < before || history.length >= mostEntries) return;
  tabMemory.keep(endedAt, location.href.slice(location.origin.length).replace(/^\/+/, '/'));
  history.go(before - history.length - 1);
  await pause(2000);
}

/** Returns whether the tab comes back from an external page. The app may then reload once more. */
export const isReturning = () => Boolean(tabMemory.read(leftAt) ?? tabMemory.read(endedAt));

/** Returns the URL at which an external page has opened the app, and forgets it. */
export const takeReturn = () => tabMemory.take(endedAt);
