import type { Role } from './opening';

/**
 * The current mode, and a function that enters a role's app. `ModeController` sets both, so that the code for
 * push messages can use them.
 */
export const activeMode = {
  /** "provider" also while a serviceman's app runs. */
  name: 'customer' as 'customer' | 'provider',
  enterRole: (_role: Role) => {},
};
