import { observable, observableRef, when } from 'mobx';

import { configuration } from '#/customer/api/configuration';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { Load } from '#/shared/api/load';
import type { Service } from '#/shared/service/service-model';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AnalyticsHelper } from './analytics-helper';
import { askToReplaceCart } from './ask-to-replace-cart';
import { Cart, type CartModel } from './cart-models';
import { CartRepo } from './cart-repo';

/** The app's copy of the cart that the server holds, and the quantities in the open sheet of a service. */
export class CartController {
  readonly cart = new Load<Cart>();
  /** While the sheet's quantities are on their way. */
  @observable accessor isLoading = false;
  @observableRef private accessor service: Service | undefined;
  /** By how much the sheet changes what the cart holds of a variation. */
  private readonly changes = observable.map<string, number>();
  /** What a replacement took out of the cart and didn't replace. */
  private displaced: readonly CartModel[] = [];

  private readonly repo = find(CartRepo);

  /** The lines of the cart; without any before it has been loaded. */
  get cartList(): readonly CartModel[] {
    return this.cart.value?.cart?.data ?? [];
  }

  /** Who does the work, when the customer chose somebody. */
  get preselectedProvider() {
    return this.cartList[0]?.provider;
  }

  async getCartListFromServer(): Promise<Cart | undefined> {
    const cart = await this.cart.from(
      DataSyncHelper.ask((source) => this.repo.getCartListFromServer(source), Cart.read),
    );
    return cart && (await this.putBack()) ? this.getCartListFromServer() : cart;
  }

  /** False when the server didn't empty it. */
  async removeAllCartItem() {
    const answer = await this.repo.removeAllCartFromServer();
    if (!succeeded(answer)) return false;
    this.displaced = [];
    this.cart.set({});
    void this.getCartListFromServer();
    return true;
  }

  /** Begins the sheet of a service. */
  setInitialCartList(service: Service) {
    this.service = service;
    this.changes.clear();
  }

  /** The sheet's lines, one for each variation; they start with what the cart holds. */
  get initialCartList(): readonly CartModel[] {
    const { id, categoryId, subCategoryId, variationsAppFormat } = this.service ?? {};
    return (variationsAppFormat?.zoneWiseVariations ?? []).map(({ variantKey = '', price }) => {
      const line = { serviceId: id, categoryId, subCategoryId, variantKey, serviceCost: price };
      const quantity = (this.inCart(line)?.quantity ?? 0) + (this.changes.get(variantKey) ?? 0);
      return { ...line, quantity: Math.max(0, quantity) };
    });
  }

  /** Whether the sheet has something to send. */
  get hasQuantity() {
    return this.changes.size > 0 && this.initialCartList.some(({ quantity = 0 }) => quantity > 0);
  }

  updateQuantity(index: number, increment: boolean) {
    const line = this.initialCartList[index];
    if (!line) return;
    const { variantKey = '', quantity = 0 } = line;
    this.changes.set(variantKey, quantity + (increment ? 1 : -1) - (this.inCart(line)?.quantity ?? 0));
  }

  /**
   * Sends the quantities that the sheet changed. True once the server has confirmed them all; otherwise the customer has
   * been told, and the sheet keeps what is still to be sent.
   */
  async addMultipleCartToServer(providerId?: string): Promise<boolean> {
    if (this.isLoading || !this.hasQuantity) return false;
    this.isLoading = true;
    try {
      // What the cart holds decides what has to be sent.
      await when(() => !this.cart.loading);
      const isKnown = this.cart.value && this.cartList.every(({ id }) => id);
      if (!isKnown && !(await this.getCartListFromServer())) return false;
      const { subCategoryId } = this.service ?? {};
      const isOtherKind = this.cartList.some((line) => line.subCategoryId !== subCategoryId);
      const added = isOtherKind
        ? await askToReplaceCart(() => this.replaceLines(providerId))
        : await this.send(this.sendChanges(providerId));
      if (added) {
        this.displaced = [];
        this.reportSale();
        void this.getCartListFromServer();
        showMessage(t('successfully_added_to_cart'), { type: 'success' });
      }
      return added;
    } finally {
      this.isLoading = false;
    }
  }

  private reportSale() {
    const { id: itemId = '', name: itemName = '' } = this.service ?? {};
    const { currencyCode: currency = '$' } = configuration();
    for (const { quantity = 0, serviceCost: price = 0 } of this.initialCartList)
      if (quantity > 0) void AnalyticsHelper.logAddToCart({ currency, itemId, itemName, quantity, price });
  }

  private inCart({ serviceId, variantKey }: CartModel) {
    return this.cartList.find((line) => line.serviceId === serviceId && line.variantKey === variantKey);
  }

  private *sendChanges(providerId?: string) {
    const isOther = providerId && this.cartList.length > 0 && providerId !== this.preselectedProvider?.id;
    if (isOther) yield this.repo.updateProvider(providerId);
    for (const line of this.initialCartList) {
      const { quantity = 0, variantKey = '' } = line;
      const before = this.inCart(line);
      if (quantity === (before?.quantity ?? 0)) continue;
      if (!before) yield this.repo.addToCartListToServer(line, providerId);
      else if (quantity > 0) yield this.repo.updateCartQuantity(before.id ?? '', quantity);
      else yield this.repo.removeCartFromServer(before.id ?? '');
      this.hold(
        before
          ? this.cartList.map((one) => (one === before ? { ...one, quantity } : one))
          : [...this.cartList, line],
      );
      this.changes.delete(variantKey);
    }
  }

  private async replaceLines(providerId?: string) {
    const lines = this.initialCartList;
    if (!(await this.send(this.refill(lines, providerId), this.cartList))) return false;
    this.hold(lines);
    this.changes.clear();
    return true;
  }

  private *refill(lines: readonly CartModel[], providerId?: string) {
    yield this.repo.removeAllCartFromServer();
    for (const line of lines) if (line.quantity) yield this.repo.addToCartListToServer(line, providerId);
  }

  /** The server has confirmed these lines; what else it knows about them comes with the next load. */
  private hold(lines: readonly CartModel[]) {
    this.cart.set({ ...this.cart.value, cart: { data: lines.filter(({ quantity }) => quantity) } });
  }

  /** Tells about the first request that failed, and loads the cart anew to show how far things went. */
  private async send(requests: Iterable<Promise<Answer>>, displaced = this.displaced) {
    const failure = await firstFailure(requests);
    if (!failure) return true;
    this.displaced = displaced;
    ApiChecker.checkApi(failure);
    await this.getCartListFromServer();
    return false;
  }

  /** A cart that was emptied for lines that never came gets its own back. True when it did. */
  private async putBack() {
    const { displaced } = this;
    this.displaced = [];
    const [first] = displaced;
    if (!first || first.subCategoryId === this.cartList[0]?.subCategoryId) return false;
    const failure = await firstFailure(this.refill(displaced, first.provider?.id));
    if (failure) this.displaced = displaced;
    return !failure;
  }
}

/** Makes one request after the other until one fails, and gives that one's answer. */
async function firstFailure(requests: Iterable<Promise<Answer>>) {
  for (const request of requests) {
    const answer = await request;
    if (!succeeded(answer)) return answer;
  }
  return undefined;
}
