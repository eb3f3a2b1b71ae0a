/*
 * Signs customers in by password or social account, registers them and takes their applications to
 * become providers. Social sign-in can take several requests: `/auth/social-login` signs in a
 * linked account or stores a proof for the e-mail address, which the two handlers after it check
 * before they link or create an account. The proofs are in `backend.codes` and last ten minutes.
 */
import { ok, refuse, refuseAs } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at } from '../clock.ts';
import { newAccount, newBusiness } from '../data/people.ts';
import { media, socialAccounts } from '../data/social.ts';
import { meView } from '../records/me.ts';
import { Paths } from '../service.ts';
import {
  checkPassword,
  checkProof,
  checkVerified,
  identityType,
  joinGuest,
  newPassword,
  register,
  rememberDevice,
  signOut,
  signedIn,
} from '../shared/sign-in.ts';
import { newId } from '../state.ts';
import { say } from '../words.ts';

export const customerAuth = new Paths('/api/v1/customer');
const { get, post } = customerAuth;

post('/auth/login', (ask) => {
  const identity = ask.needed('email_or_phone');
  const account = checkPassword(ask, identity);
  // Runs after the password check, so a wrong password is refused before the verification matters.
  checkVerified(ask, account, identity);
  return signedIn(ask, account);
});

post('/auth/logout', signOut);
post('/update/fcm-token', rememberDevice);

get('/auth/roles', ({ account, state }) => {
  const business = state.businessOf(account);
  return ok({
    is_provider: Boolean(business),
    provider_status: business?.status ?? 'none',
    provider_id: business?.id ?? null,
  });
});

post('/auth/become-provider', (ask) => {
  const { account, state, now } = ask;
  const before = state.businessOf(account);
  // Only a denied application can be replaced. Any other status, such as 'pending' or 'approved',
  // refuses the new one.
  if (before?.status === 'denied') state.businesses.delete(before.id);
  else if (before) refuse(400, say('আপনার আবেদন আগেই জমা আছে', 'You have already applied'));
  // A latitude of 0 counts as not given, and the place is then the default in Dhaka. An empty zone
  // falls back to the first one, and an empty company e-mail address to the account's.
  const latitude = ask.number('latitude');
  state.businesses.add(
    newBusiness(now, {
      id: newId(),
      user_id: account.id,
      status: 'pending',
      company_name: ask.needed('company_name'),
      company_phone: ask.needed('company_phone'),
      company_email: ask.text('company_email') || account.email,
      company_address: ask.needed('company_address'),
      contact_person_name: ask.needed('contact_person_name'),
      contact_person_phone: ask.needed('contact_person_phone'),
      contact_person_email: ask.text('contact_person_email'),
      zone_id: ask.text('zone_id') || (state.zones.first(() => true)?.id ?? ''),
      place: latitude
        ? { latitude, longitude: ask.number('longitude') }
        : { latitude: 23.7808, longitude: 90.4168 },
      level: 'new',
      account_type: 'individual',
    }),
  );
  account.identification_type = identityType(ask) ?? null;
  account.identification_number = ask.text('identity_number') || null;
  return ok(null, 'default_store_200', say('আবেদন জমা হয়েছে', 'Your application has been received'));
});

post('/auth/registration', (ask) => {
  const code = ask.text('referCode').trim();
  // With an empty code, this can match an account whose own code is empty. That is why
  // `referred_by` below is null for an empty code, whatever was found.
  const referrer = ask.state.accounts.first((one) => one.ref_code.toLowerCase() === code.toLowerCase());
  if (code !== '' && !referrer) {
    refuseAs(404, 'referral_code_400', say('রেফারেল কোডটি সঠিক নয়', 'The referral code is not valid'));
  }
  const password = newPassword(ask);
  // The value isn't used here; the call makes the phone mandatory before an account is created.
  ask.needed('phone');
  const account = register(ask, { password, referred_by: code === '' ? null : (referrer?.id ?? null) });
  joinGuest(ask, account);
  return ok({ token: ask.backend.tokenFor(account) }, 'registration_200');
});

const knownAs = (ask: Ask) => `${ask.text('medium')} ${ask.text('email').toLowerCase()}`;

post('/auth/social-login', (ask) => {
  const medium = media.find((one) => one === ask.text('medium')) ?? refuse(400, undefined, 'medium');
  const email = ask.needed('email');
  const person = socialAccounts[medium].find((one) => one.email === email && one.token === ask.text('token'));
  if (!person) return refuse(401);
  const known = ask.state.accounts.first((account) => account.social.includes(knownAs(ask)));
  if (known) return signedIn(ask, known);
  // Stored before the account is looked up, because `/auth/existing-account-check` needs the proof
  // as well, although the answer for an existing account doesn't contain the token.
  const temporary_token = ask.backend.codes.prove(email);
  const account = ask.state.accountBy(email);
  if (!account) return ok({ temporary_token, email }, 'auth_login_200');
  // The address belongs to an account that isn't linked yet. The user gets a blank account with
  // just the id, name, e-mail address and picture filled in, so the view shows none of the other
  // data.
  const nobody = newAccount(ask.now, { id: account.id, ref_code: '' });
  const { first_name, last_name, picture } = account;
  return ok({ user: meView(ask, { ...nobody, first_name, last_name, email, picture }) }, 'auth_login_200');
});

post('/auth/existing-account-check', (ask) => {
  const email = ask.needed('email');
  checkProof(ask, email);
  const account = ask.state.accountBy(email) ?? refuse(404);
  // With 1 the user claims the account: it is linked, so the next social login finds it directly.
  // `??=` keeps an earlier time of verification.
  if (ask.number('user_response') === 1) {
    account.social.push(knownAs(ask));
    account.email_verified_at ??= at(ask.now);
    return signedIn(ask, account, 'default_200');
  }
  // The user has verified this e-mail address but doesn't own the old account, which therefore loses it.
  account.email = '';
  // Proving the address again replaces the earlier token, so the registration that follows must
  // send this one.
  return ok({ temporary_token: ask.backend.codes.prove(email) });
});

post('/auth/registration-with-social-media', (ask) => {
  const { codes } = ask.backend;
  const email = ask.needed('email');
  const phone = ask.needed('phone');
  checkProof(ask, email, ask.text('temporary_token'));
  // Read once, so that the stored verification and the decision below agree.
  const proved = codes.proved(phone);
  const account = register(ask, {
    email_verified_at: at(ask.now),
    phone_verified_at: proved ? at(ask.now) : null,
    social: media
      .filter((medium) => socialAccounts[medium].some((one) => one.email === email))
      .map((medium) => `${medium} ${email}`),
  });
  // The account exists by now, but while phone verification is on, an unproved phone gets no
  // sign-in token, just a new temporary one. The guest's data isn't joined in this case. By
  // default the setting is 0, and the sign-in goes ahead.
  if (ask.backend.configuration('customer').phone_verification && !proved) {
    return ok({ temporary_token: codes.prove(email) }, 'registration_200');
  }
  joinGuest(ask, account);
  return ok({ token: ask.backend.tokenFor(account) }, 'registration_200');
});
