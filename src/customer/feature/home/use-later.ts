import { startTransition, useEffect, useState } from 'react';

/**
 * Returns false for the first render of a component, then true. Use it for content that can wait until the
 * rest is visible.
 */
export function useLater() {
  const [isLater, setLater] = useState(false);
  useEffect(() => startTransition(() => setLater(true)), []);
  return isLater;
}
