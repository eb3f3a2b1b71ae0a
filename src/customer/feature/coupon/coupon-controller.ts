import { observable } from 'mobx';

import { CartController } from '#/customer/feature/cart/cart-controller';
import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { type ChangeOptions, change, type Outcome, whenDone } from '#/shared/api/change';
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

const isSameCode = (one = '', other = '') => one.toLowerCase() === other.toLowerCase();

/** The customer's coupons, and the one in the cart. The methods show their messages themselves. */
export class CouponController {
  readonly coupons = new Load<{ active: readonly CouponModel[]; expired: readonly CouponModel[] }>();
  /** Code of the coupon that is being applied; an empty string while one is being removed. */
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

  get appliedCode() {
    return this.cart.cartList[0]?.couponCode || undefined;
  }

  /**
   * Applies a coupon. `picked` is the coupon from the list; it is missing if the customer has typed the code.
   */
  applyCoupon(code: string, picked?: CouponModel): Promise<Outcome> {
    const refused = this.whyNot(code, picked);
    if (refused) {
      showMessage(refused);
      return Promise.resolve(false);
    }
    return this.change(code.trim(), () => this.repo.applyCoupon(code.trim()), {
      codes: ['coupon_applied_200'],
      doneText: t('coupon_applied_successfully'),
    });
  }

  removeCoupon() {
    return this.change('', () => this.repo.removeCoupon(), {
      codes: ['default_update_200'],
      doneText: t('coupon_removed_successfully'),
    });
  }

  /** Sends a request that applies the coupon `code`, or removes the current coupon if `code` is empty. */
  private async change(code: string, send: () => Promise<Answer>, how: ChangeOptions): Promise<Outcome> {
    if (this.changing !== undefined) return false;
    this.changing = code;
    const isDone = () => this.cart.whether(([line]) => isSameCode(line?.couponCode, code));
    const outcome = await whenDone(change(send(), { ...how, isDone }), () => {
      // Reload the list of coupons too, because it shows which ones are used.
      void this.getCouponList();
      return this.cart.getCartListFromServer();
    });
    this.changing = undefined;
    return outcome;
  }

  /** Returns why the coupon can't be applied, as far as the app knows without asking the server. */
  private whyNot(code: string, picked: CouponModel | undefined) {
    const { cartList: lines } = this.cart;
    if (!code.trim()) return t('select_a_coupon');
    if (!morvaneSession.isLoggedIn) return t('please_login_to_use_coupon');
    if (lines.length === 0) return t('looks_like_no_service_is_added_to_your_cart');
    const { minPurchase = 0 } = picked?.discount ?? {};
    const sum = lines.reduce((whole, { serviceCost = 0, quantity = 1 }) => whole + serviceCost * quantity, 0);
    return sum >= minPurchase
      ? undefined
      : t('valid_for_minimum_booking_amount_of', { amount: PriceConverter.exactly(minPurchase) });
  }
}
