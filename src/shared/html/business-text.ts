import type { ComponentType } from 'react';

/**
 * Returns a loader for the screen of a text such as the privacy policy. `below` loads content for signed-in
 * users, which is shown under the text.
 */
export const businessText = (key: string, below?: () => Promise<ComponentType>) => async () => {
  const [{ htmlViewer }, Below] = await Promise.all([import('./html-viewer-screen'), below?.()]);
  return { default: htmlViewer(key, Below) };
};
