/*
 * Reads and changes the signed-in serviceman's profile. `getUserInfo` and `begin` both fill the
 * shared `profile`, which the screens and the later saves read. A form should come from `begin`,
 * because `updateProfile` takes the unchanged name and the old picture from that stored profile.
 * Both changes carry their own test of whether the server has applied them.
 */
import { ask, ReadFailure } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { tryOwnPassword } from '#/shared/auth/password-sign-in';
import { Fields } from '#/shared/form/fields';
import { ProviderData } from '#/shared/provider/provider-model';
import { morvanePush } from '#/shared/push/push-hub';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { person } from '#/shared/records/person';
import { integer, many, type Of, one, record, text } from '#/shared/records/record';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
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

  /**
   * Same address as `getUserInfo`, but straight through the API client without a data source to
   * choose. Editing and the check after a save use this one.
   */
  askForUserInfo() {
    return this.apiClient.getData('/api/v1/serviceman/info');
  }

  /**
   * Files need a multipart body, so this is a POST whose `_method` field names it a put. Without a
   * picture the file list is empty.
   */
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

/** Form for what servicemen can change in their profile. Only the provider can change their name. */
export class ProfileForm extends Fields<{ email: string; picture: File | undefined }> {}

export class SmUserController {
  readonly profile = new Load<ProfileContent>();
  private readonly repo = find(SmUserRepo);

  get user() {
    return this.profile.value?.user;
  }

  /**
   * Gives undefined when no profile was read, and then leaves the realtime identity and push
   * messages as they are.
   */
  async getUserInfo() {
    const profile = await this.profile.from(
      DataSyncHelper.ask((source) => this.repo.getUserInfo(source), ProfileContent.read),
    );
    if (!profile) return undefined;
    // The profile's own `userId` stands in when the nested user is missing.
    morvaneRealtime.setIdentity({ userId: profile.user?.id ?? profile.userId, providerId: undefined });
    void morvanePush.sync();
    return profile;
  }

  /**
   * A failed read is returned, not thrown, and leaves the stored profile untouched. In the new
   * form, an undefined picture means that none has been picked.
   */
  async begin() {
    const profile = await ask(this.repo.askForUserInfo(), ProfileContent.read);
    if (profile instanceof ReadFailure) return profile;
    this.profile.set(profile);
    return new ProfileForm({ email: profile.user?.email ?? '', picture: undefined });
  }

  /** Saves the e-mail address and the picture. The name is sent too, but stays the same. */
  updateProfile({ values: { email, picture } }: ProfileForm) {
    // The old picture is noted before the request, because a later read may replace the stored
    // profile.
    const { firstName = '', lastName = '', profileImage: oldPicture } = this.user ?? {};
    const fields = { first_name: firstName, last_name: lastName, email: email.trim() };
    return change(this.repo.updateProfile(fields, picture), {
      about: { profile: {} },
      // Compares with the trimmed address, since that is what was sent. A picked picture counts as
      // saved once the stored picture differs from the old one; without one, the address alone
      // decides.
      isDone: () =>
        whether(
          ask(this.repo.askForUserInfo(), ProfileContent.read),
          ({ user }) => user?.email === fields.email && (!picture || user.profileImage !== oldPicture),
        ),
      doneText: t('updated_successfully'),
    });
  }

  /**
   * A password can't be read back from the profile, so the proof of success is that the new one
   * works.
   */
  changePassword(password: string) {
    return change(this.repo.changePassword(password), {
      isDone: () => tryOwnPassword(this.user ?? {}, password),
      doneText: t('updated_successfully'),
    });
  }
}
