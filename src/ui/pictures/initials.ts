/** What a reader takes for the first letter, with all its signs. Older browsers can only tell signs from letters. */
export function firstLetter(word: string) {
  if (!('Segmenter' in Intl)) return /^.\p{M}*/u.exec(word)?.[0] ?? '';
  const graphemes = new Intl.Segmenter(undefined, { granularity: 'grapheme' });
  return [...graphemes.segment(word)][0]?.segment ?? '';
}

/** The first letters of the first and the last word of a name. */
export function initialsOf(name: string) {
  const words = name.split(/\s+/).filter(Boolean);
  const ends = words.length > 1 ? [words[0], words.at(-1)] : words;
  return ends.map((word = '') => firstLetter(word).toUpperCase()).join('');
}
