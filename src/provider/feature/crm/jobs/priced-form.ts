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
  /** "flat" or "percent", or nothing; a saved one may say "none", too. A value says nothing without its kind. */
  readonly discount: { readonly type: string; readonly value: string };
  readonly tax: string;
}

/** What a form with prices begins with. */
export const pricesOf = ({ items, discountType = '', discountValue, taxPercent }: CrmJob | CrmInvoice) => ({
  lines: linesOf(items) as readonly Line[],
  discount: { type: discountType, value: typedNumber(discountValue) },
  tax: typedNumber(taxPercent),
});

/** A job or an invoice while it is written. */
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

/** "Save • ৳378": what the button of a form with prices says. */
export const saveAndTotal = (form: PricedForm | undefined) =>
  `${t('save')} • ${PriceConverter.exactly(form?.totals.total)}`;
