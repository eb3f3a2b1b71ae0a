import type { Role } from './opening';

/** The mode and the way to enter a role, set by `ModeController`. Push messages need both. */
export const activeMode = {
  /** "provider" also while a serviceman's app runs. */
  name: 'customer' as 'customer' | 'provider',
  enterRole: (_role: Role) => {},
};
