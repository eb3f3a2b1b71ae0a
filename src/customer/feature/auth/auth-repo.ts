import { ApiClient, neutralHeaders } from '#/customer/api/api-client';
import type { SocialAccount, SocialMedium } from '#/platform/social-sign-in';
import type { MultipartBody } from '#/shared/api/request-client';
import { type PasswordLogin, sendPasswordLogin } from '#/shared/auth/password-sign-in';
import { guestId } from '#/shared/session/guest-id';
import { find } from '#/ui/registry';

import type { SignUpBody } from './sign-up-body';

/** Answers to the extra questions that Morvane has added to the registration form. */
export interface MoreFields {
  fields: Record<string, string>;
  files: readonly MultipartBody[];
}

export interface NewCustomer {
  firstName: string;
  lastName: string;
  email: string;
  phone: string;
}

export class AuthRepo {
  private readonly apiClient = find(ApiClient);

  login(login: PasswordLogin) {
    return sendPasswordLogin(this.apiClient, 'customer', login);
  }

  registration(body: SignUpBody, { fields, files }: MoreFields) {
    return this.apiClient.postMultipartData(
      '/api/v1/customer/auth/registration',
      {
        first_name: body.firstName ?? '',
        last_name: body.lastName ?? '',
        phone: body.phone ?? '',
        email: body.email ?? '',
        password: body.password ?? '',
        confirm_password: body.confirmPassword ?? '',
        referCode: body.referralCode ?? '',
        ...fields,
      },
      files,
    );
  }

  /**
   * Signs in with a `token` from Google or Facebook. The headers contain no token of Morvane, because the
   * response brings the first one.
   */
  loginWithSocialMedia(medium: SocialMedium, { email, name, token, id }: SocialAccount) {
    const body = {
      email: email ?? null,
      userName: name ?? null,
      token,
      // For Google, the server expects the token as `unique_id`, not the account's id.
      unique_id: medium === 'google' ? token : (id ?? null),
      medium,
      phone: null,
      guest_id: guestId(),
    };
    return this.apiClient.postData('/api/v1/customer/auth/social-login', body, neutralHeaders);
  }

  existingAccountCheck(email: string, isTheirs: boolean, medium: SocialMedium) {
    const body = { email, user_response: isTheirs ? 1 : 0, medium };
    return this.apiClient.postData('/api/v1/customer/auth/existing-account-check', body);
  }

  registerWithSocialMedia(customer: NewCustomer, more: MoreFields) {
    return this.register('/api/v1/customer/auth/registration-with-social-media', customer, more);
  }

  /** Registers a new customer whose phone was verified with a code. */
  updateNewUserProfileAndLogin(customer: NewCustomer, more: MoreFields) {
    return this.register('/api/v1/user/verification/registration-with-otp', customer, more);
  }

  private register(path: string, customer: NewCustomer, { fields, files }: MoreFields) {
    const { firstName, lastName, email, phone } = customer;
    const known = { first_name: firstName, last_name: lastName, email, phone, guest_id: guestId() };
    return this.apiClient.postMultipartData(path, { ...known, ...fields }, files);
  }
}
