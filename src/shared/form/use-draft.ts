import { useEffect, useState } from 'react';

import type { ReadFailure } from '#/shared/api/ask';
import { useLayer } from '#/ui/layer';

import { Draft, type DraftOptions, type Writable } from './draft';

/**
 * The draft of a form on this page or panel. The key names what is written there, and about what. `edits` where that is
 * stored already: `begin` asks the server for it then, never a list that may be old.
 */
export function useDraft<Form extends Writable>(
  key: string,
  begin: () => Promise<Form | ReadFailure | null | undefined> | Form,
  kind?: DraftOptions<Form>,
) {
  const layer = useLayer();
  const [draft] = useState(() => new Draft(key, begin, kind));
  useEffect(() => draft.open(layer), [draft, layer]);
  return draft;
}
