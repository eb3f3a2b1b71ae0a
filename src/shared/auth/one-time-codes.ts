import { sendPhoneCode } from '#/platform/phone-verification';
import { type Answer, succeeded } from '#/shared/api/answer';
import type { RequestClient } from '#/shared/api/request-client';
import type { baseConfiguration } from '#/shared/configuration/base-configuration';
import type { Identity } from '#/shared/phone/phone';
import type { Of, record } from '#/shared/records/record';
import { t } from '#/ui/texts';

import type { CodeUse, ForgetPasswordBody } from './code-use';

type Configuration = Of<ReturnType<typeof record<typeof baseConfiguration>>>;

/** What tells one side's codes and passwords from another's. */
export interface CodeSide {
  client: () => RequestClient;
  /** What the check of the phone service's codes calls the side's users. */
  userType: 'customer' | 'provider-admin' | 'provider-serviceman';
  configuration: () => Configuration;
  /** Resolves once the configuration is here, or is not to be waited for any longer. */
  configured: () => Promise<unknown>;
  guestId?: () => string;
}

/** A code that is on its way, with all that it takes to check it and to send another one in the same way. */
export interface SentCode {
  readonly use: CodeUse;
  readonly identity: Identity;
  /** Names the sending when the phone service did it; without one the server did. */
  readonly session?: string | undefined;
}

export type Sending = { sent: SentCode } | { problem: string };

/** Whether the business leaves phone codes to the phone service. */
const byPhoneService = (side: CodeSide, identity: Identity) =>
  identity.kind === 'phone' && Boolean(side.configuration().firebaseOtpVerification);

export async function sendCode(
  side: CodeSide,
  use: CodeUse,
  identity: Identity,
  { again }: { again?: SentCode | undefined } = {},
): Promise<Sending> {
  await side.configured();
  if (again ? again.session : byPhoneService(side, identity)) return sendByPhoneService(use, identity);
  const { kind: identity_type, value } = identity;
  const asked = { identity: value, identity_type };
  const answer = await (use === 'forget-password'
    ? side.client().postData('/api/v1/user/forget-password/send-otp', asked)
    : side.client().postData('/api/v1/user/verification/send-otp', {
        ...asked,
        // Who signs in with a code may have no account yet.
        check_user: use === 'otp-login' ? 0 : 1,
      }));
  return succeeded(answer, 'default_200') ? { sent: { use, identity } } : { problem: problemOf(answer) };
}

async function sendByPhoneService(use: CodeUse, identity: Identity): Promise<Sending> {
  const code = await sendPhoneCode(identity.value);
  if ('session' in code) return { sent: { use, identity, session: code.session } };
  if (code.failed === 'invalid-phone-number') return { problem: t('please_submit_a_valid_phone_number') };
  if (code.failed === 'no-answer') return { problem: t('connection_to_api_server_failed') };
  return { problem: capitalised(code.failed.message.replaceAll('_', ' ')) };
}

/** The answer says whether the code was right, and may bring what follows from it. */
export function checkCode(side: CodeSide, { use, identity, session }: SentCode, code: string) {
  const { kind: identity_type, value } = identity;
  const post = (path: string, body: object) => side.client().postData(`/api/v1/user/${path}`, body);
  if (session) {
    return post('verification/firebase-auth-verify', {
      sessionInfo: session,
      phoneNumber: value,
      code,
      user_type: side.userType,
      ...(side.guestId && { guest_id: side.guestId() }),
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

export function resetPassword(side: CodeSide, proof: ForgetPasswordBody, password: string) {
  const { identity = '', identityType = '', otp = '', isFirebaseOtp = false } = proof;
  return side.client().putData('/api/v1/user/forget-password/reset', {
    _method: 'put',
    identity,
    identity_type: identityType,
    otp,
    password,
    confirm_password: password,
    is_firebase_otp: isFirebaseOtp ? 1 : 0,
  });
}

export function problemOf(answer: Answer, otherwise = answer.statusText) {
  if (answer.statusCode === 500) return t('500');
  return capitalised(answer.message ?? otherwise ?? t('500'));
}

export const capitalised = (sentence: string) => sentence.charAt(0).toUpperCase() + sentence.slice(1);
