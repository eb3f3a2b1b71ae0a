import { startTransition, useEffect, useState } from 'react';

/** False for the first picture of a view, then true: for what can wait until that shows. */
export function useLater() {
  const [isLater, setLater] = useState(false);
  useEffect(() => startTransition(() => setLater(true)), []);
  return isLater;
}
