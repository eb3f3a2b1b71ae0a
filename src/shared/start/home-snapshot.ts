import { preferences } from '#/platform/preferences';
import { storedLanguage } from '#/shared/language/stored-language';
import { savedAddressKey, userIdKey } from '#/shared/session/stored-session';
import { focusTopPage } from '#/ui/focus-top-page';

import { isDark } from './stored-look';

// The picture of a page, which shows before the app is here: of the customer's home as it was last time, or of the question
// where a newcomer wants services.

export const stillKey = 'still_of_home';

/** Whatever makes home look different. Without an account there is none. */
export function markNow() {
  const account = preferences.text(userIdKey);
  // Named after what is in it: another version has other styles.
  const version = document.querySelector<HTMLScriptElement>('script[src^="/assets/"]')?.src;
  const place = preferences.text(savedAddressKey);
  return account && [account, storedLanguage(), isDark(), place, innerWidth, version].join();
}

/** Shows home as it was last time. It takes no taps. Tells whether there was a picture. */
export function showHome() {
  const [mark, html = ''] = preferences.list(stillKey) ?? [];
  if (!mark || mark !== markNow()) return false;
  showStill(html).inert = true;
  // Nobody sees what the app draws meanwhile: the browser needn't lay it out.
  app()?.style.setProperty('content-visibility', 'hidden');
  return true;
}

export function showStill(html: string) {
  const still = document.createElement('div');
  still.id = 'still';
  // As the app will have it: a change would have the browser look at all of the still once more.
  document.documentElement.dataset.theme = isDark() ? 'dark' : 'light';
  // Until the style sheet is here, which shows it.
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
  // What isn't drawn can't take the focus.
  requestAnimationFrame(focusTopPage);
}

export const forgetStill = () => preferences.remove(stillKey);
