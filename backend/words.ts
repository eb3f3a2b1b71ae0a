export type Language = 'bn' | 'en';

/** A text in both languages. The response contains the language of the request. */
export class Words {
  constructor(
    readonly bn: string,
    readonly en: string,
  ) {}
}

export type Text = string | Words;

export const say = (bn: string, en: string) => new Words(bn, en);

/** Returns a number with Bengali digits for Bengali texts. */
export const numeral = (digits: string) =>
  say(
    digits.replace(/\d/g, (digit) => String.fromCodePoint(0x09e6 + Number(digit))),
    digits,
  );

/** Formats an amount as the app does, with decimals only if there are any. */
export const money = (amount: number) =>
  joined(
    '৳',
    numeral(amount.toLocaleString('en', { minimumFractionDigits: Number.isInteger(amount) ? 0 : 2 })),
  );

/** Names a booking by its number, as in "Booking #100012". */
export const numbered = (id: number | string) => joined(say('বুকিং #', 'Booking #'), numeral(String(id)));

export const textIn = (language: Language, text: Text) => (typeof text === 'string' ? text : text[language]);

export const joined = (...parts: Text[]) =>
  new Words(
    parts.map((part) => textIn('bn', part)).join(''),
    parts.map((part) => textIn('en', part)).join(''),
  );

/** Checks whether a word in one of the texts begins with the search term. */
export function begins(search: string, ...texts: Text[]) {
  const words = (text: string) =>
    ` ${text
      .toLowerCase()
      .replace(/[^\p{L}\p{M}\p{N}]+/gu, ' ')
      .trim()}`;
  return texts.some((text) =>
    [textIn('bn', text), textIn('en', text)].some((one) => words(one).includes(words(search))),
  );
}

/** Checks whether one of the texts contains the search term, in either language. */
export function found(search: string, ...texts: (Text | null)[]) {
  const wanted = search.trim().toLowerCase();
  return texts.some((text) =>
    typeof text === 'string'
      ? text.toLowerCase().includes(wanted)
      : text !== null && `${text.bn}\n${text.en}`.toLowerCase().includes(wanted),
  );
}
