/*
 * Holds the prices of a job or an invoice as the user types them and derives the totals, the
 * problems and the JSON from them. Discount and tax stay as text and are read as numbers only when
 * a getter needs them, so typing is never reformatted. The fields are observable, so observers of
 * the getters follow each change.
 */
import { observable } from 'mobx';

import type { CrmInvoice, CrmJob } from '#/shared/crm/crm-models';
import { crmTotals } from '#/shared/crm/crm-totals';
import { readNumber } from '#/shared/money/read-amount';

import { LineDrafts } from './line-drafts';
import { numberProblem, typedNumber } from './typed-number';

/** What a job or an invoice costs, while it is written: lines, discount and tax. */
export class PriceDraft {
  readonly lines: LineDrafts;
  /** "flat" or "percent"; a saved one may say "none", too. */
  @observable accessor discountType: string | undefined;
  @observable accessor typedDiscount: string;
  @observable accessor typedTax: string;

  constructor({ items, discountType, discountValue, taxPercent }: CrmJob | CrmInvoice) {
    this.lines = new LineDrafts(items);
    this.discountType = discountType;
    this.typedDiscount = typedNumber(discountValue);
    this.typedTax = typedNumber(taxPercent);
  }

  get totals() {
    const { lines, discountType, discountValue, taxPercent } = this;
    return crmTotals(lines.all, { discountType, discountValue, taxPercent });
  }

  /**
   * The discount is checked only if it has a type, because without one its text doesn't count.
   */
  get problems() {
    return {
      discount: this.discountType ? numberProblem(this.typedDiscount) : undefined,
      tax: numberProblem(this.typedTax),
    };
  }

  get isComplete() {
    const { discount, tax } = this.problems;
    const lines = this.lines.all.flatMap((line) => Object.values(line.problems));
    return ![discount, tax, ...lines].some(Boolean);
  }

  /**
   * Leaves out the lines. A missing type becomes `null`, since JSON would drop an undefined field.
   */
  toJson() {
    const { discountType = null, discountValue, taxPercent } = this;
    return { discount_type: discountType, discount_value: discountValue, tax_percent: taxPercent };
  }

  /**
   * Without a type the discount is 0, whatever the text says: "50" counts as 0 until a type is
   * chosen, and then as 50. Unreadable text counts as 0 too, so `problems` has to report it.
   */
  private get discountValue() {
    return this.discountType ? (readNumber(this.typedDiscount) ?? 0) : 0;
  }

  private get taxPercent() {
    return readNumber(this.typedTax) ?? 0;
  }
}
