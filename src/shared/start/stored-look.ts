import { preferences } from '#/platform/preferences';

export const darkKey = 'corben_theme';

/** Whether the user has chosen the dark theme, for all role apps. */
export const isDark = () => preferences.flag(darkKey) ?? false;
