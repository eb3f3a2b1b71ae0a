import { configuration } from '#/customer/api/configuration';
import { CouponController } from '#/customer/feature/coupon/coupon-controller';
import { sumOf } from '#/shared/money/poisha';
import { PriceConverter } from '#/shared/money/price-converter';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CartController } from './cart-controller';

/** Returns a message if the cart's price is below the minimum for a booking, or else undefined. */
export function smallestBookingProblem() {
  const { totalCost = 0 } = find(CartController).cart.value ?? {};
  const { minBookingAmount: least = 0 } = configuration();
  return totalCost < least
    ? t('minimum_booking_amount', { amount: PriceConverter.exactly(least) })
    : undefined;
}

/**
 * Returns true, and tells the customer, if the cart's price is too low for a booking. If the price would be
 * high enough without the coupon, the message offers to remove it.
 */
export function refuseSmallCart() {
  const problem = smallestBookingProblem();
  if (!problem) return false;
  const { cart, cartList } = find(CartController);
  const withoutCoupon = sumOf(cart.value?.totalCost, ...cartList.map((line) => line.couponDiscount));
  const isByCoupon = withoutCoupon >= (configuration().minBookingAmount ?? 0);
  const remove = { label: t('remove_coupon'), run: () => void find(CouponController).removeCoupon() };
  showMessage(problem, { type: 'info', action: isByCoupon ? remove : undefined });
  return true;
}
