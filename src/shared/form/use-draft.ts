import { useEffect, useState } from 'react';

import type { ReadFailure } from '#/shared/api/ask';
import { useLayer } from '#/ui/layer';

import { Draft, type DraftOptions, type Writable } from './draft';

/**
 * Returns the draft of the form on this page or panel. `key` names the form and the record that it is about.
 * For an existing record set `edits`, and let `begin` load it from the server, never from an old list.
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
