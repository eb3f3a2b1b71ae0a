import { westernDigits } from './western-digits';

/**
 * Returns a typed query as it is sent to the server. Keyboards write ড়, ঢ় and য় as one character or as
 * two, and two spaces in place of one, which users can't see.
 */
export const searchText = (typed: string) => typed.trim().replaceAll(/\s+/g, ' ').normalize('NFC');

/**
 * Returns a text in a form for comparing: without accents, in capitals, with Western digits, and with each
 * letter encoded in one way.
 */
export const plain = (text: string) =>
  westernDigits(text)
    .normalize('NFD')
    // Removes Latin accents only: Bengali vowel signs are combining marks too, but belong to the word.
    .replace(/[\u0300-\u036f]/g, '')
    .toUpperCase();

/** Returns whether a search on the device finds one of these texts. */
export const isFoundIn = (query: string, ...texts: readonly (string | undefined)[]) =>
  texts.some((text) => text && plain(text).includes(plain(searchText(query))));

/** Letters as they are drawn: in Bengali a letter with its vowel sign and the letters that it is joined to. */
const drawnLetters = /[^](?:\u09cd\u200d?\p{L}|[\p{M}\u200c\u200d])*/gu;

/**
 * Splits a name into the text before the typed query, the text that matches the query, and the rest. A letter
 * that matches only in part belongs to the match.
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
