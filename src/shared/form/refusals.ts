import { useState } from 'react';

import type { Answer } from '#/shared/api/answer';

type Texts = Readonly<Record<string, string | undefined>>;

/** What the server says about single fields of a form, by the names that it has for them. */
export const refusalsIn = ({ errors }: Answer): Texts =>
  Object.fromEntries(errors.map(({ code = '', message }) => [code, message]));

/** Marks the fields whose values the server has refused, until they hold something else. */
export function useRefusals(values: Texts) {
  const [refused, setRefused] = useState<{ values: Texts; texts: Texts }>({ values: {}, texts: {} });
  return {
    of: (name: string) => (refused.values[name] === values[name] ? refused.texts[name] : undefined),
    keep: (texts: Texts = {}) => setRefused({ values, texts }),
  };
}
