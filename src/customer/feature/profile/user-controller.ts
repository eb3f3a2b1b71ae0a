import { reaction, when } from 'mobx';

import { CuRealtime } from '#/customer/push/cu-realtime';
import { readJson } from '#/platform/json';
import { preferences } from '#/platform/preferences';
import type { AddressModel } from '#/shared/address/address-model';
import { leftHome } from '#/shared/address/left-home';
import { savedAddress } from '#/shared/address/saved-address';
import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { change, whenDone, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { tryOwnPassword } from '#/shared/auth/password-sign-in';
import { rememberedSignIn } from '#/shared/auth/remembered-sign-in';
import { refusalsIn } from '#/shared/form/refusals';
import { follow } from '#/shared/news/follow';
import { record, text } from '#/shared/records/record';
import { ownContactKey } from '#/shared/session/account';
import { clearSharedData } from '#/shared/session/device-token';
import { morvaneSession } from '#/shared/session/session';
import { storedToken } from '#/shared/session/stored-session';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import type { ProfileChange } from './profile-form';
import { fullName, UserInfoModel } from './user-info-model';
import { UserRepo } from './user-repo';

/**
 * Roles that share one account. Each may have stored the account's phone number or e-mail address for the
 * next sign-in.
 */
const ownSides = ['customer', 'provider'] as const;

/** Name and phone number from the previously loaded profile. */
const OwnContact = record({ firstName: text, lastName: text, phone: text });

/** Loads the profile from the server. If that fails, the caller has to show why. */
export const askForUser = () =>
  ask(find(UserRepo).getUserInfo('client') as Promise<Answer>, UserInfoModel.read);

export class UserController {
  readonly userInfo = new Load<UserInfoModel>();
  private readonly stopFollowing = reaction(
    () => this.userInfoModel,
    (user) => {
      // If another tab has signed out meanwhile, do nothing, because this tab is about to reload.
      if (!user || morvaneSession.token !== storedToken()) return;
      CuRealtime.identify(user.id);
      leftHome.comeBack(user.id);
      const address = savedAddress.read();
      // While the profile is still loading, `user` may be an outdated copy.
      const isFresh = !this.userInfo.loading;
      const before = isFresh ? OwnContact.fromJson(readJson(preferences.text(ownContactKey))) : undefined;
      if (address) savedAddress.write(withContact(address, user, before));
      if (isFresh) preferences.set(ownContactKey, JSON.stringify(OwnContact.toJson(user)));
    },
  );

  // The profile contains the wallet's balance and the plan, so it is reloaded when they change.
  private readonly stopHearing = follow(['wallet', 'plan'], () => this.userInfo.value && this.getUserInfo());

  private readonly repo = find(UserRepo);

  get userInfoModel() {
    return this.userInfo.value;
  }

  /** Loads the profile: first the stored response, then the server's. */
  getUserInfo() {
    return this.userInfo.from(
      DataSyncHelper.ask((source) => this.repo.getUserInfo(source), UserInfoModel.read),
    );
  }

  /** Returns the newest profile from the server; undefined if the request fails. */
  async refresh() {
    await this.getUserInfo();
    // Another caller may have started a newer request meanwhile, so wait for its response too.
    await when(() => !this.userInfo.loading);
    return this.userInfo.failed ? undefined : this.userInfoModel;
  }

  setUserInfoModelData(user: UserInfoModel | undefined) {
    this.userInfo.set(user);
  }

  /** Updates single fields of the profile. Unlike `userInfo.set()`, it doesn't cancel a running request. */
  correct(known: Partial<UserInfoModel>) {
    if (this.userInfo.value) this.userInfo.value = { ...this.userInfo.value, ...known };
  }

  /**
   * Saves the profile and shows the result. Needs all names, contacts and answers, because the server clears
   * those that are missing. `refuse` gets the server's errors about single fields.
   */
  updateUserProfile(wanted: ProfileChange, refuse?: (refusals: ReturnType<typeof refusalsIn>) => void) {
    const { firstName, lastName, email, phone, password = '', picture, answers } = wanted;
    const known = { firstName, lastName, email, phone };
    const { profileImage: oldPicture, phone: oldPhone, email: oldEmail } = this.userInfoModel ?? {};
    const request = this.repo.updateProfile(
      {
        first_name: firstName,
        last_name: lastName,
        email,
        phone,
        password,
        confirm_password: password,
        ...answers.sent.fields,
      },
      [...answers.sent.files, ...(picture ? [{ key: 'profile_image', file: picture }] : [])],
    );
    const saved = change(request, {
      about: { profile: {} },
      isDone: password
        ? () => tryOwnPassword(known, password)
        : () =>
            whether(
              this.refresh(),
              (now) =>
                Object.entries(known).every(
                  ([name, value]) => (now[name as keyof typeof known] ?? '') === value,
                ) &&
                (!picture || now.profileImage !== oldPicture) &&
                answers.areAnsweredIn(now),
            ),
      doneText: t('updated_successfully'),
      refused: (answer) => {
        const refusals = refusalsIn(answer);
        refuse?.(refusals);
        // The form shows these two errors at their fields. If one is returned, `change` shows no message.
        return refusals.email ?? refusals.phone;
      },
    });
    return whenDone(saved, async () => {
      for (const side of ownSides) {
        void rememberedSignIn(side).follow(oldPhone, phone);
        void rememberedSignIn(side).follow(oldEmail, email);
      }
      // Show the saved profile even if reloading it fails.
      this.correct(known);
      await this.getUserInfo();
    });
  }

  /** Deletes the account for good, and shows the result. */
  removeUser() {
    const removed = change(this.repo.deleteUser(), {
      // If the server no longer accepts the account's token, the deletion has succeeded.
      isDone: async () => {
        const { statusCode, isOutage } = await (this.repo.getUserInfo('client') as Promise<Answer>);
        return isOutage ? undefined : statusCode === 401;
      },
      doneText: t('your_account_remove_successfully'),
    });
    return whenDone(removed, () => {
      clearSharedData();
      for (const side of ownSides) void rememberedSignIn(side).forget();
      navigator.replaceAll('/');
    });
  }

  dispose() {
    this.stopFollowing();
    this.stopHearing();
  }
}

/** Returns the address with the customer's old contact details (`before`) replaced by the new ones. */
export function withContact(address: AddressModel, user: UserInfoModel, before: UserInfoModel = {}) {
  const { contactPersonName: name, contactPersonNumber: number } = address;
  if (number && number !== before.phone) return address;
  const isRenamed = number && name !== fullName(before);
  const known = user.phone && user.firstName;
  return {
    ...address,
    contactPersonName: known ? (isRenamed ? name : fullName(user)) : '',
    contactPersonNumber: known ? user.phone : '',
  };
}
