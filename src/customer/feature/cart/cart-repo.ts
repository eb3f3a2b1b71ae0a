/*
 * Builds the requests that read and change the server's cart, and hands their promises back
 * without looking at the responses, which `CartController` interprets. Reading goes through
 * `fetchData`, so the caller picks the data source, while changes go straight to `apiClient`. Each
 * request that reads or changes the cart carries the guest id.
 */
import { path } from '#/shared/api/path';
import { guestId } from '#/shared/session/guest-id';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

import { type CartModel, CartModelBody } from './cart-models';

export class CartRepo extends DataSyncRepo {
  getCartListFromServer(source: DataSourceEnum) {
    return this.fetchData(path`/api/v1/customer/cart/list?limit=100&offset=1&&guest_id=${guestId()}`, source);
  }

  /**
   * `CartModelBody` declares the quantity as text, so a quantity of 2 is sent as "2". The explicit
   * `providerId` is what the body carries, not the `provider` object of the line.
   */
  addToCartListToServer(line: CartModel, providerId?: string) {
    const body = { ...line, quantity: String(line.quantity), providerId, guestId: guestId() };
    return this.apiClient.postData('/api/v1/customer/cart/add', CartModelBody.toJson(body));
  }

  getProviderBasedOnSubcategory(subCategoryId: string) {
    return this.apiClient.getData(
      path`/api/v1/customer/provider/list-by-sub-category?sub_category_id=${subCategoryId}`,
    );
  }

  /** Sets the cart's provider. With an empty id, Morvane chooses one. */
  updateProvider(providerId: string) {
    return this.apiClient.postData('/api/v1/customer/cart/update/provider', {
      provider_id: providerId,
      _method: 'put',
      guest_id: guestId(),
    });
  }

  /**
   * The quantity is the new total, not a difference: going from 2 to 3 sends 3.
   */
  updateCartQuantity(lineId: string, quantity: number) {
    return this.apiClient.postData(
      path`/api/v1/customer/cart/update-quantity/${lineId}?guest_id=${guestId()}`,
      { quantity, _method: 'put' },
    );
  }

  removeCartFromServer(lineId: string) {
    return this.apiClient.postData(path`/api/v1/customer/cart/remove/${lineId}?guest_id=${guestId()}`, {
      _method: 'delete',
    });
  }

  removeAllCartFromServer() {
    return this.apiClient.postData(path`/api/v1/customer/cart/data/empty?guest_id=${guestId()}`, {
      _method: 'delete',
    });
  }
}
