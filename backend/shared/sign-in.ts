import { ok, refuse, refuseAs } from '../answer.ts';
import type { Ask } from '../ask.ts';
import type { Account } from '../state.ts';
import { say } from '../words.ts';

/** The account that a name and password belong to. */
export function checkPassword(ask: Ask, identity: string): Account {
  const account = ask.state.accountBy(identity);
  if (!account || account.password === '' || account.password !== ask.needed('password')) {
    return refuse(401, say('ফোন, ই-মেইল বা পাসওয়ার্ড মিলছে না', 'The phone, e-mail or password is not right'));
  }
  const settings = ask.backend.configuration('customer');
  const byMail = identity.includes('@');
  if (
    byMail
      ? settings.email_verification && !account.email_verified_at
      : settings.phone_verification && !account.phone_verified_at
  ) {
    const text = byMail
      ? say('আগে ই-মেইল যাচাই করুন', 'Please verify your e-mail first')
      : say('আগে ফোন নম্বর যাচাই করুন', 'Please verify your phone first');
    return refuseAs(401, byMail ? 'unverified_email_401' : 'unverified_phone_401', text);
  }
  return account;
}

export const switchedOff = say('অ্যাকাউন্টটি বন্ধ করা হয়েছে', 'This account has been switched off');

export function signedIn(ask: Ask, account: Account) {
  return ok({ token: ask.backend.tokenFor(account) }, 'auth_login_200');
}

export function signOut(ask: Ask) {
  ask.state.endedTokens.add(ask.token);
  return ok(null, 'default_200', say('সাইন আউট হয়েছে', 'You are signed out'));
}

export function rememberDevice(ask: Ask) {
  ask.account.fcm_token = ask.text('fcm_token') || '@';
  ask.account.language = ask.language;
  return ok(null, 'default_update_200');
}
