import { fetchAhead } from '#/ui/fetched';

/** First component of each mode, loaded when the user enters it. */
export const gates = {
  customer: () => import('./customer-entry-gate'),
  provider: () => import('./provider-entry-gate'),
};

// The sign-in is loaded separately: its phone field needs a lot of code, and signed-in users don't see it.
export const customerLogin = () => import('./customer-login-screen');

/** Loads the sign-in early, since nearly everybody who chooses a role signs in next. */
export function fetchSignIn() {
  void fetchAhead(gates.customer);
  void fetchAhead(gates.provider);
  void fetchAhead(customerLogin);
}
