import type { ComponentType } from 'react';

/** Returns a loader for the screen of a text such as the privacy policy. `below` adds a part for signed-in users. */
export const businessText = (key: string, below?: () => Promise<ComponentType>) => async () => {
  const [{ htmlViewer }, Below] = await Promise.all([import('./html-viewer-screen'), below?.()]);
  return { default: htmlViewer(key, Below) };
};
