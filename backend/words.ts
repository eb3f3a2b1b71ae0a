export type Language = 'bn' | 'en';

/** A text in both languages; the answer carries the one that was asked for. */
export class Words {
  constructor(
    readonly bn: string,
    readonly en: string,
  ) {}
}

export type Text = string | Words;

export const say = (bn: string, en: string) => new Words(bn, en);

/** A number as people of either language write it. */
export const numeral = (digits: string) =>
  say(
    digits.replace(/\d/g, (digit) => String.fromCodePoint(0x09e6 + Number(digit))),
    digits,
  );

/** A sum as the app writes it: with poisha only where there are any. */
export const money = (amount: number) =>
  joined(
    '৳',
    numeral(amount.toLocaleString('en', { minimumFractionDigits: Number.isInteger(amount) ? 0 : 2 })),
  );

/** A booking by its number, as the app writes it. */
export const numbered = (id: number | string) => joined(say('বুকিং #', 'Booking #'), numeral(String(id)));

export const textIn = (language: Language, text: Text) => (typeof text === 'string' ? text : text[language]);

export const joined = (...parts: Text[]) =>
  new Words(
    parts.map((part) => textIn('bn', part)).join(''),
    parts.map((part) => textIn('en', part)).join(''),
  );

/** Does a word in one of the texts begin with what was searched for? */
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

/** Does one of the texts hold what was searched for, in either language? */
export function found(search: string, ...texts: (Text | null)[]) {
  const wanted = search.trim().toLowerCase();
  return texts.some((text) =>
    typeof text === 'string'
      ? text.toLowerCase().includes(wanted)
      : text !== null && `${text.bn}\n${text.en}`.toLowerCase().includes(wanted),
  );
}
