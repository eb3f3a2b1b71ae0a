/*
 * Shows the coupon applied to the cart with the amount it saves, or an invitation to add one. Code
 * and progress come from the shared CouponController, and the discount from the checkout's price.
 * Adding or changing goes through the coupon panel, while removal happens here and may lead on to
 * a question about paying by wallet.
 */
import { TicketPercent, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useId } from 'react';

import { openCoupons } from '#/customer/feature/coupon/coupon-bottom-sheet-widget';
import { CouponController } from '#/customer/feature/coupon/coupon-controller';
import { askToPayByWallet } from '#/customer/feature/payment/wallet-payment-confirm-dialog';
import { whenDone } from '#/shared/api/change';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Spinner } from '#/ui/status/spinner';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import type { CheckOutController } from './check-out-controller';

/** The cart's coupon, or a button to add one. */
export const ShowVoucher = observer(function ShowVoucher({ checkout }: { checkout: CheckOutController }) {
  const coupons = find(CouponController);
  const { appliedCode } = coupons;
  // Names the text that the button at the end refers to. Only one of the two branches is rendered,
  // so the id occurs once, on either the code or the prompt.
  const id = useId();
  const remove = async () => {
    // Has to be read before the removal, because destructuring copies the value of this moment.
    // Read afterwards, it would equal the new value and the comparison below could not notice a
    // change.
    const { isCoveredByWallet } = checkout.payment;
    // Remembers the page on which the removal started, since the customer may go elsewhere while
    // it runs.
    const { here } = navigator;
    await whenDone(coupons.removeCoupon(), () => {
      // True only if the removal itself ended the wallet's cover: true before and false after
      // gives true, while false before gives false whatever follows. The second read goes through
      // checkout.payment again to get the current value.
      const isTooSmall = isCoveredByWallet && !checkout.payment.isCoveredByWallet;
      // The question is skipped once the customer has left the page, so that it doesn't open over
      // an unrelated one.
      return isTooSmall && !here.isLeft && askToPayByWallet(checkout.payment);
    });
  };
  return (
    <section className="card flex min-h-16 items-center gap-3 px-4 py-2">
      <TicketPercent size={22} strokeWidth={1.7} aria-hidden className="text-accent shrink-0" />
      {appliedCode ? (
        <>
          <p className="min-w-0 flex-1">
            <b id={id} className="font-medium wrap-anywhere">
              {appliedCode}
            </b>
            <span className="text-hint text-small block">
              {t('coupon_saves', { amount: PriceConverter.exactly(checkout.price.couponDiscount) })}
            </span>
          </p>
          <button
            type="button"
            aria-label={`${word('remove')}: ${appliedCode}`}
            disabled={coupons.changing !== undefined}
            className="icon-button text-danger size-11"
            onClick={() => void remove()}
          >
            {coupons.changing === '' ? <Spinner size={18} /> : <X size={20} />}
          </button>
        </>
      ) : (
        <span id={id} className="flex-1">
          {t('have_a_coupon')}
        </span>
      )}
      <Button look="plain" about={id} className="-me-2 shrink-0" onClick={() => openCoupons()}>
        {t(appliedCode ? 'change' : 'add')}
      </Button>
    </section>
  );
});
