import type { Role } from './opening';

/**
 * The current mode, and the function that enters a role's app. `ModeController` sets them for push messages.
 */
export const activeMode = {
  /** "provider" also while a serviceman's app runs. */
  name: 'customer' as 'customer' | 'provider',
  enterRole: (_role: Role) => {},
};
