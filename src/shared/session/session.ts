import { action, computed, observable, runInAction } from 'mobx';

import { readJson } from '#/platform/json';
import { preferences } from '#/platform/preferences';
import { atStart } from '#/platform/process';
import { type Headers, RequestClient } from '#/shared/api/request-client';
import { flag, isObject, record, text } from '#/shared/records/record';
import { forgetStill } from '#/shared/start/home-snapshot';

import type { Role } from './opening';
import {
  migratedKey,
  olderTokenKeys,
  savedAddressKey,
  storedToken,
  submodeKey,
  tokenKey,
  userIdKey,
} from './stored-session';

export type ProviderSubmode = 'owner' | 'serviceman';

const rolesPath = '/api/v1/customer/auth/roles';
const becomeProviderPath = '/api/v1/customer/auth/become-provider';

const Roles = record({ isProvider: flag, providerStatus: text, providerId: text });
const Place = record({ zoneId: text, lat: text, lon: text });

/** The sign-in that all three role apps share: its token, and what the account may do. */
export class MorvaneSession {
  @observable accessor token: string | undefined;
  @observable accessor isProvider = false;
  @observable accessor providerStatus = 'none';
  @observable accessor providerId: string | undefined;
  /** Whether `isProvider`, `providerStatus` and `providerId` are loaded for the signed-in account. */
  @observable accessor rolesLoaded = false;
  /** The account's id, known once the account's data has been loaded. */
  @observable accessor userId: string | undefined;
  /** Whether the server no longer accepts the token. */
  isRefused = false;
  /** Whether the last session ended because it expired. */
  hasRunOut = false;
  private readonly farewells = new Set<() => void>();

  load() {
    this.token = storedToken();
    this.userId = preferences.text(userIdKey);
    if (preferences.flag(migratedKey)) return;
    preferences.set(migratedKey, true);
    if (this.token) preferences.set(tokenKey, this.token);
  }

  @computed get isLoggedIn() {
    return Boolean(this.token);
  }

  get authHeader(): Headers {
    return { Authorization: `Bearer ${this.token ?? ''}` };
  }

  get canUseProviderMode() {
    return this.isProvider && (this.providerStatus === 'approved' || this.providerStatus === 'pending');
  }

  get submode(): ProviderSubmode {
    return preferences.text(submodeKey) === 'serviceman' ? 'serviceman' : 'owner';
  }

  /**
   * Whether the account may open a role's app. Servicemen may only open their own app, other accounts only
   * the other two. Guests may open all three.
   */
  mayOpen(role: Role) {
    return !this.isLoggedIn || (role === 'serviceman') === (this.submode === 'serviceman');
  }

  /** Whether another tab has signed in another account. This tab restarts as soon as the browser reports it. */
  get isReplaced() {
    const stored = storedToken();
    return Boolean(stored) && stored !== this.token;
  }

  /**
   * Stores the token of a sign-in. Returns false if the device can't store it, so that it is lost when the
   * app ends.
   */
  saveToken(token: string, submode: ProviderSubmode = 'owner') {
    if (token !== this.token) {
      this.forgetRoles();
      this.setUserId(undefined);
    }
    this.token = token;
    if (submode === 'serviceman') preferences.set(submodeKey, submode);
    else preferences.remove(submodeKey);
    return preferences.set(tokenKey, token);
  }

  /** Stores the account's id. Called each time that the account's data has been loaded. */
  setUserId(userId: string | undefined) {
    if (userId === this.userId) return;
    this.userId = userId;
    forgetStill();
    if (userId) preferences.set(userIdKey, userId);
    else preferences.remove(userIdKey);
  }

  /** Adds a callback that runs at each sign-out, before the token is deleted. */
  onSignOut(farewell: () => void) {
    this.farewells.add(farewell);
  }

  /** Signs out on this device. */
  clear() {
    for (const farewell of this.farewells) farewell();
    this.token = undefined;
    this.setUserId(undefined);
    this.forgetRoles();
    for (const key of [tokenKey, ...olderTokenKeys, submodeKey]) preferences.remove(key);
  }

  /** Loads the account's roles. Returns false if that fails. */
  async refreshRoles() {
    const { token } = this;
    if (!token) {
      this.forgetRoles();
      return false;
    }
    const answer = await this.client().getData(rolesPath);
    // If somebody else has signed in meanwhile, this response is about the previous account, so it is
    // ignored.
    if (this.token !== token) return false;
    this.isRefused = answer.statusCode === 401;
    if (answer.statusCode !== 200 || !isObject(answer.body)) {
      console.debug(`====> roles: [${answer.statusCode}] ${rolesPath}`);
      return false;
    }
    const roles = Roles.fromJson(isObject(answer.content) ? answer.content : answer.body);
    // Changes all fields in one step, so that MobX observers never see half-changed roles.
    runInAction(() => {
      this.isProvider = roles.isProvider ?? false;
      this.providerStatus = roles.providerStatus ?? 'none';
      this.providerId = roles.providerId;
      this.rolesLoaded = true;
    });
    return true;
  }

  becomeProvider(fields: Record<string, string>) {
    const form = new URLSearchParams({ ...fields, ...this.serviceAreaFields() });
    return this.client().postForm(becomeProviderPath, form);
  }

  /** Returns the customer's saved place, to use it as the first service area of a new provider. */
  private serviceAreaFields(): Record<string, string> {
    const { zoneId, lat, lon } = Place.fromJson(readJson(preferences.text(savedAddressKey)));
    return zoneId && lat && lon ? { zone_id: zoneId, latitude: lat, longitude: lon } : {};
  }

  private client() {
    const headers = () => ({ Accept: 'application/json', ...this.authHeader });
    return new RequestClient({ headers, noAnswer: () => '', errorText: () => undefined });
  }

  @action private forgetRoles() {
    this.isProvider = false;
    this.providerStatus = 'none';
    this.providerId = undefined;
    this.rolesLoaded = false;
    this.isRefused = false;
  }
}

export let morvaneSession: MorvaneSession;
atStart(() => {
  morvaneSession = new MorvaneSession();
});
