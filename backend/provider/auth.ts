/*
 * Signs a business in and registers the device and language routes. Login checks the password,
 * then the account, then its business, and answers with a session after those checks.
 */
import { refuse } from '../answer.ts';
import { Paths } from '../service.ts';
import { changeLanguage, checkPassword, rememberDevice, signedIn, switchedOff } from '../shared/sign-in.ts';
import { say } from '../words.ts';

export const providerAuth = new Paths('/api/v1/provider');
const { post } = providerAuth;

post('/auth/login', (ask) => {
  const account = checkPassword(ask, ask.needed('email_or_phone'));
  if (!account.is_active) refuse(401, switchedOff);
  const business = ask.state.businessOf(account);
  if (!business) refuse(403, say('এই অ্যাকাউন্টের কোনো প্রতিষ্ঠান নেই', 'This account has no business'));
  // Other statuses may sign in; accepting a booking asks for 'approved' separately.
  if (business.status === 'suspended') refuse(403, switchedOff);
  return signedIn(ask, account);
});

post('/update/fcm-token', rememberDevice);
post('/change-language', changeLanguage);
