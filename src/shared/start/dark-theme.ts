/*
 * Stores the opposite of the current theme for the next start, then applies it at once.
 */
import { preferences } from '#/platform/preferences';
import { theme } from '#/ui/theme';

import { darkKey } from './stored-look';

export function toggleTheme() {
  preferences.set(darkKey, !theme.dark);
  theme.use(theme.side, !theme.dark);
}
