import { action, observable, observableRef } from 'mobx';

import { assets } from '#/platform/assets';
import { atStart } from '#/platform/process';

import type bn from '../../public/assets/language/bn.json';
import type en from '../../public/assets/language/en.json';

export type LanguageCode = 'bn' | 'en';
/** How dates are written: in English too the day comes before the month. */
export const locales: Record<LanguageCode, string> = { bn: 'bn', en: 'en-GB' };

export type TextKey = keyof typeof en;
/** What the texts know behind a beginning: `satisfies` it names a word whose key is put together and has no text. */
export type WordAfter<Start extends string> = TextKey extends infer Key
  ? Key extends `${Start}${infer Word}`
    ? Word
    : never
  : never;

// Both tables hold the same keys; when one lacks some, the type checker names them here.
type Has<Table extends All, All> = Table;
export type Tables = [Has<typeof bn, typeof en>, Has<typeof en, typeof bn>];

type Table = Record<string, string>;

class Texts {
  @observable accessor language: LanguageCode = 'bn';
  @observableRef accessor table: Table = {};

  /** Switches once the language's table is here; without it the other language serves. */
  async load(language: LanguageCode) {
    try {
      this.use(language, await readTable(language));
    } catch {
      const other = language === 'bn' ? 'en' : 'bn';
      this.use(other, await readTable(other));
    }
  }

  @action use(language: LanguageCode, table: Table) {
    this.language = language;
    this.table = table;
    const root = 'document' in globalThis ? document.documentElement : undefined;
    // Also the same one, set again, has the browser look at the whole page anew.
    if (root && root.lang !== language) root.lang = language;
  }
}

const tables = new Map<LanguageCode, Promise<Table>>();

/** Reads a language's table once, however many ask for it; after a failure the next one tries again. */
export function readTable(language: LanguageCode) {
  const known = tables.get(language);
  if (known) return known;
  const table = assets.readJson(`assets/language/${language}.json`) as Promise<Table>;
  tables.set(language, table);
  table.catch(() => tables.delete(language));
  return table;
}

export let texts: Texts;
atStart(() => {
  texts = new Texts();
});

type Values = Record<string, string | number>;

/**
 * The text for a key in the chosen language; `{name}` in it is filled from the values, numbers as the language writes
 * them, and `{count|job|jobs}` says "job" where the count is one.
 */
export function t(key: TextKey, values?: Values) {
  return translate(key, values);
}

/** The same for a key that comes from the server; a text that is no key shows as it is. */
export function translate(key: string, values?: Values) {
  const text = texts.table[key] ?? key;
  if (!values) return text;
  return text.replace(
    /\{(\w+)(?:\|([^|}]*)\|([^}]*))?\}/g,
    (whole, name: string, one?: string, many?: string) => {
      const value = values[name] ?? whole;
      if (one !== undefined) return String(value) === '1' ? one : (many ?? '');
      return typeof value === 'number' ? digits(value) : isolated(value);
    },
  );
}

/** The server's word for something, in the chosen language. One that the app doesn't know yet shows as it is. */
export const serverWord = (group: string, word: string) =>
  texts.table[`${group}_${word}`] ?? word.replaceAll('_', ' ');

/** A text from elsewhere that is written from right to left, so that it leaves what stands around it in its place. */
export const isolated = (text: string) =>
  /[\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC]/.test(text) ? `\u2068${text}\u2069` : text;

/** "Extra bathroom × 2" */
export const times = (name = '', quantity: string | number = 1) => `${isolated(name)} × ${digits(quantity)}`;

export const isTextKey = (text: string): text is TextKey => Object.hasOwn(texts.table, text);

/** Western digits as the chosen language writes them. */
export function digits(value: string | number) {
  const text = String(value);
  if (texts.language !== 'bn') return text;
  return text.replace(/\d/g, (digit) => String.fromCharCode(0x09e6 + Number(digit)));
}
