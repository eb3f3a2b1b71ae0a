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

/** Options for entering the customer or provider mode. They say what to show first. */
interface Intent {
  /** Whether to show the customers' sign-in page before the app. */
  signIn?: boolean;
  /** Whether the provider mode opens after the sign-in. */
  forProvider?: boolean;
  /** Whether to show the servicemen's sign-in first. */
  asServiceman?: boolean;
  /**
   * Page of the role's app that the user has opened from the sign-in. Going back from this page leads to the
   * sign-in.
   */
  page?: 'join' | 'forgotPassword' | { verify: Identity };
  /**
   * Whether the user comes from another role's app. The new app then opens its menu, from which the user can
   * switch back.
   */
  switched?: boolean;
  /** Mode to which the back button returns while the new mode is still loading. */
  from?: AppMode;
}

interface Entry {
  readonly id: number;
  readonly mode: AppMode;
  readonly intent: Intent;
}

/**
 * Storage key: whether a new user wants to become a provider. It is stored because the page may reload while
 * the user looks for a one-time code.
 */
const forProviderKey = 'morvane_for_provider';

let lastId = 0;
const enter = (mode: AppMode, intent: Intent = {}): Entry => ({ id: ++lastId, mode, intent });

/** Holds the mode that the user has entered: customer or provider. Before that, the role chooser is shown. */
export class ModeController {
  /** The entered mode, customer or provider. Each new entry makes React create all components anew. */
  @observableRef accessor entry: Entry | undefined;
  /** Whether the user has chosen the customer or provider mode since the app's start. */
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

  /**
   * Enters a mode when the app starts: the mode of a link, or the last one of a signed-in user. Without
   * either, the role chooser is shown.
   */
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
    // The provider mode loads the account's roles itself.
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

  /** Enters the customer or provider mode, to open a link or a notification in the app of this role. */
  enterRole(role: Role) {
    this.enterMode(...wayTo(role));
  }

  switchTo(mode: AppMode) {
    this.enterMode(mode, { switched: true, from: this.mode });
  }

  backToChooser() {
    this.entry = undefined;
  }

  /** Goes back from the first page of a role's app: to the sign-in that led there, or else to the role chooser. */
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

/** Returns the provider mode for servicemen, since they can't open the customer's app. */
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
