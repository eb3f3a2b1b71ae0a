import { addressOf } from '#/platform/assets';
import { isNative } from '#/platform/device';
import { isReturning } from '#/platform/elsewhere';
import { pause } from '#/platform/pause';
import { preferences } from '#/platform/preferences';
import { storedLanguage } from '#/shared/language/stored-language';
import type { Role } from '#/shared/session/opening';
import { savedAddressKey, storedRole, storedToken } from '#/shared/session/stored-session';
import { showHome, showStill } from '#/shared/start/home-snapshot';
import { addressesHere } from '#/ui/history';
import { startAnew } from '#/ui/start-anew';

import { hearEarlyTap, keepEarlyTap } from './mode/early-tap';
import { isForGuests } from './mode/for-guests';

import style from './first-picture.css?inline';

// This runs in the page itself, before any file of the app is here. `tools/first-picture.ts` puts it there.

/** The files of what may open next, and beside a role's those of its linked pages, by how their addresses begin. */
declare const filesOf: Record<Role | 'signIn' | 'fonts', readonly string[]> &
  Readonly<Record<string, readonly string[]>>;

function fetchFiles(files: readonly string[]) {
  for (const href of files) {
    const as = { css: 'style', woff2: 'font' }[href.split('.').at(-1) ?? ''] ?? 'fetch';
    const kind = href.endsWith('js') ? { rel: 'modulepreload' } : { rel: 'preload', as, crossOrigin: '' };
    document.head.append(Object.assign(document.createElement('link'), { href, ...kind }));
  }
}

function showLogo(app: HTMLElement) {
  const src = '/assets/customer/images/logo_white.png';
  app.append(Object.assign(new Image(180, 34), { src, alt: 'Morvane' }));
}

function showChooser(app: HTMLElement) {
  const chooser = document.querySelector<HTMLTemplateElement>(`#chooser-${storedLanguage()}`);
  if (!chooser) return;
  // Its styles go with it when the app draws its own.
  app.append(Object.assign(document.createElement('style'), { textContent: style }), chooser.content);
  hearEarlyTap(app, 'brightness(0.9)', () => fetchFiles(filesOf.signIn));
}

/** The question where a newcomer wants services, until the app asks it by itself. */
function showPlaceQuestion() {
  const question = document.querySelector(`#place-${storedLanguage()}`);
  if (question) hearEarlyTap(showStill(question.innerHTML), 'opacity(0.6)');
}

const fetchRole = (role: Role) =>
  fetchFiles([addressOf(`assets/language/${storedLanguage()}.json`), ...filesOf[role]]);

/** All that a linked page needs comes at once, not one after the other. */
function fetchLinked(address: string) {
  const worker = /^\/(provider|serviceman)-app\b/.exec(address)?.[1] as Role | undefined;
  if (worker && !storedToken() && !isForGuests(address)) return fetchFiles(filesOf.signIn);
  fetchRole(worker ?? 'customer');
  const asksForPlace = /^\/(service|provider)\//.test(address) && !preferences.has(savedAddressKey);
  // Wide windows ask on the site's first page, and an account has an address book.
  if (asksForPlace && !storedToken() && innerWidth < 1300) showPlaceQuestion();
  const opens = asksForPlace ? '/access-location' : address;
  fetchFiles(Object.entries(filesOf).find(([start]) => opens.startsWith(start))?.[1] ?? []);
}

function begin(app: HTMLElement) {
  const address = addressesHere().at(-1) ?? '';
  // An app on a phone learns of its link only later.
  if (isNative || isReturning()) return showLogo(app);
  if (address !== '/') {
    // Whose payment ends here, only the app knows.
    if (!/^\/(\?|payment\b)/.test(address)) fetchLinked(address);
    return showLogo(app);
  }
  const role = storedRole();
  if (!role) return showChooser(app);
  fetchRole(role);
  // The fonts are here since last time, and with them the still is laid out just once.
  if (role === 'customer' && showHome()) fetchFiles(filesOf.fonts);
  else showLogo(app);
}

const tooOld = {
  bn: 'এই ব্রাউজার অনেক পুরোনো, এতে Morvane চলে না। ব্রাউজারটি আপডেট করুন, বা নতুন কোনো ব্রাউজারে খুলুন।',
  en: 'This browser is too old for Morvane. Please update it, or use a newer one.',
};

/** The app finds no place to begin, and the sentence stays. */
function refuse(app: HTMLElement) {
  const style = 'max-width: 20em; margin: 30vh auto; padding: 0 24px; font-size: 20px; line-height: 1.6';
  app.replaceWith(
    Object.assign(document.createElement('p'), { style, textContent: tooOld[storedLanguage()] }),
  );
}

/**
 * Where one of the app's files that the page itself names doesn't come, nothing else would ever bring it. Its host may have
 * added others.
 */
function isMissed({ target }: Event) {
  const own = 'script[src^="/assets/"], body > link[href^="/assets/"]';
  if (target instanceof Element && target.matches(own)) void beginAgain();
}

async function beginAgain() {
  await pause(3000);
  const picture = document.querySelector<HTMLElement>('#still') ?? app;
  if (picture) keepEarlyTap(picture);
  if (!(await startAnew())) await beginAgain();
}

addEventListener('error', isMissed, true);
const app = document.querySelector<HTMLElement>('#app');
// The youngest of what the app can't do without.
const isTooOld = !('toSorted' in Array.prototype);
if (app) (isTooOld ? refuse : begin)(app);
