import { observable } from 'mobx';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { succeeded } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { PriceConverter } from '#/shared/money/price-converter';
import { many, one, record } from '#/shared/records/record';
import { morvaneSession } from '#/shared/session/session';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CouponModel } from './coupon-model';
import { CouponRepo } from './coupon-repo';

const Coupons = record({ data: many(CouponModel) });
const CouponLists = record({ activeCoupons: one(Coupons), expiredCoupons: one(Coupons) });

const isSameCode = (one = '', other = '') => one.toLowerCase() === other.trim().toLowerCase();

/** The customer's coupons, and the one in the cart. It tells itself how things went. */
export class CouponController {
  readonly coupons = new Load<{ active: readonly CouponModel[]; expired: readonly CouponModel[] }>();
  /** The code that is on its way into the cart; empty while one is taken out. */
  @observable accessor changing: string | undefined;
  private readonly repo = find(CouponRepo);
  private readonly cart = find(CartController);

  getCouponList() {
    return this.coupons.from(() =>
      ask(this.repo.getCouponList(), (content) => {
        const { activeCoupons, expiredCoupons } = CouponLists.fromJson(content);
        return { active: activeCoupons?.data ?? [], expired: expiredCoupons?.data ?? [] };
      }),
    );
  }

  /** The code that makes the cart cheaper now. */
  get appliedCode() {
    return this.cart.cartList[0]?.couponCode || undefined;
  }

  /** True once the cart has its new price. */
  applyCoupon(code: string) {
    return this.change(code, async () => {
      const refused = this.whyNot(code);
      if (refused) return refuse(refused);
      const answer = await this.repo.applyCoupon(code.trim());
      if (!succeeded(answer, 'coupon_applied_200'))
        return refuse(answer.message || t('can_not_apply_coupon'));
      await this.cart.getCartListFromServer();
      showMessage(t('coupon_applied_successfully'), { type: 'success', toast: true });
      return true;
    });
  }

  removeCoupon() {
    return this.change('', async () => {
      const answer = await this.repo.removeCoupon();
      if (!succeeded(answer, 'default_update_200'))
        return refuse(answer.message || t('connection_to_api_server_failed'));
      await this.cart.getCartListFromServer();
      showMessage(t('coupon_removed_successfully'), { type: 'success', toast: true });
      return true;
    });
  }

  private async change(code: string, act: () => Promise<boolean>) {
    if (this.changing !== undefined) return false;
    this.changing = code;
    try {
      const isChanged = await act();
      // Which ones are used has changed too.
      if (isChanged) void this.getCouponList();
      return isChanged;
    } finally {
      this.changing = undefined;
    }
  }

  /** What is plain without asking the server. Of a code that isn't in the list only the server knows the rule. */
  private whyNot(code: string) {
    if (!code.trim()) return t('select_a_coupon');
    if (!morvaneSession.isLoggedIn) return t('please_login_to_use_coupon');
    if (this.cart.cartList.length === 0) return t('looks_like_no_service_is_added_to_your_cart');
    const known = this.coupons.value?.active.find(({ couponCode }) => isSameCode(couponCode, code));
    const { minPurchase = 0 } = known?.discount ?? {};
    const isEnough = this.cart.cartList.some(({ totalCost = 0 }) => totalCost >= minPurchase);
    return isEnough
      ? undefined
      : t('valid_for_minimum_booking_amount_of', { amount: PriceConverter.inFull(minPurchase) });
  }
}

function refuse(reason: string) {
  showMessage(reason, { toast: true });
  return false;
}
