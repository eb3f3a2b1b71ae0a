import { preferences } from '#/platform/preferences';
import { storedLanguage } from '#/shared/language/stored-language';
import { savedAddressKey, userIdKey } from '#/shared/session/stored-session';
import { focusTopPage } from '#/ui/focus-top-page';

import { isDark } from './stored-look';

// What the window showed of the customer's home last time. It shows again before the app is here, and takes no taps.

export const stillKey = 'still_of_home';

/** Whatever makes home look different. Without an account there is none. */
export function markNow() {
  const account = preferences.text(userIdKey);
  // Named after what is in it: another version has other styles.
  const version = document.querySelector<HTMLScriptElement>('script[src^="/assets/"]')?.src;
  const place = preferences.text(savedAddressKey);
  return account && [account, storedLanguage(), isDark(), place, innerWidth, version].join();
}

/** Whether there was one. */
export function showStill() {
  const [mark, html = ''] = preferences.list(stillKey) ?? [];
  if (!mark || mark !== markNow()) return false;
  const still = document.createElement('div');
  still.id = 'still';
  still.inert = true;
  // As the app will have it: a change would have the browser look at all of the still once more.
  document.documentElement.dataset.theme = isDark() ? 'dark' : 'light';
  // Until the style sheet is here, which shows it.
  still.style.display = 'none';
  still.innerHTML = html;
  document.body.append(still);
  // Nobody sees what the app draws meanwhile: the browser needn't lay it out.
  app()?.style.setProperty('content-visibility', 'hidden');
  return true;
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
