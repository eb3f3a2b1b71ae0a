import { reaction } from 'mobx';

import { takeReturn } from '#/platform/elsewhere';

import type { Navigator } from './navigator';

/** What a browser's history entry says: its number, and the addresses of all pages up to it. The floor is -1. */
interface Entry {
  at: number;
  pages: string[];
}

const deepest = 30;
const floor: Entry = { at: -1, pages: [] };

/** Nothing for what another app wrote that ran at this address before. */
function readEntry(): Entry | undefined {
  const { at, pages } = (history.state ?? {}) as Partial<Entry>;
  const isOwn =
    Number.isInteger(at) && Array.isArray(pages) && pages.every((page) => typeof page === 'string');
  return isOwn ? (history.state as Entry) : undefined;
}

export const isReload = () => readEntry() !== undefined;

/** With one slash at its beginning: two would name another computer. */
const pathHere = () => location.pathname.replace(/^\/+/, '/');

/** The addresses with which the app was opened: after a reload all pages that were open, else the one of the link. */
export function openedWith(): string[] {
  const entry = readEntry();
  const returned = takeReturn();
  if (entry && returned) {
    entry.pages = [returned];
    history.replaceState(entry, '', returned);
  }
  return addressesHere();
}

/** The same, as far as the browser itself knows. */
export function addressesHere() {
  const pages = readEntry()?.pages;
  return pages?.length ? pages : [pathHere() + location.search];
}

/**
 * Keeps the browser's history after the navigator's stack. Only pages have entries. A floor below the first page
 * catches the back press for dialogs. The browser skips entries that were added without a touch, so none are.
 */
export function followHistory(navigator: Navigator, { leave }: { leave: () => void }) {
  const read = () => readEntry() ?? floor;
  let here = read().at;
  let end = here;
  let travelling: ReturnType<typeof setTimeout> | undefined;
  let touched = false;

  const link = pathHere() + location.search;
  // The entry below all others gets no query: a link's may hold a secret.
  if (!readEntry()) history.replaceState(floor, '', pathHere());

  const travel = (steps: number) => {
    history.go(steps);
    // The browser may have no such entry, and says nothing then: carry on from where we are.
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

  // A page without an address leaves the browser where it is, so that a reload asks for the same page again.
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
      // Another app that ran here has left entries below the floor.
      return leave();
    } else if (here > before) {
      const missing = entry.pages.slice(navigator.pages.length);
      // What lies ahead may be left from another role's app.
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
