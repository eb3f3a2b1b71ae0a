import { westernDigits } from './western-digits';

/**
 * Normalizes a typed query for the server. Keyboards write ড়, ঢ় and য় as one character or as two, and some
 * users type two spaces between words.
 */
export const searchText = (typed: string) => typed.trim().replaceAll(/\s+/g, ' ').normalize('NFC');

/**
 * Normalizes a text for comparing: without accents, in capitals, with Western digits, and with each letter
 * encoded in one way.
 */
export const plain = (text: string) =>
  westernDigits(text)
    .normalize('NFD')
    // Removes only Latin accents. Bengali vowel signs are combining marks too, but belong to the word.
    .replace(/[\u0300-\u036f]/g, '')
    .toUpperCase();

/** Returns whether one of the texts contains the query. For lists that are searched without the server. */
export const isFoundIn = (query: string, ...texts: readonly (string | undefined)[]) =>
  texts.some((text) => text && plain(text).includes(plain(searchText(query))));

/** Matches a letter as it is drawn: in Bengali, together with its vowel sign and the letters joined to it. */
const drawnLetters = /[^](?:\u09cd\u200d?\p{L}|[\p{M}\u200c\u200d])*/gu;

/**
 * Splits a name into the text before the typed query, the text that matches the query, and the rest. The
 * match has only whole letters: for "ক" it is "কি", with the vowel sign.
 */
export function splitAtTyped(name: string, typed: string): readonly [string, string, string] {
  const shown = searchText(name);
  const text = searchText(typed);
  const start = text ? shown.toLowerCase().indexOf(text.toLowerCase()) : -1;
  if (start < 0) return [name, '', ''];
  const end = start + text.length;
  const pieces: [string, string, string] = ['', '', ''];
  for (const { 0: letter, index } of shown.matchAll(drawnLetters)) {
    if (index >= end) pieces[2] += letter;
    else pieces[index + letter.length > start ? 1 : 0] += letter;
  }
  return pieces;
}
