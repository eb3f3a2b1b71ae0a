import type { Role } from './opening';

/** What pushes need of the mode controller, whose first screen shows before their code is here. */
export const activeMode = {
  /** A serviceman's app runs in the provider mode. */
  name: 'customer' as 'customer' | 'provider',
  enterRole: (_role: Role) => {},
};
