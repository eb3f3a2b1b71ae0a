import { preferences } from '#/platform/preferences';

export const darkKey = 'corben_theme';

/** Whether the user has chosen the dark look, which holds in all role apps. */
export const isDark = () => preferences.flag(darkKey) ?? false;
