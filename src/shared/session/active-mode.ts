import type { Role } from './opening';

/** Access to `ModeController` for code in `shared/`, which must not import it. */
export const activeMode = {
  /** The value "provider" also stands for the serviceman's app. */
  name: 'customer' as 'customer' | 'provider',
  enterRole: (_role: Role) => {},
};
