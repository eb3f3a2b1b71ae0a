import { observable } from 'mobx';

import type { ExtraAddon } from '#/shared/booking/extra-model';
import { poisha } from '#/shared/money/poisha';
import { PriceConverter } from '#/shared/money/price-converter';
import { readAmount } from '#/shared/money/read-amount';
import { digits, t } from '#/ui/texts';

/** Returns the usual price range of an extra work item, if it has one. */
export function rangeOf({ priceMin: min = 0, priceMax: max = 0 }: ExtraAddon) {
  return max > 0 && max >= min ? { min, max } : undefined;
}

/** Factor by which a price may exceed the usual maximum, if a note gives the reason. */
const maxPriceFactor = 1.2;

let lastId = 0;

interface Written {
  name: string;
  typedQuantity: string;
  typedPrice: string;
}

/** Extra work item in the form, as the user types it. */
export class ExtraLineDraft {
  /** React key, as two extra work items can have the same text. */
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

  /** Error message for each field whose value can't be sent. */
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
    const most = range.max * maxPriceFactor;
    if (poisha(unitPrice) < poisha(range.min))
      return t('extra_err_below_min', { price: PriceConverter.exactly(range.min) });
    if (poisha(unitPrice) > poisha(most))
      return t('extra_err_above_max', { price: PriceConverter.exactly(poisha(most) / 100) });
    return undefined;
  }

  /** Whether a note has to explain a price above the usual maximum. False if the price is refused anyway. */
  get needsNote() {
    const { problem, range, unitPrice } = this;
    return problem === undefined && range !== undefined && poisha(unitPrice) > poisha(range.max);
  }

  /** Returns the extra work item in the server's format. All items that are sent together share one note. */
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
