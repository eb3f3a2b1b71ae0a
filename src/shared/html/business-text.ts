import type { ComponentType } from 'react';

/** The screen of one of the business's texts. What `below` fetches stands under it for those who are signed in. */
export const businessText = (key: string, below?: () => Promise<ComponentType>) => async () => {
  const [{ htmlViewer }, Below] = await Promise.all([import('./html-viewer-screen'), below?.()]);
  return { default: htmlViewer(key, Below) };
};
