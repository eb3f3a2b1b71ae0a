import { observable, reaction } from 'mobx';

import { CuRealtime } from '#/customer/push/cu-realtime';
import { savedAddress } from '#/shared/address/saved-address';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { Load } from '#/shared/api/load';
import { rememberedSignIn } from '#/shared/auth/remembered-sign-in';
import { clearSharedData } from '#/shared/session/device-token';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { fullName, UserInfoModel } from './user-info-model';
import { UserRepo } from './user-repo';

/** Knows who the signed-in customer is. */
export class UserController {
  readonly userInfo = new Load<UserInfoModel>();
  @observable accessor isLoading = false;
  private readonly stopFollowing = reaction(
    () => this.userInfoModel,
    (user) => {
      if (!user) return;
      CuRealtime.identify(user.id);
      fillContactPerson(user);
    },
  );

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

  setUserInfoModelData(user: UserInfoModel | undefined) {
    this.userInfo.set(user);
  }

  /** Deletes the account for good. False when the server refused; the user has been told why. */
  async removeUser() {
    this.isLoading = true;
    const answer = await this.repo.deleteUser();
    this.isLoading = false;
    if (!succeeded(answer)) {
      ApiChecker.checkApi(answer);
      return false;
    }
    clearSharedData();
    // One account may have been remembered on both sides.
    for (const side of ['customer', 'provider'] as const) void rememberedSignIn(side).forget();
    navigator.replaceAll('/');
    showMessage(t('your_account_remove_successfully'), { type: 'success' });
    return true;
  }

  dispose() {
    this.stopFollowing();
  }
}

/** The customer is who opens the door, unless somebody else was named. */
function fillContactPerson(user: UserInfoModel) {
  const address = savedAddress.read();
  if (!address || address.contactPersonNumber) return;
  const known = user.phone && user.firstName;
  savedAddress.write({
    ...address,
    contactPersonName: known ? fullName(user) : '',
    contactPersonNumber: known ? user.phone : '',
  });
}
