import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { PriceConverter } from '#/shared/money/price-converter';
import { digits, t, times } from '#/ui/texts';

import type { CrmLine } from './crm-models';

interface BillProps {
  items?: readonly CrmLine[] | undefined;
  /** Omitted where only the total is shown. */
  subtotal?: number | undefined;
  discountAmount?: number | undefined;
  taxPercent?: number | undefined;
  taxAmount?: number | undefined;
  total?: number | undefined;
  /** More rows below the total. */
  children?: ReactNode;
}

/** The items of a job or an invoice with their total. The server has calculated the amounts. */
export const CrmBill = observer(function CrmBill({
  items = [],
  subtotal,
  discountAmount = 0,
  taxPercent = 0,
  taxAmount = 0,
  total,
  children,
}: BillProps) {
  const price = PriceConverter.exactly;
  return (
    <dl className="flex flex-col gap-2">
      {items.map(({ name = '', quantity = 1, unitPrice = 0 }, index) => (
        // oxlint-disable-next-line react/no-array-index-key
        <BillRow key={index} label={times(name, quantity)}>
          {price(quantity * unitPrice)}
        </BillRow>
      ))}
      <div aria-hidden className="border-line border-t" />
      {subtotal !== undefined && <BillRow label={t('crm_subtotal')}>{price(subtotal)}</BillRow>}
      {discountAmount > 0 && <BillRow label={t('crm_discount')}>− {price(discountAmount)}</BillRow>}
      {taxAmount > 0 && (
        <BillRow label={`${t('crm_tax')} (${digits(taxPercent)}%)`}>+ {price(taxAmount)}</BillRow>
      )}
      <BillRow strong label={t('crm_total')}>
        {price(total)}
      </BillRow>
      {children}
    </dl>
  );
});

interface RowProps {
  label: string;
  /** Whether the row is emphasised, like that of the total. */
  strong?: boolean;
  children: ReactNode;
}

export const BillRow = ({ label, strong = false, children }: RowProps) => (
  <div
    className={`large-letters:flex-wrap flex items-baseline gap-x-4 ${strong ? 'text-large font-bold' : ''}`}
  >
    <dt className="min-w-0 wrap-anywhere">{label}</dt>
    <dd dir="ltr" className="ms-auto shrink-0 text-end">
      {children}
    </dd>
  </div>
);
