import type { CrmInvoice, CrmJob } from '#/shared/crm/crm-models';
import { crmTotals } from '#/shared/crm/crm-totals';
import { Fields } from '#/shared/form/fields';
import { PriceConverter } from '#/shared/money/price-converter';
import { readNumber } from '#/shared/money/read-amount';
import { t } from '#/ui/texts';

import { figuresOf, type Line, linesOf, problemsOf } from './lines';
import { numberProblem, typedNumber } from './typed-number';

interface Priced {
  readonly customer: { readonly id: string };
  readonly lines: readonly Line[];
  /**
   * `type` is "flat", "percent" or empty; saved records may have "none" too. Without a type, `value` is
   * ignored.
   */
  readonly discount: { readonly type: string; readonly value: string };
  readonly tax: string;
}

/** Returns the form's first values for items, discount and tax. */
export const pricesOf = ({ items, discountType = '', discountValue, taxPercent }: CrmJob | CrmInvoice) => ({
  lines: linesOf(items) as readonly Line[],
  discount: { type: discountType, value: typedNumber(discountValue) },
  tax: typedNumber(taxPercent),
});

/** Base class of the forms for jobs and invoices. */
export class PricedForm<Values extends Priced = Priced> extends Fields<Values> {
  get totals() {
    return crmTotals(this.values.lines.map(figuresOf), this.terms);
  }

  get priceProblems() {
    const { discount, tax } = this.values;
    return { discount: discount.type ? numberProblem(discount.value) : undefined, tax: numberProblem(tax) };
  }

  get isComplete() {
    const lines = this.values.lines.flatMap((line) => Object.values(problemsOf(line)));
    const isWrong = [...Object.values(this.priceProblems), ...lines].some(Boolean);
    return !isWrong && this.hasCustomer && this.values.lines.length > 0;
  }

  protected get hasCustomer() {
    return this.values.customer.id !== '';
  }

  protected get priceContent() {
    const { discountType, discountValue, taxPercent } = this.terms;
    return { discount_type: discountType || null, discount_value: discountValue, tax_percent: taxPercent };
  }

  private get terms() {
    const { discount, tax } = this.values;
    return {
      discountType: discount.type,
      discountValue: discount.type ? (readNumber(discount.value) ?? 0) : 0,
      taxPercent: readNumber(tax) ?? 0,
    };
  }
}

/** Returns the label of the save button, such as "Save • ৳378". */
export const saveAndTotal = (form: PricedForm | undefined) =>
  `${t('save')} • ${PriceConverter.exactly(form?.totals.total)}`;
