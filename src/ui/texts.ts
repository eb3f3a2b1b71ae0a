import { action, observable, observableRef } from 'mobx';

import { assets } from '#/platform/assets';
import { atStart } from '#/platform/process';

import type bn from '../../public/assets/language/bn.json';
import type en from '../../public/assets/language/en.json';

export type LanguageCode = 'bn' | 'en';
/** Locales for dates. In British English the day comes before the month, as in Bengali. */
export const locales: Record<LanguageCode, string> = { bn: 'bn', en: 'en-GB' };

export type TextKey = keyof typeof en;
/**
 * Endings of all text keys that begin with `Start`. For example, `WordAfter<'crm_status_'>` includes "paid",
 * because there is a text "crm_status_paid".
 */
export type WordAfter<Start extends string> = TextKey extends infer Key
  ? Key extends `${Start}${infer Word}`
    ? Word
    : never
  : never;

// Checks that both language files have the same keys. If not, the type error names the missing keys.
type Has<Table extends All, All> = Table;
export type Tables = [Has<typeof bn, typeof en>, Has<typeof en, typeof bn>];

type Table = Record<string, string>;

class Texts {
  @observable accessor language: LanguageCode = 'bn';
  @observableRef accessor table: Table = {};

  /** Loads the Bengali or English texts and switches to them. If that fails, uses the other language. */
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
    // Sets `lang` only if it changes: even the same value would make the browser restyle the whole page.
    if (root && root.lang !== language) root.lang = language;
  }
}

const tables = new Map<LanguageCode, Promise<Table>>();

/** Loads the texts of a language, only once for all callers. After a failure the next call tries again. */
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
 * Returns the text for a key in the chosen language. In it, `{name}` is replaced by `values.name`, and
 * `{count|job|jobs}` by "job" if `values.count` is 1, or else by "jobs".
 */
export function t(key: TextKey, values?: Values) {
  return translate(key, values);
}

/** Like `t()`, for keys that come from the server. A text that isn't a key is returned as it is. */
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

/**
 * Translates one of the server's words, such as a status. If there is no text for it, only replaces "_" by
 * blanks.
 */
export const serverWord = (group: string, word: string) =>
  texts.table[`${group}_${word}`] ?? word.replaceAll('_', ' ');

/** Isolates a right-to-left text, such as an Arabic name, so that it doesn't reorder the text around it. */
export const isolated = (text: string) =>
  /[\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC]/.test(text) ? `\u2068${text}\u2069` : text;

/** Returns a text such as "Extra bathroom × 2". */
export const times = (name = '', quantity: string | number = 1) => `${isolated(name)} × ${digits(quantity)}`;

export const isTextKey = (text: string): text is TextKey => Object.hasOwn(texts.table, text);

/** Replaces Western digits by those of the chosen language. */
export function digits(value: string | number) {
  const text = String(value);
  if (texts.language !== 'bn') return text;
  return text.replace(/\d/g, (digit) => String.fromCharCode(0x09e6 + Number(digit)));
}
