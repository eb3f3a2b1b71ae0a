import { ok, refuse, refuseAs, refuseField } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { newAccount } from '../data/people.ts';
import { soldService } from '../records/catalogue.ts';
import { cartOf } from '../rules/cart.ts';
import { newId, type Account } from '../state.ts';
import { additionalValues } from '../uploads.ts';
import { say } from '../words.ts';

/** Returns the account with this phone or e-mail address, or refuses the request if the password is wrong. */
export function checkPassword(ask: Ask, identity: string): Account {
  const account = ask.state.accountBy(identity);
  if (!account || account.password === '' || account.password !== ask.text('password')) {
    return refuse(401, say('ফোন, ইমেইল বা পাসওয়ার্ড মিলছে না', 'The phone, e-mail or password is not right'));
  }
  return account;
}

/** Refuses the sign-in if the configuration wants the phone or e-mail address verified first. */
export function checkVerified(ask: Ask, account: Account, identity: string) {
  const { email_verification, phone_verification } = ask.backend.configuration('customer');
  if (identity.includes('@') && email_verification && !account.email_verified_at) {
    refuseAs(401, 'unverified_email_401', say('আগে ইমেইল যাচাই করুন', 'Please verify your e-mail first'));
  }
  if (!identity.includes('@') && phone_verification && !account.phone_verified_at) {
    refuseAs(401, 'unverified_phone_401', say('আগে ফোন নম্বর যাচাই করুন', 'Please verify your phone first'));
  }
}

export const switchedOff = say('অ্যাকাউন্টটি বন্ধ করা হয়েছে', 'This account has been switched off');

export function signedIn(ask: Ask, account: Account, code = 'auth_login_200') {
  if (!account.is_active) refuse(401, switchedOff);
  joinGuest(ask, account);
  return ok({ token: ask.backend.tokenFor(account) }, code);
}

/** Moves a guest's cart, addresses and bookings to an account. A serviceman's account can't have any. */
export function joinGuest({ state, guest, zone }: Ask, account: Account) {
  if (guest === '' || state.accounts.has(guest) || account.user_type === 'provider-serviceman') return;
  const cart = state.carts.get(guest);
  if (cart?.lines.some((line) => soldService(state, zone, line)))
    state.carts.set(account.id, { ...cart, coupon_id: null });
  else cartOf(state, account.id);
  state.carts.delete(guest);
  for (const address of state.addresses.all((one) => one.user_id === guest)) address.user_id = account.id;
  for (const booking of state.bookings.all((one) => one.customer_id === guest)) {
    booking.customer_id = account.id;
    booking.is_guest = 0;
  }
}

export function signOut(ask: Ask) {
  ask.state.endedTokens.add(ask.token);
  return ok(null, 'default_200', say('সাইন আউট হয়েছে', 'You are signed out'));
}

export function rememberDevice(ask: Ask) {
  ask.account.language = ask.language;
  const device = ask.text('fcm_token') || '@';
  if (device === '@') ask.state.devices.delete(ask.token);
  else ask.state.devices.set(ask.token, device);
  return ok(null, 'default_update_200');
}

export function changeLanguage(ask: Ask) {
  if (ask.signedIn) ask.signedIn.language = ask.language;
  return ok(null);
}

export function newPassword(ask: Ask) {
  const password = ask.needed('password');
  if (password.length < 8)
    refuseField('password', say('পাসওয়ার্ড অন্তত ৮ অক্ষরের হতে হবে', 'A password needs at least 8 characters'));
  if (password !== ask.text('confirm_password')) {
    refuseField('confirm_password', say('পাসওয়ার্ড দুটি মিলছে না', 'The passwords do not match'));
  }
  return password;
}

/** Sets a new password. All other devices are signed out. */
export function changePassword(ask: Ask, account = ask.account) {
  account.password = newPassword(ask);
  ask.backend.endSessions(account, { but: ask.token });
}

/** Returns the phone or e-mail address of a form, or refuses the request if another account has it. */
export function checkFree(ask: Ask, field: 'phone' | 'email', account?: Account) {
  const value = ask.text(field);
  const other = value === '' ? undefined : ask.state.accountBy(value);
  if (other && other !== account) {
    refuseField(
      field,
      field === 'phone'
        ? say('এই নম্বরে আগেই অ্যাকাউন্ট আছে', 'This phone already has an account')
        : say('এই ইমেইলে আগেই অ্যাকাউন্ট আছে', 'This e-mail already has an account'),
    );
  }
  return value;
}

/** Returns the kind of identity document that a form names. */
export const identityType = (ask: Ask) =>
  (['passport', 'nid', 'trade_license', 'driving_license'] as const).find(
    (one) => one === ask.text('identity_type'),
  );

/** Refuses the request unless the phone or e-mail address was verified in the last ten minutes. */
export function checkProof({ backend }: Ask, identity: string, token = '') {
  if (backend.codes.proved(identity, token)) return;
  refuse(
    403,
    say('অনেক দেরি হয়ে গেছে। ফিরে গিয়ে আবার সাইন ইন করুন।', 'That took too long. Go back and sign in again.'),
  );
}

/** Creates a customer's account from a registration form. */
export function register(ask: Ask, more: Partial<Account>): Account {
  return ask.state.accounts.add(
    newAccount(ask.now, {
      id: newId(),
      first_name: ask.needed('first_name'),
      last_name: ask.text('last_name'),
      phone: checkFree(ask, 'phone'),
      email: checkFree(ask, 'email'),
      language: ask.language,
      additional_data: additionalValues(
        ask,
        ask.backend.configuration('customer').customer_additional_registration_form_fields,
        [],
      ),
      ...more,
    }),
  );
}
