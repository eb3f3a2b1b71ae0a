import { westernDigits } from './western-digits';

/**
 * What was typed, as a search is sent: keyboards write ড়, ঢ় and য় as one letter or as two, and leave two blanks where one is
 * meant, and nobody sees it.
 */
export const searchText = (typed: string) => typed.trim().replaceAll(/\s+/g, ' ').normalize('NFC');

/** A text as it is compared with others: the same for capitals, accents, digits, and letters that are written in two ways. */
export const plain = (text: string) =>
  westernDigits(text)
    .normalize('NFD')
    // Latin accents only: Bengali vowel signs are marks too, and belong to the word.
    .replace(/[\u0300-\u036f]/g, '')
    .toUpperCase();

/** Whether a search that runs on the device finds one of these texts. */
export const isFoundIn = (query: string, ...texts: readonly (string | undefined)[]) =>
  texts.some((text) => text && plain(text).includes(plain(searchText(query))));

/** Letters as they are drawn: in Bengali with their vowel sign, and with those that they are joined to. */
const drawnLetters = /[^](?:\u09cd\u200d?\p{L}|[\p{M}\u200c\u200d])*/gu;

/** A name in three pieces, the second one being what was typed of it. A letter that was typed in part belongs to it whole. */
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
