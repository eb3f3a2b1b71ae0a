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

/** URLs of files to preload. A key such as "/service/" is the beginning of a page's URL. */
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
  // The styles are put into `app` too, so that they disappear with the role chooser when React draws the app.
  app.append(Object.assign(document.createElement('style'), { textContent: style }), chooser.content);
  hearEarlyTap(app, 'brightness(0.9)', () => fetchFiles(filesOf.signIn));
}

/** Shows new customers the page "Where do you want the service?", until the app has loaded and draws it itself. */
function showPlaceQuestion() {
  const question = document.querySelector(`#place-${storedLanguage()}`);
  if (question) hearEarlyTap(showStill(question.innerHTML), 'opacity(0.6)');
}

const fetchRole = (role: Role) =>
  fetchFiles([assetUrl(`assets/language/${storedLanguage()}.json`), ...filesOf[role]]);

/**
 * Starts to load all files of the page that a link opens. Without this, they would load one after the other.
 */
function fetchLinked(address: string) {
  const worker = /^\/(provider|serviceman)-app\b/.exec(address)?.[1] as Role | undefined;
  if (worker && !storedToken() && !isForGuests(address)) return fetchFiles(filesOf.signIn);
  fetchRole(worker ?? 'customer');
  const asksForPlace = /^\/(service|provider)\//.test(address) && !preferences.has(savedAddressKey);
  // Ask where the customer wants the service only if the user is a guest in a narrow window: wide windows ask
  // on the home page, and signed-in customers have saved addresses.
  if (asksForPlace && !storedToken() && innerWidth < 1300) showPlaceQuestion();
  const opens = asksForPlace ? '/access-location' : address;
  fetchFiles(Object.entries(filesOf).find(([start]) => opens.startsWith(start))?.[1] ?? []);
}

function begin(app: HTMLElement) {
  const address = urlsInHistory().at(-1) ?? '';
  // It isn't known yet which page opens, so show only the logo.
  if (isNative || isReturning()) return showLogo(app);
  if (address !== '/') {
    // After a payment, which leads back to "/?…" or "/payment…", load no files early: each role has its own
    // files, and only the app can find out which role has paid.
    if (!/^\/(\?|payment\b)/.test(address)) fetchLinked(address);
    return showLogo(app);
  }
  const role = storedRole();
  if (!role) return showChooser(app);
  fetchRole(role);
  // Preload the fonts of the stored home page, so that its layout doesn't change.
  if (role === 'customer' && showHome()) fetchFiles(filesOf.fonts);
  else showLogo(app);
}

const tooOld = {
  bn: 'এই ব্রাউজার অনেক পুরোনো, এতে Morvane চলে না। ব্রাউজারটি আপডেট করুন, বা নতুন কোনো ব্রাউজারে খুলুন।',
  en: 'This browser is too old for Morvane. Please update it, or use a newer one.',
};

/** Shows a message that the browser is too old. This removes the app's element, so that the app doesn't start. */
function refuse(app: HTMLElement) {
  const style = 'max-width: 20em; margin: 30vh auto; padding: 0 24px; font-size: 20px; line-height: 1.6';
  app.replaceWith(
    Object.assign(document.createElement('p'), { style, textContent: tooOld[storedLanguage()] }),
  );
}

/**
 * Reloads the page if one of the app's own files can't be loaded, since nothing else would retry. Ignores
 * files that the web host may have added to the page.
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
// `toSorted` is the newest browser function that the app needs.
const isTooOld = !('toSorted' in Array.prototype);
if (app) (isTooOld ? refuse : begin)(app);
