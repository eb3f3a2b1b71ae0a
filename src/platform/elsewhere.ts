import { pause } from './pause';
import { tabMemory } from './tab-memory';

// What this tab remembers while a page from elsewhere has the app's place: the length of its history then, and the
// address at which the app was opened again.
const leftAt = 'morvane_left_at';
const endedAt = 'morvane_ended_at';

/** Browsers keep so many entries, and count no further. */
const mostEntries = 50;

/**
 * Gives the app's place in this tab to a page from elsewhere, such as a payment page. Calls `onBack` when a step back from
 * there finds the app as it was; mostly it begins anew.
 */
export function goElsewhere(address: string, onBack: () => void) {
  const arrive = ({ persisted }: PageTransitionEvent) => {
    if (persisted && !tabMemory.read(endedAt)) onBack();
  };
  addEventListener('pageshow', arrive, { once: true });
  // One more entry cuts off those ahead: now the length tells where we are.
  history.pushState(history.state, '');
  tabMemory.keep(leftAt, String(history.length));
  location.replace(address);
}

/**
 * A page from elsewhere ends by opening the app anew, above itself. Then the tab goes back to where the app was, and
 * opens the address there: no step back leads to the other page again. Waits while it does.
 */
export async function returnFromElsewhere() {
  addEventListener('pageshow', ({ persisted }) => {
    if (!persisted) return;
    tabMemory.forget(leftAt);
    if (tabMemory.read(endedAt)) location.reload();
  });
  const before = Number(tabMemory.take(leftAt) ?? 0);
  // With a state it is the app's own entry: the user came by a step back.
  if (!before || history.state || history.length < before || history.length >= mostEntries) return;
  tabMemory.keep(endedAt, location.href.slice(location.origin.length).replace(/^\/+/, '/'));
  history.go(before - history.length - 1);
  await pause(2000);
}

/** Whether the app opens where a page from elsewhere has ended, and may open once more. */
export const isReturning = () => Boolean(tabMemory.read(leftAt) ?? tabMemory.read(endedAt));

/** The address at which a page from elsewhere ended, once. */
export const takeReturn = () => tabMemory.take(endedAt);
