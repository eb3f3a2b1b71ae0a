import { isNative } from '#/platform/device';
import { isReturning } from '#/platform/elsewhere';
import { storedLanguage } from '#/shared/language/stored-language';
import type { Role } from '#/shared/session/opening';
import { storedRole } from '#/shared/session/stored-session';
import { addressesHere } from '#/ui/history';

import { hearEarlyTap } from './mode/early-tap';

import style from './first-picture.css?inline';

// This runs in the page itself, before any file of the app is here. `tools/first-picture.ts` puts it there.

/** The files of what may open next. */
declare const filesOf: Record<Role | 'signIn', readonly string[]>;

function fetchFiles(files: readonly string[]) {
  for (const href of files) {
    const as = href.endsWith('css') ? 'style' : 'fetch';
    const kind = href.endsWith('js') ? { rel: 'modulepreload' } : { rel: 'preload', as, crossOrigin: '' };
    document.head.append(Object.assign(document.createElement('link'), { href, ...kind }));
  }
}

// A link opens something else, and an app on a phone learns of its link only later.
if (!isNative && !isReturning() && addressesHere().at(-1) === '/') {
  const role = storedRole();
  const app = document.querySelector<HTMLElement>('#app');
  const chooser = document.querySelector<HTMLTemplateElement>(`#chooser-${storedLanguage()}`);
  if (role) fetchFiles([`/assets/language/${storedLanguage()}.json`, ...filesOf[role]]);
  else if (app && chooser) {
    // It goes with the chooser when the app draws its own.
    app.append(Object.assign(document.createElement('style'), { textContent: style }), chooser.content);
    hearEarlyTap(app, () => fetchFiles(filesOf.signIn));
  }
}
