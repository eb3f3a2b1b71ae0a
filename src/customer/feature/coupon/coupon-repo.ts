/*
 * Sends the coupon requests: one reads the list, the others put a coupon on the cart or take it
 * off.
 */
import { ApiClient } from '#/customer/api/api-client';
import { withQuery } from '#/shared/api/path';
import { guestId } from '#/shared/session/guest-id';
import { find } from '#/ui/registry';

export class CouponRepo {
  private readonly apiClient = find(ApiClient);

  getCouponList() {
    return this.apiClient.getData('/api/v1/customer/coupon?limit=100&offset=1');
  }

  /**
   * Sends the guest id along with the code, as removal does. The caller trims the code first.
   */
  applyCoupon(couponCode: string) {
    return this.apiClient.postData('/api/v1/customer/coupon/apply', {
      coupon_code: couponCode,
      guest_id: guestId(),
    });
  }

  /**
   * Changes the cart although it goes through a GET helper, so don't repeat or prefetch it like a
   * read.
   */
  removeCoupon() {
    return this.apiClient.changeByGet(withQuery('/api/v1/customer/coupon/remove', { guest_id: guestId() }));
  }
}
