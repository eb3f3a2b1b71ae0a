import { observable } from 'mobx';

import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { Load } from '#/shared/api/load';
import { rememberedSignIn } from '#/shared/auth/remembered-sign-in';
import { ProviderData } from '#/shared/provider/provider-model';
import { morvanePush } from '#/shared/push/push-hub';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { person } from '#/shared/records/person';
import { integer, many, type Of, one, record, text } from '#/shared/records/record';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** The serviceman who is signed in, and the business that he works for. */
export const ProfileContent = record({
  id: text,
  providerId: text,
  userId: text,
  createdAt: text,
  bookingsCount: integer,
  completedBookingsCount: integer,
  user: one(record({ ...person, identificationImageFullPath: many(text) })),
  provider: one(ProviderData),
});
export type ProfileContent = Of<typeof ProfileContent>;

class SmUserRepo extends DataSyncRepo {
  getUserInfo(source: DataSourceEnum) {
    return this.fetchData('/api/v1/serviceman/info', source);
  }

  updateProfile(fields: Record<string, string>, picture: File | undefined) {
    return this.apiClient.postMultipartData(
      '/api/v1/serviceman/update/profile',
      { ...fields, _method: 'put' },
      picture ? [{ key: 'profile_image', file: picture }] : [],
    );
  }

  changePassword(password: string) {
    return this.apiClient.putData('/api/v1/serviceman/profile/change-password', {
      password,
      confirm_password: password,
    });
  }
}

interface ProfileChange {
  firstName?: string;
  lastName?: string;
  email?: string;
  /** Only a new one. */
  picture?: File | undefined;
}

/** Knows who the serviceman is. */
export class SmUserController {
  readonly profile = new Load<ProfileContent>();
  @observable accessor isLoading = false;
  private readonly repo = find(SmUserRepo);

  get user() {
    return this.profile.value?.user;
  }

  async getUserInfo() {
    const profile = await this.profile.from(
      DataSyncHelper.ask((source) => this.repo.getUserInfo(source), ProfileContent.read),
    );
    if (!profile) return undefined;
    morvaneRealtime.setIdentity({ userId: profile.user?.id ?? profile.userId, providerId: undefined });
    void morvanePush.sync();
    return profile;
  }

  /** Sends what was changed together with the rest as it is now: what was changed elsewhere must not be undone. */
  async updateProfile({ picture, ...change }: ProfileChange) {
    if (this.isLoading) return false;
    this.isLoading = true;
    const profile = await this.getUserInfo();
    this.isLoading = false;
    if (!profile) return false;
    const { firstName = '', lastName = '', email = '' } = { ...profile.user, ...change };
    const fields = { first_name: firstName.trim(), last_name: lastName.trim(), email: email.trim() };
    const isSaved = await this.save(this.repo.updateProfile(fields, picture));
    if (isSaved) await this.getUserInfo();
    return isSaved;
  }

  async changePassword(password: string) {
    const isSaved = await this.save(this.repo.changePassword(password));
    if (isSaved) void rememberedSignIn('serviceman').forgetPassword();
    return isSaved;
  }

  private async save(request: ReturnType<SmUserRepo['changePassword']>) {
    this.isLoading = true;
    const answer = await request;
    this.isLoading = false;
    if (succeeded(answer)) showMessage(t('updated_successfully'), { type: 'success' });
    else ApiChecker.checkApi(answer);
    return succeeded(answer);
  }
}
