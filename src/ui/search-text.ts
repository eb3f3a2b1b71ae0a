/** What was typed, as a search is sent: keyboards write ড়, ঢ় and য় as one letter or as two, and nobody sees which. */
export const searchText = (typed: string) => typed.trim().normalize('NFC');

/** A text as it is compared with others: the same for capitals, accents, and letters that are written in two ways. */
export const plain = (text: string) =>
  text
    .normalize('NFD')
    // Latin accents only: Bengali vowel signs are marks too, and belong to the word.
    .replace(/[\u0300-\u036f]/g, '')
    .toUpperCase();

/** Whether a search that runs on the device finds one of these texts. */
export const isFoundIn = (query: string, ...texts: readonly (string | undefined)[]) =>
  texts.some((text) => text && plain(text).includes(plain(query.trim())));
