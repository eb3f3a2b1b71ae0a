/*
 * Issues and checks one-time codes, and uses them to verify a phone or e-mail address, sign in,
 * register or set a new password. A code is issued for an identity, checked, and spent once it has
 * served its purpose. Where a later request has to rely on an earlier check, a proof is recorded
 * for the identity. A phone without an account gets a temporary token from that proof, which
 * registration then asks for.
 */
import { ok, refuse, refuseAs } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at } from '../clock.ts';
import { Paths } from '../service.ts';
import type { Account } from '../state.ts';
import { say } from '../words.ts';
import { changePassword, checkProof, joinGuest, register, signedIn } from './sign-in.ts';

/** One-time codes and forgotten passwords, for all three apps. */
export const verification = new Paths('/api/v1/user');
const { post, put } = verification;

const sent = say('কোড পাঠানো হয়েছে', 'The code has been sent');
const wrong = say('কোডটি ভুল বা মেয়াদ শেষ', 'The code is wrong or has expired');

/**
 * With mustExist, an identity without an account is refused before a code is issued. Without it,
 * new users can get a code too, which they need in order to register.
 */
const sendCode = (ask: Ask, mustExist: boolean) => {
  const identity = ask.needed('identity');
  if (mustExist && !ask.state.accountBy(identity)) {
    refuse(404, say('এই নম্বর বা ইমেইলে কোনো অ্যাকাউন্ট নেই', 'No account has this phone or e-mail'));
  }
  const otp = ask.backend.codes.issue(identity);
  if (mustExist && identity.includes('@')) {
    // The e-mail also contains a link to the page where the user sets a new password.
    const reset = { identity, identity_type: 'email', otp, from_url: 1, is_firebase_otp: 0 };
    const token = Buffer.from(JSON.stringify(reset)).toString('base64');
    ask.backend.codes.note(
      `link for ${identity}`,
      `${ask.origin}/change-password?token=${encodeURIComponent(token)}`,
    );
  }
  return ok(null, 'default_200', sent);
};

/**
 * Checking does not spend the code here; callers do that when they are done with it.
 */
function checkCode(ask: Ask, identity: string, code: string) {
  if (!ask.backend.codes.check(identity, code)) refuse(403, wrong);
}

function markVerified(ask: Ask, account: Account, identity: string) {
  // An address that was verified before keeps its first date.
  if (identity.includes('@')) account.email_verified_at ??= at(ask.now);
  else account.phone_verified_at ??= at(ask.now);
}

/** Signs in by a phone that was just verified, or returns the token with which a new user can register. */
function signInByPhone(ask: Ask, phone: string) {
  const { codes } = ask.backend;
  codes.spend(phone);
  const temporary_token = codes.prove(phone);
  const account = ask.state.accountBy(phone);
  if (!account) return ok({ temporary_token });
  markVerified(ask, account, phone);
  return signedIn(ask, account, 'default_200');
}

post('/verification/send-otp', (ask) => sendCode(ask, ask.number('check_user') === 1));

post('/verification/verify-otp', (ask) => {
  const identity = ask.needed('identity');
  checkCode(ask, identity, ask.text('otp'));
  // The account is looked up after the code is checked, so only someone with a valid code learns
  // that there is no account.
  const account = ask.state.accountBy(identity) ?? refuse(404);
  markVerified(ask, account, identity);
  ask.backend.codes.spend(identity);
  return signedIn(ask, account, 'default_200');
});

post('/verification/login-otp-verify', (ask) => {
  const phone = ask.needed('phone');
  checkCode(ask, phone, ask.text('otp'));
  return signInByPhone(ask, phone);
});

post('/verification/firebase-auth-verify', (ask) => {
  const phone = ask.needed('phoneNumber');
  // The session must have been started for this very phone: the key joins both values with a
  // space.
  if (!ask.backend.phoneVerifications.has(`${ask.needed('sessionInfo')} ${phone}`)) refuse(403, wrong);
  checkCode(ask, phone, ask.text('code'));
  const type = ask.text('user_type');
  if (type === 'customer' || type === '') return signInByPhone(ask, phone);
  // Providers and servicemen only verify the phone here. They set a new password with the same code.
  const account = ask.state.accountBy(phone) ?? refuse(404);
  // Any type other than "provider-admin" is treated as a serviceman here.
  const known = type === 'provider-admin' ? ask.state.businessOf(account) : ask.state.servicemanOf(account);
  if (!known) refuse(404);
  markVerified(ask, account, phone);
  ask.backend.codes.prove(phone);
  return signedIn(ask, account, 'default_200');
});

post('/verification/registration-with-otp', (ask) => {
  const phone = ask.needed('phone');
  checkProof(ask, phone, ask.text('temporary_token'));
  // Registering refuses a phone that has an account by now, even if the proof still holds.
  const account = register(ask, { phone_verified_at: at(ask.now) });
  joinGuest(ask, account);
  return ok({ token: ask.backend.tokenFor(account) }, 'registration_200');
});

post('/forget-password/send-otp', (ask) => sendCode(ask, true));

post('/forget-password/verify-otp', (ask) => {
  // The code is not spent, because the reset that follows sends it again.
  checkCode(ask, ask.needed('identity'), ask.text('otp'));
  return ok(null);
});

put('/forget-password/reset', (ask) => {
  const identity = ask.needed('identity');
  const { codes } = ask.backend;
  const otp = ask.text('otp');
  // A phone that was verified by `firebase-auth-verify` may have used up its code, so the proof counts here.
  const provedElsewhere =
    ask.number('is_firebase_otp') === 1 && codes.proved(identity) && codes.get(identity) === otp;
  // A proof replaces the check only if the request says so and its code equals the one held for
  // the phone.
  if (!provedElsewhere) checkCode(ask, identity, otp);
  const account = ask.state.accountBy(identity) ?? refuse(404);
  changePassword(ask, account);
  // Spent last, so a password that is refused as too short can be corrected and sent again with
  // the same code.
  codes.spend(identity);
  return ok(null, 'default_password_reset_200');
});

post('/check-existing-customer', (ask) =>
  ask.state.accountBy(ask.needed('phone'))
    ? refuseAs(400, 'user_exist_400', say('এই নম্বরে আগেই অ্যাকাউন্ট আছে', 'This phone already has an account'))
    : ok(null),
);
