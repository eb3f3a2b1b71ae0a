import { type Answer, succeeded } from '#/shared/api/answer';
import type { RequestClient } from '#/shared/api/request-client';
import type { Identity } from '#/shared/phone/phone';
import { record, text } from '#/shared/records/record';
import { guestId } from '#/shared/session/guest-id';
import { side } from '#/shared/side/side';
import { westernDigits } from '#/ui/fields/western-digits';

import type { SignInSide } from './remembered-sign-in';

export interface PasswordLogin {
  identity: Identity;
  password: string;
}

const Signed = record({ token: text });

/** New passwords have Western digits, whichever were typed. Older ones may not: so what was typed goes first. */
export async function sendPasswordLogin(client: RequestClient, side: SignInSide, login: PasswordLogin) {
  const answer = await send(client, side, login);
  const password = westernDigits(login.password);
  const isRefused = !answer.isOutage && !tokenOf(answer) && !isUnverified(answer);
  return isRefused && password !== login.password ? send(client, side, { ...login, password }) : answer;
}

/** Each side has its own path, and its own names for the same things. */
function send(client: RequestClient, side: SignInSide, { identity, password }: PasswordLogin) {
  const { kind, value } = identity;
  const body =
    side === 'serviceman'
      ? { phone: value, password }
      : { email_or_phone: value, password, type: kind, ...(side === 'customer' && { guest_id: guestId() }) };
  return client.postData(`/api/v1/${side}/auth/login`, body);
}

/** The password is right, but the account's phone number or e-mail address must be proved first. */
export const isUnverified = ({ statusCode, code }: Answer) =>
  code === 'unverified_email_401' || (statusCode === 401 && code === 'unverified_phone_401');

/** For `isDone`: whether the account stands, with this password. Nothing when nobody could be asked. */
export async function whetherKnown(client: RequestClient, side: SignInSide, login: PasswordLogin) {
  const answer = await sendPasswordLogin(client, side, login);
  return answer.isOutage ? undefined : tokenOf(answer) !== undefined || isUnverified(answer);
}

/** For `isDone`: whether it is the password of who is signed in. Nobody can look one up. */
export function whetherOwn({ phone, email = '' }: { phone?: string; email?: string }, password: string) {
  const identity: Identity = phone ? { kind: 'phone', value: phone } : { kind: 'email', value: email };
  return whetherKnown(side().client(), side().role, { identity, password });
}

/** The token of a successful login; an answer without one is none. */
export function tokenOf(answer: Answer) {
  return succeeded(answer, 'auth_login_200') ? Signed.fromJson(answer.content).token || undefined : undefined;
}
