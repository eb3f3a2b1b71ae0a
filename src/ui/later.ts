import type { TextKey } from './texts';

/** The screen of a page that is still to come: it shows the page's title. */
export const later =
  (title: TextKey, { back = true } = {}) =>
  async () => ({ default: (await import('./later-screen')).laterScreen(title, { back }) });
