/** Returns a word's first letter with its marks, such as Bengali vowel signs. */
export function firstLetter(word: string) {
  if (!('Segmenter' in Intl)) return /^.\p{M}*/u.exec(word)?.[0] ?? '';
  const graphemes = new Intl.Segmenter(undefined, { granularity: 'grapheme' });
  return [...graphemes.segment(word)][0]?.segment ?? '';
}

/** Returns the first letters of a name's first and last word. */
export function initialsOf(name: string) {
  const words = name.split(/\s+/).filter(Boolean);
  const ends = words.length > 1 ? [words[0], words.at(-1)] : words;
  return ends.map((word = '') => firstLetter(word).toUpperCase()).join('');
}
