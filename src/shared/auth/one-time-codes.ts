import { hasPhoneService, sendPhoneCode } from '#/platform/phone-verification';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { capitalised } from '#/shared/form/string-parser';
import type { Identity } from '#/shared/phone/phone';
import { guestId } from '#/shared/session/guest-id';
import { configuration, configured, side } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { CodeUse, ForgetPasswordBody } from './code-use';
import { unsentCode } from './unsent-code';

/** A code that is on its way, with all that it takes to check it and to send another one in the same way. */
export interface SentCode {
  readonly use: CodeUse;
  readonly identity: Identity;
  /** Names the sending when the phone service did it; empty when that left it to the server. */
  readonly session?: string | undefined;
}

/** Whether the business leaves phone codes to the phone service. */
export const byPhoneService = (identity: Identity) =>
  identity.kind === 'phone' && Boolean(configuration().firebaseOtpVerification) && hasPhoneService();

/** Sends a code, or tells the user why not. `again` is the code that didn't arrive. */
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
  await configured();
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
            // Who signs in with a code may have no account yet.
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
  else showMessage(capitalised(failed.message.replaceAll('_', ' ')));
}

/** The answer to a right code may bring what follows from it. */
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
