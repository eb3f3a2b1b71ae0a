import { westernDigits } from '#/ui/fields/western-digits';

import { PriceConverter } from './price-converter';

/** Reads a typed amount of money or points, in Bengali or Western digits; undefined if it is invalid. */
export const readAmount = (typed: string) => read(typed, /^\d+(\.\d{1,2})?$/);

/** Reads a typed quantity or percentage with any number of decimals. */
export const readNumber = (typed: string) => read(typed, /^(\d+\.?\d*|\.\d+)$/);

const grouped = /^[1-9]\d{0,2}(,\d{2,3})*,\d{3}(\.\d*)?$/;

/** Reads a number. A comma that doesn't group digits is refused, as it may be meant as a decimal point. */
function read(typed: string, form: RegExp) {
  const amount = westernDigits(typed).replaceAll(PriceConverter.getCurrency(), '').trim();
  const text = grouped.test(amount) ? amount.replaceAll(',', '') : amount;
  return form.test(text) ? Number(text) : undefined;
}
