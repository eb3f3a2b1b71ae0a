import { preferences } from '#/platform/preferences';
import { storedLanguage } from '#/shared/language/stored-language';
import { savedAddressKey, userIdKey } from '#/shared/session/stored-session';
import { focusTopPage } from '#/ui/focus-top-page';

import { isDark } from './stored-look';

// A "still" is stored HTML that shows while the app is loading: the customer's home page as it was last time,
// or the page "Where do you want services?" for a new customer.

export const stillKey = 'still_of_home';

/** Returns a key that changes when the stored copy of the home page is out of date. */
export function markNow() {
  const account = preferences.text(userIdKey);
  // The script's URL differs in each version of the app.
  const version = document.querySelector<HTMLScriptElement>('script[src^="/assets/"]')?.src;
  const place = preferences.text(savedAddressKey);
  return account && [account, storedLanguage(), isDark(), place, innerWidth, version].join();
}

/** Shows a stored copy of the home page while the app loads. Returns false if no current copy exists. */
export function showHome() {
  const [mark, html = ''] = preferences.list(stillKey) ?? [];
  if (!mark || mark !== markNow()) return false;
  showStill(html).inert = true;
  // Skip the layout of the app as long as the stored page covers it.
  app()?.style.setProperty('content-visibility', 'hidden');
  return true;
}

export function showStill(html: string) {
  const still = document.createElement('div');
  still.id = 'still';
  // Set the app's theme before adding the stored HTML, or the browser would have to restyle all of it.
  document.documentElement.dataset.theme = isDark() ? 'dark' : 'light';
  // Hidden until the app's style sheet has loaded, which sets `display: block !important`.
  still.style.display = 'none';
  still.innerHTML = html;
  document.body.append(still);
  return still;
}

const app = () => document.querySelector<HTMLElement>('#app');

export function endStill() {
  const still = document.querySelector('#still');
  if (!still) return;
  still.remove();
  app()?.style.removeProperty('content-visibility');
  // Wait for the next frame, because the page can only take the focus after it is drawn.
  requestAnimationFrame(focusTopPage);
}

export const forgetStill = () => preferences.remove(stillKey);
