import { westernDigits } from '#/ui/western-digits';

import { PriceConverter } from './price-converter';

/** A typed amount of money or points, in digits of either kind; undefined when it is none. */
export const readAmount = (typed: string) => read(typed, /^\d+(\.\d{1,2})?$/);

/** A typed quantity or percentage, however fine. */
export const readNumber = (typed: string) => read(typed, /^(\d+\.?\d*|\.\d+)$/);

function read(typed: string, form: RegExp) {
  const text = westernDigits(typed).replaceAll(PriceConverter.getCurrency(), '').replaceAll(',', '').trim();
  return form.test(text) ? Number(text) : undefined;
}
