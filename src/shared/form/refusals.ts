import { useState } from 'react';

import type { Answer } from '#/shared/api/answer';

type Texts = Readonly<Record<string, string | undefined>>;

/** Returns the server's error messages about single fields of a form, by the server's names of the fields. */
export const refusalsIn = ({ errors }: Answer): Texts =>
  Object.fromEntries(errors.map(({ code = '', message }) => [code, message]));

/**
 * Keeps the server's errors for single fields. `of` returns a field's error until the user changes its value,
 * and `keep` stores new errors.
 */
export function useRefusals(values: Texts) {
  const [refused, setRefused] = useState<{ values: Texts; texts: Texts }>({ values: {}, texts: {} });
  return {
    of: (name: string) => (refused.values[name] === values[name] ? refused.texts[name] : undefined),
    keep: (texts: Texts = {}) => setRefused({ values, texts }),
  };
}
