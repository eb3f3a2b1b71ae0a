import { createContext } from 'react';

import { atStart } from '#/platform/process';

interface Leaving {
  /** Returns whether a form on an open page has unsaved changes. */
  isHeld: () => boolean;
  /**
   * Runs `go`, which leads away from the open pages, as a menu or a notification for another role does. An
   * open form first asks whether its changes may be lost.
   */
  toGo: (go: () => void) => void;
}

export let leaving: Leaving;
atStart(() => {
  leaving = { isHeld: () => false, toGo: (go) => go() };
});

/** True inside menus. Their links close the open page, so a form first asks about its unsaved changes. */
export const LeadsAway = createContext(false);
