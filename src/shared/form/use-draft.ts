import { useEffect, useState } from 'react';

import type { ReadFailure } from '#/shared/api/ask';
import { useLayer } from '#/ui/layer';

import { Draft, type DraftOptions, type Writable } from './draft';

/**
 * Returns the draft of the form on this page or panel. `key` names the form and the record that it is about.
 * For an existing record, set the option `edits`, and let `begin` load the record from the server: one from a
 * list that was loaded earlier may be outdated.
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
