import { action, observable } from 'mobx';

import { preferences } from '#/platform/preferences';
import { atStart } from '#/platform/process';
import { morvanePush } from '#/shared/push/push-hub';
import { opening, type Role } from '#/shared/session/opening';
import { morvaneSession } from '#/shared/session/session';

export type AppMode = 'customer' | 'provider';

const activeModeKey = 'morvane_active_mode';

export const modeFromStorage = (text: string | undefined): AppMode =>
  text === 'provider' ? 'provider' : 'customer';

/**
 * Which role app runs, or none while the user chooses. The fields below `mode` and `entered` hand intent from one
 * party to the next across the rebuild of the tree; each is taken once by the party that it is for.
 */
export class ModeController {
  @observable accessor mode: AppMode = 'customer';
  @observable accessor entered = false;

  /** For the customer gate: show its sign-in first. */
  requireCustomerLogin = false;
  /** For the customer's start: open this instead of the usual first page. */
  pendingCustomerRoute: string | undefined;
  /** For the back arrow of the customer's sign-in pages: return to the gate that opened them. */
  backToCustomerLogin: (() => void) | undefined;
  /** For the customer gate: after signing in, go on into the provider mode. */
  providerAfterLogin = false;
  /** For the provider gate: show the servicemen's sign-in. */
  servicemanLoginRequested = false;
  /** The user has entered a mode in this run, and has seen the logo. */
  enteredByUser = false;
  /** For the next bottom navigation: open on the account tab. */
  switching = false;

  /** At the start: a link opens its role, a signed-in user goes on in the mode of last time, everybody else chooses. */
  loadSavedMode() {
    const linked = opening.wanted?.role;
    const { isLoggedIn, submode } = morvaneSession;
    if (linked && morvaneSession.mayOpen(linked)) {
      this.aimAt(linked);
      this.entered = true;
    } else {
      const saved = modeFromStorage(preferences.text(activeModeKey));
      this.mode = submode === 'serviceman' ? 'provider' : saved;
      this.entered = isLoggedIn;
    }
    this.syncPush();
    // The provider mode asks by itself when it opens.
    if (isLoggedIn && this.mode === 'customer') {
      void morvaneSession.refreshRoles().then(() => morvanePush.sync());
    }
  }

  @action enterMode(mode: AppMode, { requireCustomerLoginGate = false } = {}) {
    this.requireCustomerLogin = requireCustomerLoginGate && !morvaneSession.isLoggedIn;
    this.enteredByUser = true;
    this.mode = mode;
    this.entered = true;
    preferences.set(activeModeKey, mode);
    this.syncPush();
  }

  /** Enters the mode that a link or a notification needs. */
  @action enterRole(role: Role) {
    this.aimAt(role);
    this.enterMode(this.mode);
  }

  /** From one running role app to the other. */
  switchTo(mode: AppMode) {
    this.switching = true;
    this.enterMode(mode);
  }

  backToChooser() {
    this.entered = false;
  }

  private aimAt(role: Role) {
    this.mode = role === 'customer' ? 'customer' : 'provider';
    this.servicemanLoginRequested = role === 'serviceman' && !morvaneSession.isLoggedIn;
  }

  private syncPush() {
    morvanePush.activeRole = this.mode;
    void morvanePush.sync();
  }
}

export let modeController: ModeController;
atStart(() => {
  modeController = new ModeController();
  morvanePush.enterRole = (role) => modeController.enterRole(role);
});
