import { action, computed, observableRef } from 'mobx';

import { preferences } from '#/platform/preferences';
import { atStart } from '#/platform/process';
import { tabMemory } from '#/platform/tab-memory';
import type { Identity } from '#/shared/phone/phone';
import { activeMode } from '#/shared/session/active-mode';
import { opening, type Role } from '#/shared/session/opening';
import { morvaneSession } from '#/shared/session/session';
import { activeModeKey, storedMode, storedRole } from '#/shared/session/stored-session';

export type AppMode = 'customer' | 'provider';

/** What whoever enters a mode wants from its gate, and from the role app behind it. */
interface Intent {
  /** The customers' sign-in comes first; with `forProvider` it leads on into the provider mode. */
  signIn?: boolean;
  forProvider?: boolean;
  /** The servicemen's sign-in comes first. */
  asServiceman?: boolean;
  /**
   * The sign-in leads to this page of the customer's app, or of the servicemen's, and a step back from there to the sign-in
   * again.
   */
  page?: 'join' | 'forgotPassword' | { verify: Identity };
  /** From one running role app to the other: it opens where the way back is. */
  switched?: boolean;
  /** The role app that was left: a step back leads there until this one stands. */
  from?: AppMode;
}

interface Entry {
  readonly id: number;
  readonly mode: AppMode;
  readonly intent: Intent;
}

/** Newcomers who came to sell services still do after a reload, such as when they looked for their code. */
const forProviderKey = 'morvane_for_provider';

let lastId = 0;
const enter = (mode: AppMode, intent: Intent = {}): Entry => ({ id: ++lastId, mode, intent });

/** Which role app runs, or none while the user chooses. */
export class ModeController {
  /** Each one builds the tree of views anew. */
  @observableRef accessor entry: Entry | undefined;
  /** The user has entered a mode in this run, and has seen the logo. */
  enteredByUser = false;

  @computed get entered() {
    return this.entry !== undefined;
  }

  get intent(): Intent {
    return this.entry?.intent ?? {};
  }

  get mode() {
    return this.entry?.mode ?? storedMode();
  }

  /** At the start: a link opens its role, a signed-in user goes on in the mode of last time, everybody else chooses. */
  loadSavedMode() {
    const linked = opening.wanted?.role;
    const saved = storedRole();
    const { isLoggedIn } = morvaneSession;
    if (!opening.isReload) tabMemory.forget(forProviderKey);
    const forProvider = tabMemory.read(forProviderKey) !== undefined;
    if (linked === 'customer' && forProvider) this.entry = enter('customer', { forProvider });
    else if (linked && morvaneSession.mayOpen(linked)) this.entry = enter(...wayTo(linked));
    else if (saved) this.entry = enter(...wayTo(saved));
    this.syncPush();
    // The provider mode asks by itself when it opens.
    if (isLoggedIn && this.mode === 'customer') {
      void morvaneSession.refreshRoles().then(() => this.syncPush());
    }
  }

  @action enterMode(mode: AppMode, { signIn = false, ...intent }: Intent = {}) {
    this.enteredByUser = true;
    this.entry = enter(allowed(mode), { ...intent, signIn: signIn && !morvaneSession.isLoggedIn });
    preferences.set(activeModeKey, this.entry.mode);
    if (intent.forProvider) tabMemory.keep(forProviderKey, 'yes');
    else tabMemory.forget(forProviderKey);
    this.syncPush();
  }

  /** Enters the mode that a link or a notification needs. */
  enterRole(role: Role) {
    this.enterMode(...wayTo(role));
  }

  /** From one running role app to the other. */
  switchTo(mode: AppMode) {
    this.enterMode(mode, { switched: true, from: this.mode });
  }

  backToChooser() {
    this.entry = undefined;
  }

  /** A step back from the first page of a role app: to the sign-in that led there, else to the choice of roles. */
  goBack() {
    const { signIn, page, forProvider, asServiceman } = this.intent;
    if (signIn || !(page || forProvider)) this.backToChooser();
    else if (asServiceman) this.enterMode('provider', { asServiceman });
    else this.enterMode('customer', { signIn: true, forProvider });
  }

  private syncPush() {
    activeMode.name = this.mode;
    void import('#/shared/push/push-hub').then(({ morvanePush }) => morvanePush.sync()).catch(() => {});
  }
}

/** A serviceman's account opens no app but the servicemen's. */
const allowed = (mode: AppMode): AppMode => (morvaneSession.mayOpen('customer') ? mode : 'provider');

const wayTo = (role: Role): [AppMode, Intent] =>
  role === 'customer'
    ? ['customer', {}]
    : ['provider', { asServiceman: role === 'serviceman' && !morvaneSession.isLoggedIn }];

export let modeController: ModeController;
atStart(() => {
  modeController = new ModeController();
  activeMode.name = 'customer';
  activeMode.enterRole = (role) => modeController.enterRole(role);
});
