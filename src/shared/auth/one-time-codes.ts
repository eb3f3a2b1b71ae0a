import { hasPhoneService, sendPhoneCode } from '#/platform/phone-verification';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { plainName } from '#/shared/form/string-parser';
import type { Identity } from '#/shared/phone/phone';
import { guestId } from '#/shared/session/guest-id';
import { configuration, waitForConfiguration, side } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { CodeUse, ForgetPasswordBody } from './code-use';
import { unsentCode } from './unsent-code';

/** A code that was sent, with everything needed to check it or to send another one. */
export interface SentCode {
  readonly use: CodeUse;
  readonly identity: Identity;
  /**
   * Id that Firebase gave to the code that it sent. Empty or undefined if the server has sent the code
   * itself.
   */
  readonly session?: string | undefined;
}

/** Returns whether Firebase sends the code instead of the server. */
export const byPhoneService = (identity: Identity) =>
  identity.kind === 'phone' && Boolean(configuration().firebaseOtpVerification) && hasPhoneService();

/** Sends a code, or tells the user why that failed. `again` is the earlier code that didn't arrive. */
export async function sendCode(
  use: CodeUse,
  identity: Identity,
  { again }: { again?: SentCode | undefined } = {},
): Promise<SentCode | undefined> {
  const { here } = navigator;
  const sent = (session: string | undefined) => {
    unsentCode.forget();
    return { use, identity, session };
  };
  await waitForConfiguration();
  let session = again?.session;
  if (again ? session : byPhoneService(identity)) {
    const code = await sendPhoneCode(identity.value);
    if (here.isLeft) return undefined;
    if ('session' in code) return sent(code.session);
    if (code.failed !== 'known-by-itself') {
      tellWhy(code.failed);
      return undefined;
    }
    session = '';
  }
  const { kind: identity_type, value } = identity;
  const asked = { identity: value, identity_type };
  const sending =
    use === 'forget-password'
      ? side().client().postData('/api/v1/user/forget-password/send-otp', asked)
      : side()
          .client()
          .postData('/api/v1/user/verification/send-otp', {
            ...asked,
            // A user who signs in with a code may have no account yet, so the server must not require one.
            check_user: use === 'otp-login' ? 0 : 1,
          });
  const answer = await sending;
  if (here.isLeft) return undefined;
  if (succeeded(answer, 'default_200')) return sent(session);
  ApiChecker.checkApi(answer);
  return undefined;
}

function tellWhy(failed: 'invalid-phone-number' | 'no-answer' | { message: string }) {
  if (failed === 'invalid-phone-number')
    showMessage(t('please_submit_a_valid_phone_number'), { type: 'info' });
  else if (failed === 'no-answer') showMessage(t('connection_to_api_server_failed'));
  else showMessage(plainName(failed.message));
}

/** Checks a code. If it is right, the response may contain a token. */
export function checkCode({ use, identity, session }: SentCode, code: string) {
  const { kind: identity_type, value } = identity;
  const post = (path: string, body: object) => side().client().postData(`/api/v1/user/${path}`, body);
  if (session) {
    return post('verification/firebase-auth-verify', {
      sessionInfo: session,
      phoneNumber: value,
      code,
      user_type: side().userType,
      ...(side().role === 'customer' && { guest_id: guestId() }),
    });
  }
  if (use === 'otp-login') return post('verification/login-otp-verify', { phone: value, otp: code });
  const path = use === 'forget-password' ? 'forget-password/verify-otp' : 'verification/verify-otp';
  return post(path, { identity: value, otp: code, identity_type });
}

export const provedBy = ({ identity, session }: SentCode, otp: string): ForgetPasswordBody => ({
  identity: identity.value,
  identityType: identity.kind,
  otp,
  isFirebaseOtp: Boolean(session),
  fromUrl: false,
});

export function resetPassword(proof: ForgetPasswordBody, password: string) {
  const { identity = '', identityType = '', otp = '', isFirebaseOtp = false } = proof;
  return side()
    .client()
    .putData('/api/v1/user/forget-password/reset', {
      _method: 'put',
      identity,
      identity_type: identityType,
      otp,
      password,
      confirm_password: password,
      is_firebase_otp: isFirebaseOtp ? 1 : 0,
    });
}
