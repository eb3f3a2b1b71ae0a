import { t } from '#/ui/texts';

import { type Discount, discountOn } from './discount';

interface Currency {
  readonly currencySymbol?: string | undefined;
  readonly currencySymbolPosition?: string | undefined;
  readonly currencyDecimalPoint?: number | undefined;
}

/** Format of the prices in one role's app. */
export interface PriceLook {
  /** Text between a number and the currency symbol after it. */
  gap: string;
  /** How a long price is shortened: "cut" as in "৳123,456,789....0", "units" as in "৳1.23M". */
  short: 'cut' | 'units';
}

interface PriceOptions {
  discount?: Discount | undefined;
  isShowLongPrice?: boolean;
  decimalPointCount?: number | undefined;
}

/** Creates functions that format money. Each call reads `currency` and `look`, as settings may load later. */
export function priceTexts(currency: () => Currency, look: () => PriceLook) {
  const getCurrency = () => currency().currencySymbol ?? '';

  return {
    getCurrency,

    convertPrice(price: number | undefined, options: PriceOptions = {}) {
      const { discount, isShowLongPrice = false, decimalPointCount } = options;
      const { gap, short } = look();
      const { currencySymbolPosition, currencyDecimalPoint } = currency();
      const amount = (price ?? 0) - discountOn(price ?? 0, discount);
      const decimals = Math.max(0, Math.min(decimalPointCount ?? currencyDecimalPoint ?? 2, 4));
      const number =
        short === 'units' && !isShowLongPrice ? inUnits(amount, decimals) : grouped(amount, decimals);
      const text = currencySymbolPosition === 'right' ? number + gap + getCurrency() : getCurrency() + number;
      return short === 'cut' && !isShowLongPrice ? cut(text) : text;
    },

    /** Returns a discount as a text, such as "10% off". */
    percentageOrAmount: (amount: string | number, discountType: string | undefined) =>
      `${amount}${discountType === 'percent' ? '%' : getCurrency()} ${t('off')}`,
  };
}

const formats = new Map<number, Intl.NumberFormat>();

/** Formats a number as "1,234.50", in every language. */
function grouped(amount: number, decimals: number) {
  let format = formats.get(decimals);
  if (!format) {
    format = new Intl.NumberFormat('en-US', {
      minimumFractionDigits: decimals,
      maximumFractionDigits: decimals,
    });
    formats.set(decimals, format);
  }
  // Removes the sign of "-0.00", which comes from a tiny rounding difference.
  return format.format(amount).replace(/^-(?=[0.]+$)/, '');
}

const units = [
  [1e12, 1e12, 'T'],
  [1e9, 1e9, 'B'],
  [1e6, 1e6, 'M'],
  [1e4, 1e3, 'k'],
] as const;

function inUnits(amount: number, decimals: number) {
  const [, size, letter] = units.find(([from]) => Math.abs(amount) >= from) ?? [0, 1, ''];
  return grouped(amount / size, decimals) + letter;
}

const cut = (text: string) => (text.length <= 15 ? text : `${text.slice(0, 12)}....${text.slice(-1)}`);
