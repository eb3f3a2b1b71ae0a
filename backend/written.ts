import { Words, textIn, type Language } from './words.ts';

/** Converts a response to JSON in one language, with complete URLs for this server's files. */
export function written(value: unknown, language: Language, origin: string) {
  const whole = (path: unknown) => (typeof path === 'string' && path.startsWith('/') ? origin + path : path);
  return JSON.stringify(value, (key, inner: unknown) => {
    if (inner instanceof Words) return textIn(language, inner);
    if (key.endsWith('_full_path')) return Array.isArray(inner) ? inner.map(whole) : whole(inner);
    return inner;
  });
}
