import { type Answer, succeeded } from '#/shared/api/answer';
import type { RequestClient } from '#/shared/api/request-client';
import { record, text } from '#/shared/records/record';

import type { SignInSide } from './remembered-sign-in';

export interface PasswordLogin {
  identity: { kind: 'phone' | 'email'; value: string };
  password: string;
  guestId?: string;
}

const Signed = record({ token: text });

/** Each side has its own path, and its own names for the same things. */
export function sendPasswordLogin(client: RequestClient, side: SignInSide, login: PasswordLogin) {
  const { identity, password, guestId = '' } = login;
  const { kind, value } = identity;
  const body =
    side === 'serviceman'
      ? { phone: value, password }
      : { email_or_phone: value, password, type: kind, ...(side === 'customer' && { guest_id: guestId }) };
  return client.postData(`/api/v1/${side}/auth/login`, body);
}

/** The token of a successful login; an answer without one is none. */
export function tokenOf(answer: Answer) {
  return succeeded(answer, 'auth_login_200') ? Signed.fromJson(answer.content).token || undefined : undefined;
}
