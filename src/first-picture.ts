import { assetUrl } from '#/platform/assets';
import { isNative } from '#/platform/device';
import { isReturning } from '#/platform/external-page';
import { pause } from '#/platform/pause';
import { preferences } from '#/platform/preferences';
import { storedLanguage } from '#/shared/language/stored-language';
import type { Role } from '#/shared/session/opening';
import { savedAddressKey, storedRole, storedToken } from '#/shared/session/stored-session';
import { showHome, showStill } from '#/shared/start/home-snapshot';
import { urlsInHistory } from '#/ui/history';
import { reloadIfOnline } from '#/ui/reload-if-online';

import { hearEarlyTap, keepEarlyTap } from './mode/early-tap';
import { isForGuests } from './mode/for-guests';

import style from './first-picture.css?inline';

// This script is part of the HTML page and runs before any file of the app has loaded.
// `tools/first-picture.ts` adds it.

/**
 * Files to load early: for each role, for the sign-in, the fonts, and for linked pages by the beginning of
 * their URLs.
 */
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
  // The styles are put into `app` too, so that they disappear with the chooser when React draws the app.
  app.append(Object.assign(document.createElement('style'), { textContent: style }), chooser.content);
  hearEarlyTap(app, 'brightness(0.9)', () => fetchFiles(filesOf.signIn));
}

/** Shows new customers the question where they want services, until the app has loaded and asks it itself. */
function showPlaceQuestion() {
  const question = document.querySelector(`#place-${storedLanguage()}`);
  if (question) hearEarlyTap(showStill(question.innerHTML), 'opacity(0.6)');
}

const fetchRole = (role: Role) =>
  fetchFiles([assetUrl(`assets/language/${storedLanguage()}.json`), ...filesOf[role]]);

/** Loads all files that a linked page needs at once, instead of one after the other. */
function fetchLinked(address: string) {
  const worker = /^\/(provider|serviceman)-app\b/.exec(address)?.[1] as Role | undefined;
  if (worker && !storedToken() && !isForGuests(address)) return fetchFiles(filesOf.signIn);
  fetchRole(worker ?? 'customer');
  const asksForPlace = /^\/(service|provider)\//.test(address) && !preferences.has(savedAddressKey);
  // Wide windows ask for the place on the home page, and signed-in customers have saved addresses.
  if (asksForPlace && !storedToken() && innerWidth < 1300) showPlaceQuestion();
  const opens = asksForPlace ? '/access-location' : address;
  fetchFiles(Object.entries(filesOf).find(([start]) => opens.startsWith(start))?.[1] ?? []);
}

function begin(app: HTMLElement) {
  const address = urlsInHistory().at(-1) ?? '';
  // The phone app gets the URL of a link only later.
  if (isNative || isReturning()) return showLogo(app);
  if (address !== '/') {
    // On the return from a payment, only the app can find out which role has paid.
    if (!/^\/(\?|payment\b)/.test(address)) fetchLinked(address);
    return showLogo(app);
  }
  const role = storedRole();
  if (!role) return showChooser(app);
  fetchRole(role);
  // The fonts are in the browser's cache. With them, the stored home page is laid out only once.
  if (role === 'customer' && showHome()) fetchFiles(filesOf.fonts);
  else showLogo(app);
}

const tooOld = {
  bn: 'এই ব্রাউজার অনেক পুরোনো, এতে Morvane চলে না। ব্রাউজারটি আপডেট করুন, বা নতুন কোনো ব্রাউজারে খুলুন।',
  en: 'This browser is too old for Morvane. Please update it, or use a newer one.',
};

/**
 * Shows that the browser is too old. This removes the app's element, so that the app doesn't start and the
 * message stays.
 */
function refuse(app: HTMLElement) {
  const style = 'max-width: 20em; margin: 30vh auto; padding: 0 24px; font-size: 20px; line-height: 1.6';
  app.replaceWith(
    Object.assign(document.createElement('p'), { style, textContent: tooOld[storedLanguage()] }),
  );
}

/**
 * Reloads the page if a file of the app that the HTML names can't be loaded, since nothing else would load it
 * again. Files that the host may have added don't count.
 */
function reloadIfFileMissing({ target }: Event) {
  const own = 'script[src^="/assets/"], body > link[href^="/assets/"]';
  if (target instanceof Element && target.matches(own)) void beginAgain();
}

async function beginAgain() {
  await pause(3000);
  const picture = document.querySelector<HTMLElement>('#still') ?? app;
  if (picture) keepEarlyTap(picture);
  if (!(await reloadIfOnline())) await beginAgain();
}

addEventListener('error', reloadIfFileMissing, true);
const app = document.querySelector<HTMLElement>('#app');
// `toSorted` is the newest browser function that the app can't do without.
const isTooOld = !('toSorted' in Array.prototype);
if (app) (isTooOld ? refuse : begin)(app);
