import { fetchAhead } from '#/ui/fetched';

/** What a mode opens with, fetched when it is entered. */
export const gates = {
  customer: () => import('./customer-entry-gate'),
  provider: () => import('./provider-entry-gate'),
};

// It reads phone numbers, which takes a good part of all the code: those who are signed in start without it.
export const customerLogin = () => import('./customer-login-screen');

/** Nearly everybody who chooses a role signs in next. */
export function fetchSignIn() {
  void fetchAhead(gates.customer);
  void fetchAhead(gates.provider);
  void fetchAhead(customerLogin);
}
