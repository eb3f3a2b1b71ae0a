import { DataSyncHelper } from '#/customer/api/data-sync-helper';
import { succeeded } from '#/shared/api/answer';
import { Load } from '#/shared/api/load';
import { isObject } from '#/shared/records/record';
import { find, register } from '#/ui/registry';

import { Cart, type CartModel } from './cart-models';
import { CartRepo } from './cart-repo';

const readCart = (body: unknown) => (isObject(body) ? Cart.read(body.content) : undefined);

/** The app's copy of the cart that the server holds. */
export class CartController {
  readonly cart = new Load<Cart>();

  constructor(private readonly repo: CartRepo) {}

  /** The lines of the cart; without any before it has been loaded. */
  get cartList(): readonly CartModel[] {
    return this.cart.value?.cart?.data ?? [];
  }

  getCartListFromServer() {
    return this.cart.from(DataSyncHelper.ask((source) => this.repo.getCartListFromServer(source), readCart));
  }

  /** False when the server didn't empty it. */
  async removeAllCartItem() {
    const answer = await this.repo.removeAllCartFromServer();
    if (!succeeded(answer)) return false;
    this.cart.set({});
    void this.getCartListFromServer();
    return true;
  }
}

register(CartController, () => new CartController(find(CartRepo)));
