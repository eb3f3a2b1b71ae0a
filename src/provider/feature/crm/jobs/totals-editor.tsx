/*
 * Edits the discount and tax of a form and shows the bill below them. Input goes to the form
 * through write or field, and the component keeps no state of its own. Sums and problems are read
 * back from the same form; as an observer, the component renders again when observable values it
 * has read change.
 */
import { observer } from 'mobx-react-lite';

import { BillRow } from '#/shared/crm/crm-bill';
import { PriceConverter } from '#/shared/money/price-converter';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { NumberField } from '#/ui/fields/number-field';
import { SelectField } from '#/ui/fields/select-field';
import { t } from '#/ui/texts';

import type { PricedForm } from './priced-form';

interface EditorProps {
  form: PricedForm;
  /** Whether the fields show their errors. */
  checked: boolean;
}

/**
 * In the order of the menu. 'none' exists only here: the form gets '' for it, which also disables
 * the amount field.
 */
const discounts = ['none', 'flat', 'percent'] as const;

/** Fields for discount and tax, and the sums that result. */
export const PvCrmTotalsEditor = observer(function PvCrmTotalsEditor({ form, checked }: EditorProps) {
  const { totals, priceProblems: problems } = form;
  // Each change copies the whole discount and replaces one part. After 'percent' with 10, choosing
  // 'none' writes type '' and passes the 10 along, so the number is there again once a kind is
  // chosen.
  const { discount } = form.values;
  // Called below without its class, so exactly must not depend on "this".
  const show = PriceConverter.exactly;
  return (
    <>
      <div className="flex items-start gap-3">
        <SelectField
          label={t('crm_discount_type')}
          value={discount.type || 'none'}
          options={discounts.map((value) => ({ value, label: t(`crm_discount_${value}`) }))}
          onChange={(type) => form.write({ discount: { ...discount, type: type === 'none' ? '' : type } })}
        />
        <NumberField
          onKeyDown={enterLeadsOn}
          label={t('crm_discount')}
          disabled={!discount.type}
          value={discount.value}
          onChange={(value) => form.write({ discount: { ...discount, value } })}
          after={discount.type === 'percent' ? '%' : undefined}
          before={discount.type === 'flat' ? PriceConverter.getCurrency() : undefined}
          error={checked ? problems.discount : undefined}
        />
      </div>
      <NumberField
        onKeyDown={enterLeadsOn}
        label={t('crm_tax_percent')}
        after="%"
        {...form.field('tax')}
        error={checked ? problems.tax : undefined}
      />
      <dl className="bg-soft flex flex-col gap-1.5 rounded-xl p-4">
        <BillRow label={t('crm_subtotal')}>{show(totals.subtotal)}</BillRow>
        <BillRow label={t('crm_discount')}>− {show(totals.discount)}</BillRow>
        <BillRow label={t('crm_tax')}>+ {show(totals.tax)}</BillRow>
        <div aria-hidden className="border-line border-t" />
        <BillRow strong label={t('crm_total')}>
          {show(totals.total)}
        </BillRow>
      </dl>
    </>
  );
});
