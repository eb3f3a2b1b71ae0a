/*
 * Draws one coupon as a card: its discount, code, conditions and last day, then either a state
 * label or a button that applies it. Whether it is applied and whether the button is busy come
 * from the shared coupon controller, so a change started on one card also affects the others. The
 * discount may be missing, and the texts that depend on it are then left out or fall back to zero.
 */
import { TicketPercent } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useId } from 'react';

import { whenDone } from '#/shared/api/change';
import { PriceConverter } from '#/shared/money/price-converter';
import { readWallClock } from '#/shared/time/read';
import { Button } from '#/ui/button';
import { dayText } from '#/ui/fields/date-field';
import { find } from '#/ui/registry';
import { richText } from '#/ui/rich-text';
import { t, type TextKey } from '#/ui/texts';

import { CouponController } from './coupon-controller';
import type { CouponModel } from './coupon-model';

/** Returns the largest discount that the coupon can give; undefined if it has no limit. */
function savingOf({ discount }: CouponModel) {
  const { discountAmountType, discountAmount, maxDiscountAmount } = discount ?? {};
  // The `||` belongs to the percentage branch only. With a type other than "amount", a maximum of
  // 0 means no limit and gives undefined, so the card shows no "save up to" text; a maximum of 50
  // gives 50. A fixed amount is returned as it is.
  return discountAmountType === 'amount' ? discountAmount : maxDiscountAmount || undefined;
}

/** Texts for coupons that only some customers may use, by `couponType`. */
const restrictions: Record<string, TextKey> = {
  first_booking: 'coupon_first_booking',
  pro_member: 'coupon_pro_member',
};

interface VoucherProps {
  coupon: CouponModel;
  isExpired?: boolean;
  onUse?: () => unknown;
}

/** Card of a coupon with a button that applies it to the cart. */
export const Voucher = observer(function Voucher({ coupon, isExpired = false, onUse }: VoucherProps) {
  const coupons = find(CouponController);
  const id = useId();
  const { couponCode = '', couponType = '', isUsed, discount } = coupon;
  const { endDate, discountAmount = 0, discountAmountType, minPurchase = 0 } = discount ?? {};
  const saving = savingOf(coupon);
  const end = readWallClock(endDate);
  // Compares without regard to case, as the controller does. With no coupon in the cart the left
  // side is undefined, which never equals the empty string of a coupon without a code.
  const isApplied = coupons.appliedCode?.toLowerCase() === couponCode.toLowerCase();
  // The order decides which label wins: an expired coupon says so even if it was used, and a used
  // coupon that is in the cart shows as applied. Only undefined brings up the button.
  const state = isExpired ? t('expired') : isApplied ? t('applied') : isUsed ? t('used') : undefined;
  return (
    <article className={`card large-letters:flex-wrap flex gap-3.5 p-4 ${isExpired ? 'opacity-60' : ''}`}>
      <span className="bg-soft text-accent grid size-12 shrink-0 place-items-center rounded-full">
        <TicketPercent size={24} strokeWidth={1.7} aria-hidden />
      </span>
      <div className="large-letters:basis-3/5 min-w-0 flex-1">
        <p className="font-medium">{PriceConverter.percentageOrAmount(discountAmount, discountAmountType)}</p>
        <p
          id={id}
          className="border-brand/40 text-brand my-1.5 inline-block rounded-md border border-dashed px-2.5 py-0.5 font-medium wrap-anywhere"
        >
          {couponCode}
        </p>
        <p className="text-hint text-small">
          {restrictions[couponType] && (
            <span className="text-ink block font-medium">{t(restrictions[couponType])}</span>
          )}
          {saving !== undefined && t('to_save_upto', { amount: PriceConverter.exactly(saving) })}
          {minPurchase > 0 && (
            <span className="block">
              {t('valid_for_minimum_booking_amount_of', { amount: PriceConverter.exactly(minPurchase) })}
            </span>
          )}
          {end && (
            <span className="block">
              {richText(t('valid_till'), { day: <span lang="en">{dayText(end)}</span> })}
            </span>
          )}
        </p>
      </div>
      {state ? (
        <span className="text-hint text-small self-center">{state}</span>
      ) : (
        <Button
          small
          look="outlined"
          about={id}
          className="ms-auto min-h-11 self-center"
          busy={coupons.changing === couponCode}
          disabled={coupons.changing !== undefined && coupons.changing !== couponCode}
          onClick={() => whenDone(coupons.applyCoupon(couponCode, coupon), () => onUse?.())}
        >
          {t('use')}
        </Button>
      )}
    </article>
  );
});
