interface Line {
  readonly quantity?: number | undefined;
  readonly unitPrice?: number | undefined;
}

interface Terms {
  /** "percent" or "flat". Any other value means no discount. */
  discountType?: string | undefined;
  discountValue?: number | undefined;
  taxPercent?: number | undefined;
}

/** Calculates what items cost, in the same way as the server. Amounts are only rounded when they are shown. */
export function crmTotals(
  lines: readonly Line[],
  { discountType, discountValue = 0, taxPercent = 0 }: Terms,
) {
  const subtotal = lines.reduce((sum, { quantity = 1, unitPrice = 0 }) => sum + quantity * unitPrice, 0);
  const wanted =
    discountType === 'percent'
      ? (subtotal * discountValue) / 100
      : discountType === 'flat'
        ? discountValue
        : 0;
  const discount = Math.min(wanted, subtotal);
  const tax = ((subtotal - discount) * taxPercent) / 100;
  return { subtotal, discount, tax, total: subtotal - discount + tax };
}
