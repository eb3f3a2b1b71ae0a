import { observable } from 'mobx';

import type { ExtraAddon } from '#/shared/booking/extra-model';
import { poisha } from '#/shared/money/poisha';
import { PriceConverter } from '#/shared/money/price-converter';
import { readAmount } from '#/shared/money/read-amount';
import { digits, t } from '#/ui/texts';

/** What is usually asked for something; nothing where any price will do. */
export function rangeOf({ priceMin: min = 0, priceMax: max = 0 }: ExtraAddon) {
  return max > 0 && max >= min ? { min, max } : undefined;
}

/** So much more than usual may be asked, for a reason. */
const mostOver = 1.2;

let lastId = 0;

interface Written {
  name: string;
  typedQuantity: string;
  typedPrice: string;
}

/** One thing that the customer is asked to pay extra, while it is written. */
export class ExtraLineDraft {
  /** Two lines may say the same. */
  readonly id = ++lastId;
  @observable accessor name: string;
  @observable accessor typedQuantity: string;
  @observable accessor typedPrice: string;

  constructor(
    readonly addon?: ExtraAddon,
    written?: Written,
  ) {
    this.name = written?.name ?? addon?.name ?? '';
    this.typedQuantity = written?.typedQuantity ?? digits(1);
    this.typedPrice = written?.typedPrice ?? (addon?.priceMin ? digits(addon.priceMin) : '');
  }

  get written() {
    const { addon, name, typedQuantity, typedPrice } = this;
    return { addon, name, typedQuantity, typedPrice };
  }

  get quantity() {
    return readAmount(this.typedQuantity) ?? 0;
  }

  get unitPrice() {
    return readAmount(this.typedPrice) ?? 0;
  }

  get total() {
    return poisha(this.quantity * this.unitPrice) / 100;
  }

  get range() {
    return this.addon && rangeOf(this.addon);
  }

  /** Why it can't be sent as it is, for each of its fields. */
  get problems() {
    return {
      name: this.name.trim() ? undefined : t('extra_err_name'),
      quantity: this.quantity > 0 ? undefined : t('extra_err_qty'),
      price: this.priceProblem,
    };
  }

  get problem() {
    return Object.values(this.problems).find(Boolean);
  }

  private get priceProblem() {
    const { unitPrice, range } = this;
    if (unitPrice <= 0) return t('extra_err_price');
    if (!range) return undefined;
    const most = range.max * mostOver;
    if (poisha(unitPrice) < poisha(range.min))
      return t('extra_err_below_min', { price: PriceConverter.exactly(range.min) });
    if (poisha(unitPrice) > poisha(most))
      return t('extra_err_above_max', { price: PriceConverter.exactly(poisha(most) / 100) });
    return undefined;
  }

  /** The customer wants to know why it costs more than usual. A price that is refused anyway needs no reason. */
  get needsNote() {
    const { problem, range, unitPrice } = this;
    return problem === undefined && range !== undefined && poisha(unitPrice) > poisha(range.max);
  }

  /** As it goes out. All that is asked for together has one note. */
  toJson(note: string) {
    const { addon, name, quantity, unitPrice } = this;
    return {
      ...(addon && { service_addon_id: addon.id ?? '' }),
      name: name.trim(),
      quantity,
      unit_price: unitPrice,
      ...(note.trim() && { note: note.trim() }),
    };
  }
}
