import { westernDigits } from '#/ui/fields/western-digits';

import { PriceConverter } from './price-converter';

/** A typed amount of money or points, in digits of either kind; undefined when it is none. */
export const readAmount = (typed: string) => read(typed, /^\d+(\.\d{1,2})?$/);

/** A typed quantity or percentage, however fine. */
export const readNumber = (typed: string) => read(typed, /^(\d+\.?\d*|\.\d+)$/);

const grouped = /^[1-9]\d{0,2}(,\d{2,3})*,\d{3}(\.\d*)?$/;

/** A comma that groups no digits stands for the dot, and nobody knows whether the next one does: it is refused. */
function read(typed: string, form: RegExp) {
  const amount = westernDigits(typed).replaceAll(PriceConverter.getCurrency(), '').trim();
  const text = grouped.test(amount) ? amount.replaceAll(',', '') : amount;
  return form.test(text) ? Number(text) : undefined;
}
