import { preferences } from '#/platform/preferences';
import { theme } from '#/ui/theme';

const key = 'corben_theme';

/** Whether the user has chosen the dark look, which holds in all role apps. */
export const isDark = () => preferences.flag(key) ?? false;

export function toggleTheme() {
  preferences.set(key, !theme.dark);
  theme.use(theme.side, !theme.dark);
}
