import { reaction } from 'mobx';

import { takeReturn } from '#/platform/external-page';

import type { Navigator } from './navigator';

/** State of a browser's history entry: its position, and the URLs of the pages that are open there. */
interface Entry {
  at: number;
  pages: string[];
}

const deepest = 30;
/** Extra first entry in the browser's history. It lets the app handle a back press on the first page. */
const floor: Entry = { at: -1, pages: [] };

/** Returns the state of the current history entry, or nothing if this app hasn't written it. */
function readEntry(): Entry | undefined {
  const { at, pages } = (history.state ?? {}) as Partial<Entry>;
  const isOwn =
    Number.isInteger(at) && Array.isArray(pages) && pages.every((page) => typeof page === 'string');
  return isOwn ? (history.state as Entry) : undefined;
}

export const isReload = () => readEntry() !== undefined;

/**
 * Returns the current path with a single slash at its start. "//cart" would be the URL of a host named
 * "cart".
 */
const pathHere = () => location.pathname.replace(/^\/+/, '/');

/**
 * Returns the URLs of the pages to open at the start: after a reload all pages that were open, otherwise only
 * the page of the browser's URL.
 */
export function openedWith(): string[] {
  const entry = readEntry();
  const returned = takeReturn();
  if (entry && returned) {
    entry.pages = [returned];
    history.replaceState(entry, '', returned);
  }
  return urlsInHistory();
}

/**
 * Returns the URLs of the open pages, as stored in the browser's history, or else the browser's current URL.
 */
export function urlsInHistory() {
  const pages = readEntry()?.pages;
  return pages?.length ? pages : [pathHere() + location.search];
}

/** Keeps one entry in the browser's history for each open page. */
export function followHistory(navigator: Navigator, { leave }: { leave: () => void }) {
  const read = () => readEntry() ?? floor;
  let here = read().at;
  let end = here;
  let travelling: ReturnType<typeof setTimeout> | undefined;
  // Whether the user has tapped or pressed a key since going back. Until then no entries are added, because
  // the browser's back button skips entries that were added without a tap or key press.
  let touched = false;

  const link = pathHere() + location.search;
  // Remove the URL's query from the browser's history, since a link may contain a secret.
  if (!readEntry()) history.replaceState(floor, '', pathHere());

  const travel = (steps: number) => {
    history.go(steps);
    // The browser sends no `popstate` event if it can't go that far. Stop waiting for it after 300 ms.
    travelling = setTimeout(() => {
      travelling = undefined;
      end = here;
      follow();
    }, 300);
  };

  const follow = () => {
    if (travelling) return;
    const addresses = navigator.pages.map((page) => page.address);
    if (addresses.length === 0) return;
    if (addresses.includes(undefined)) return rest();
    const pages = (addresses as string[]).map((address) => navigator.prefix + address);
    let last = Math.min(pages.length - 1, deepest);
    if (!touched) last = Math.min(last, Math.max(end, 0));
    const goal = Math.min(last, end);
    if (here !== goal) return travel(goal - here);
    const write = (at: number, how: 'pushState' | 'replaceState') => {
      const upTo = at === last ? pages : pages.slice(0, at + 1);
      history[how]({ at, pages: upTo } satisfies Entry, '', upTo.at(-1));
    };
    if (here >= 0) write(here, 'replaceState');
    while (here < last) write(++here, 'pushState');
    end = here;
  };

  // Keeps the browser's URL while a page without one is open, such as the splash page.
  const rest = () => {
    if (end < 0) {
      history.pushState({ at: 0, pages: [link] } satisfies Entry, '', link);
      here = end = 0;
    }
    if (here !== end) travel(end - here);
  };

  const arrive = () => {
    const before = here;
    const entry = read();
    here = entry.at;
    if (travelling) {
      clearTimeout(travelling);
      travelling = undefined;
    } else if (here < 0 && before < 0) {
      // Leaves the app, since the user has gone back beyond its first entry. Older entries belong to another
      // app on this domain.
      return leave();
    } else if (here > before) {
      const missing = entry.pages.slice(navigator.pages.length);
      // The browser's history may contain another role's pages, such as the provider's. Don't open them.
      if (missing.every((address) => navigator.knows(address)))
        for (const address of missing) navigator.to(address.slice(navigator.prefix.length));
    } else if (here < before) {
      touched = false;
      for (let step = here; step < before; step++) {
        const open = navigator.pages.length;
        if (!navigator.pressBack()) return leave();
        if (navigator.pages.length >= open) break;
      }
    }
    follow();
  };

  const touch = () => {
    if (touched) return;
    touched = true;
    follow();
  };
  addEventListener('popstate', arrive);
  addEventListener('pointerup', touch, true);
  addEventListener('keydown', touch, true);
  const stop = reaction(() => navigator.layers, follow);
  follow();
  return () => {
    stop();
    clearTimeout(travelling);
    removeEventListener('popstate', arrive);
    removeEventListener('pointerup', touch, true);
    removeEventListener('keydown', touch, true);
  };
}
