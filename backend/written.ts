import { Words, textIn, type Language } from './words.ts';

/** Writes an answer in one language, with whole addresses for the files of this server. */
export function written(value: unknown, language: Language, origin: string) {
  const whole = (path: unknown) => (typeof path === 'string' && path.startsWith('/') ? origin + path : path);
  return JSON.stringify(value, (key, inner: unknown) => {
    if (inner instanceof Words) return textIn(language, inner);
    if (key.endsWith('_full_path')) return Array.isArray(inner) ? inner.map(whole) : whole(inner);
    return inner;
  });
}
