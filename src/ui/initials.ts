const graphemes = new Intl.Segmenter(undefined, { granularity: 'grapheme' });

/** What a reader takes for the first letter, with all its signs. */
export const firstLetter = (word: string) => [...graphemes.segment(word)][0]?.segment ?? '';

/** The first letters of the first and the last word of a name. */
export function initialsOf(name: string) {
  const words = name.split(/\s+/).filter(Boolean);
  const ends = words.length > 1 ? [words[0], words.at(-1)] : words;
  return ends.map((word = '') => firstLetter(word).toUpperCase()).join('');
}
