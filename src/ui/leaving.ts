import { createContext } from 'react';

import { atStart } from '#/platform/process';

interface Leaving {
  /** Returns whether a form on an open page has unsaved changes. */
  isHeld: () => boolean;
  /**
   * Calls `go`, which opens another page from a menu or notification. If a form has unsaved changes, the user
   * is first asked whether to give them up.
   */
  toGo: (go: () => void) => void;
}

export let leaving: Leaving;
atStart(() => {
  leaving = { isHeld: () => false, toGo: (go) => go() };
});

/** True inside menus. Their links first ask the user about unsaved changes in an open form. */
export const LeadsAway = createContext(false);
