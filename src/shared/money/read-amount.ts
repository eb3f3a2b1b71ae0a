import { westernDigits } from '#/ui/western-digits';

import { PriceConverter } from './price-converter';

/** A typed amount of money or points, in digits of either kind; undefined when it is none. */
export function readAmount(typed: string) {
  const text = westernDigits(typed).replaceAll(PriceConverter.getCurrency(), '').replaceAll(',', '').trim();
  return /^\d+(\.\d{1,2})?$/.test(text) ? Number(text) : undefined;
}
