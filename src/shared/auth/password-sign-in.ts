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

/**
 * Sends a login. If it is refused, sends it again with Bengali digits in the password replaced by 0–9,
 * because newer passwords are stored this way.
 */
export async function sendPasswordLogin(client: RequestClient, side: SignInSide, login: PasswordLogin) {
  const answer = await send(client, side, login);
  const password = westernDigits(login.password);
  const isRefused = !answer.isOutage && !tokenOf(answer) && !isUnverified(answer);
  return isRefused && password !== login.password ? send(client, side, { ...login, password }) : answer;
}

/** Sends a login to the path of its role, with that role's field names. */
function send(client: RequestClient, side: SignInSide, { identity, password }: PasswordLogin) {
  const { kind, value } = identity;
  const body =
    side === 'serviceman'
      ? { phone: value, password }
      : { email_or_phone: value, password, type: kind, ...(side === 'customer' && { guest_id: guestId() }) };
  return client.postData(`/api/v1/${side}/auth/login`, body);
}

/** Returns whether the password is right, but the account's phone number or e-mail address isn't confirmed yet. */
export const isUnverified = ({ statusCode, code }: Answer) =>
  code === 'unverified_email_401' || (statusCode === 401 && code === 'unverified_phone_401');

/** Tries a login to find out whether the password is right. Returns `undefined` if no response arrives. */
export async function tryLogin(client: RequestClient, side: SignInSide, login: PasswordLogin) {
  const answer = await sendPasswordLogin(client, side, login);
  return answer.isOutage ? undefined : tokenOf(answer) !== undefined || isUnverified(answer);
}

/**
 * Tries a sign-in to find out whether this is the signed-in user's password. Needed if the response to a
 * change of the password got lost.
 */
export function tryOwnPassword({ phone, email = '' }: { phone?: string; email?: string }, password: string) {
  const identity: Identity = phone ? { kind: 'phone', value: phone } : { kind: 'email', value: email };
  return tryLogin(side().client(), side().role, { identity, password });
}

/** Returns the token of a successful login, or `undefined` if the login failed. */
export function tokenOf(answer: Answer) {
  return succeeded(answer, 'auth_login_200') ? Signed.fromJson(answer.content).token || undefined : undefined;
}
