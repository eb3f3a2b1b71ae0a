import type { Role } from './opening';

/**
 * The current mode, customer or provider, and a function that enters a role's app. `ModeController` sets
 * both, so that the code for push messages can use them.
 */
export const activeMode = {
  /** The current mode. Servicemen use the provider mode too. */
  name: 'customer' as 'customer' | 'provider',
  enterRole: (_role: Role) => {},
};
