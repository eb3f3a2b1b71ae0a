import { createContext } from 'react';

import { atStart } from '#/platform/process';

interface Leaving {
  /** Whether a form on an open page has changes that would be lost. */
  isHeld: () => boolean;
  /** What leads away, such as a menu or a notification for another role's app, goes this way: forms may ask first. */
  toGo: (go: () => void) => void;
}

export let leaving: Leaving;
atStart(() => {
  leaving = { isHeld: () => false, toGo: (go) => go() };
});

/** Stands around menus: who goes on by them doesn't come back to the page. */
export const LeadsAway = createContext(false);
