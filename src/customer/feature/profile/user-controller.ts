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
import { whetherOwn } from '#/shared/auth/password-sign-in';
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

/** One account may be remembered on both. */
const ownSides = ['customer', 'provider'] as const;

/** The customer as the saved place knows him: another device may have changed the number since. */
const OwnContact = record({ firstName: text, lastName: text, phone: text });

/** The profile as the server has it now, for who says themselves why it can't be had. */
export const askForUser = () =>
  ask(find(UserRepo).getUserInfo('client') as Promise<Answer>, UserInfoModel.read);

/** Knows who the signed-in customer is. */
export class UserController {
  readonly userInfo = new Load<UserInfoModel>();
  private readonly stopFollowing = reaction(
    () => this.userInfoModel,
    (user) => {
      // Another tab may have signed out meanwhile; this one is about to reload.
      if (!user || morvaneSession.token !== storedToken()) return;
      CuRealtime.identify(user.id);
      leftHome.comeBack(user.id);
      const address = savedAddress.read();
      // A stored profile may be older than the place.
      const isFresh = !this.userInfo.loading;
      const before = isFresh ? OwnContact.fromJson(readJson(preferences.text(ownContactKey))) : undefined;
      if (address) savedAddress.write(withContact(address, user, before));
      if (isFresh) preferences.set(ownContactKey, JSON.stringify(OwnContact.toJson(user)));
    },
  );

  // The whole app shows the balance and the plan that stand in the profile.
  private readonly stopHearing = follow(['wallet', 'plan'], () => this.userInfo.value && this.getUserInfo());

  private readonly repo = find(UserRepo);

  get userInfoModel() {
    return this.userInfo.value;
  }

  /** Loads the customer anew, the stored answer first. What is known stays until then. */
  getUserInfo() {
    return this.userInfo.from(
      DataSyncHelper.ask((source) => this.repo.getUserInfo(source), UserInfoModel.read),
    );
  }

  /** The profile as the server has it now; nothing when it doesn't tell. */
  async refresh() {
    await this.getUserInfo();
    // Somebody else may have asked meanwhile, and gets the newer answer.
    await when(() => !this.userInfo.loading);
    return this.userInfo.failed ? undefined : this.userInfoModel;
  }

  setUserInfoModelData(user: UserInfoModel | undefined) {
    this.userInfo.set(user);
  }

  /** Takes in what is known by itself. A question under way still brings the rest. */
  correct(known: Partial<UserInfoModel>) {
    if (this.userInfo.value) this.userInfo.value = { ...this.userInfo.value, ...known };
  }

  /**
   * Saves the profile, and tells how it went; what the server refuses about single fields goes to `refuse`. What isn't sent
   * is cleared there: names, contacts and the answers to the business's questions always go together.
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
        ? () => whetherOwn(known, password)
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
        // Only these have a field that says why.
        return refusals.email ?? refusals.phone;
      },
    });
    return whenDone(saved, async () => {
      for (const side of ownSides) {
        void rememberedSignIn(side).follow(oldPhone, phone);
        void rememberedSignIn(side).follow(oldEmail, email);
      }
      // The new name shows even if the fresh profile doesn't come.
      this.correct(known);
      await this.getUserInfo();
    });
  }

  /** Deletes the account for good, and tells how it went. */
  removeUser() {
    const removed = change(this.repo.deleteUser(), {
      // Without the account nobody knows its token.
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

/** The customer is who opens the door, unless somebody else was named. `before` is the profile as it was then. */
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
