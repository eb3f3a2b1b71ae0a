/*
 * Registers the paths for servicemen to sign in and out, store a device and change the language,
 * mostly with the shared sign-in functions.
 */
import { refuse, refuseAs } from '../answer.ts';
import { Paths } from '../service.ts';
import {
  changeLanguage,
  checkPassword,
  rememberDevice,
  signOut,
  signedIn,
  switchedOff,
} from '../shared/sign-in.ts';
import { say } from '../words.ts';

export const servicemanAuth = new Paths('/api/v1/serviceman');
const { post } = servicemanAuth;

post('/auth/login', (ask) => {
  const account = checkPassword(ask, ask.needed('phone'));
  // An account with a correct password may belong to somebody else, so the serviceman is checked
  // separately.
  if (!ask.state.servicemanOf(account)) {
    refuse(401, say('এই নম্বরে কোনো সার্ভিসম্যান নেই', 'No serviceman has this number'));
  }
  return account.is_active ? signedIn(ask, account) : refuseAs(401, 'account_disabled_401', switchedOff);
});

post('/auth/logout', (ask) => {
  const account = ask.backend.anyAccountOf(ask.token) ?? refuse(401);
  return account.is_active ? signOut(ask) : refuse(422, switchedOff);
});

post('/update/fcm-token', rememberDevice);
post('/change-language', changeLanguage);
