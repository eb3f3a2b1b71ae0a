import { observable, observableRef, when } from 'mobx';

import { configuration } from '#/customer/api/configuration';
import { onConnectivity } from '#/platform/connectivity';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { Load } from '#/shared/api/load';
import { isUnavailable } from '#/shared/provider/availability';
import type { Service } from '#/shared/service/service-model';
import { morvaneSession } from '#/shared/session/session';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AnalyticsHelper } from './analytics-helper';
import { askToReplaceCart } from './ask-to-replace-cart';
import { Cart, type CartModel } from './cart-models';
import { CartRepo } from './cart-repo';
import { displacedLines } from './displaced-lines';

/**
 * The app's copy of the cart that the server holds, and the quantities in the open sheet of a service. It is loaded as
 * soon as anything needs it, and again when the connection is back.
 */
export class CartController {
  readonly cart = new Load<Cart>();
  /** While the sheet's quantities are on their way. */
  @observable accessor isLoading = false;
  /** The line whose new quantity is on its way. */
  @observable accessor changingLine: string | undefined;
  @observableRef private accessor service: Service | undefined;
  /** By how much the sheet changes what the cart holds of a variation. */
  private readonly changes = observable.map<string, number>();

  private readonly repo = find(CartRepo);
  private readonly stopHearing = onConnectivity((online) => {
    if (online) void this.getCartListFromServer();
  });

  constructor() {
    void this.getCartListFromServer();
  }

  dispose() {
    this.stopHearing();
  }

  /** Guests have a cart where the business lets them check out. */
  get isAllowed() {
    return morvaneSession.isLoggedIn || configuration().guestCheckout !== false;
  }

  /** The lines of the cart; without any before it has been loaded. */
  get cartList(): readonly CartModel[] {
    return this.cart.value?.cart?.data ?? [];
  }

  /** Who does the work, when the customer chose somebody. */
  get preselectedProvider() {
    return this.cartList[0]?.provider;
  }

  get subcategoryId() {
    return this.cartList[0]?.subCategoryId ?? '';
  }

  /** Whether who was chosen takes no bookings now. */
  checkProviderUnavailability() {
    return this.preselectedProvider !== undefined && isUnavailable(this.preselectedProvider);
  }

  /** Whether a service can join what the cart holds, which is all of one kind. */
  takes({ subCategoryId }: Pick<CartModel, 'subCategoryId'>) {
    return this.cartList.every((line) => line.subCategoryId === subCategoryId);
  }

  async getCartListFromServer(): Promise<Cart | undefined> {
    if (!this.isAllowed) {
      this.cart.set({});
      return this.cart.value;
    }
    const cart = await this.cart.from(
      DataSyncHelper.ask((source) => this.repo.getCartListFromServer(source), Cart.read),
    );
    return cart && (await this.putBack()) ? this.getCartListFromServer() : cart;
  }

  /** Asks anew. False when the server doesn't tell what its cart holds. */
  async refresh() {
    await this.getCartListFromServer();
    // Somebody else may have asked meanwhile, and gets the newer answer.
    await when(() => !this.cart.loading);
    return !this.cart.failed;
  }

  /** Changes a line that is in the cart. The line tells meanwhile that it is busy, and a refusal is told. */
  updateCartQuantityToApi({ id = '' }: CartModel, quantity: number) {
    return this.changeLine(id, async () => {
      const answer = await this.repo.updateCartQuantity(id, quantity);
      const cart = succeeded(answer) ? Cart.read(answer.content) : undefined;
      if (cart) this.cart.set(cart);
      else ApiChecker.checkApi(answer);
      return cart !== undefined;
    });
  }

  removeCartFromServer({ id = '' }: CartModel) {
    return this.changeLine(id, async () => {
      const answer = await this.repo.removeCartFromServer(id);
      if (!succeeded(answer)) ApiChecker.checkApi(answer);
      await this.getCartListFromServer();
      return succeeded(answer);
    });
  }

  private async changeLine(id: string, change: () => Promise<boolean>) {
    if (this.changingLine !== undefined) return false;
    this.changingLine = id;
    try {
      return await change();
    } finally {
      this.changingLine = undefined;
    }
  }

  /** Who does the work; without an id whoever the business finds. False when the choice wasn't taken. */
  async updateProvider(providerId = '') {
    const answer = await this.repo.updateProvider(providerId);
    if (succeeded(answer)) await this.getCartListFromServer();
    else ApiChecker.checkApi(answer);
    return succeeded(answer);
  }

  async holdsSomething() {
    await this.untilKnown();
    return this.cartList.length > 0;
  }

  /** False when the server didn't empty it. */
  async removeAllCartItem() {
    const answer = await this.repo.removeAllCartFromServer();
    if (!succeeded(answer)) return false;
    displacedLines.forget();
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
      if (!(await this.untilKnown())) return false;
      const added = this.takes(this.service ?? {})
        ? await this.sendChanges(providerId)
        : await askToReplaceCart(() => this.replaceLines(providerId));
      if (added) {
        this.reportSale();
        showMessage(t('successfully_added_to_cart'), { type: 'success' });
      }
      // With what the server makes of it, or with the old cart after a replacement that broke off.
      if (added || displacedLines.read().length > 0) void this.getCartListFromServer();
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

  /** False when the server doesn't tell what its cart holds. */
  private async untilKnown() {
    await when(() => !this.cart.loading);
    const isKnown = this.cart.value && this.cartList.every(({ id }) => id);
    return Boolean(isKnown || (await this.getCartListFromServer()));
  }

  private inCart({ serviceId, variantKey }: CartModel) {
    return this.cartList.find((line) => line.serviceId === serviceId && line.variantKey === variantKey);
  }

  private async sendChanges(providerId?: string) {
    const failure = await firstFailure(this.changedLines(providerId));
    if (!failure) return true;
    ApiChecker.checkApi(failure);
    // Shows how far things went.
    await this.getCartListFromServer();
    return false;
  }

  private *changedLines(providerId?: string) {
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

  /** Puts what `add` sends in the place of all that the cart holds. False when the old cart stays. */
  async replaceWith(add: () => Promise<Answer>) {
    this.isLoading = true;
    try {
      return await this.replace(this.emptyAnd(add));
    } finally {
      this.isLoading = false;
    }
  }

  private async replaceLines(providerId?: string) {
    const lines = this.initialCartList;
    if (!(await this.replace(this.refill(lines, providerId)))) return false;
    this.hold(lines);
    this.changes.clear();
    return true;
  }

  /** A replacement that breaks off gives the old cart back: at once, or else as soon as there is a connection. */
  private async replace(requests: Iterable<Promise<Answer>>) {
    if (this.cartList.length > 0) displacedLines.keep(this.cartList);
    const failure = await firstFailure(requests);
    if (failure) {
      ApiChecker.checkApi(failure);
      await firstFailure(this.refill(displacedLines.read()));
      await this.getCartListFromServer();
      return false;
    }
    displacedLines.forget();
    return true;
  }

  private *emptyAnd(add: () => Promise<Answer>) {
    yield this.repo.removeAllCartFromServer();
    yield add();
  }

  private *refill(lines: readonly CartModel[], providerId?: string) {
    yield this.repo.removeAllCartFromServer();
    yield* this.additions(lines, providerId);
  }

  private *additions(lines: readonly CartModel[], providerId?: string) {
    for (const line of lines)
      if (line.quantity) yield this.repo.addToCartListToServer(line, providerId ?? line.provider?.id);
  }

  /** The server has confirmed these lines; what else it knows about them comes with the next load. */
  private hold(lines: readonly CartModel[]) {
    this.cart.set({ ...this.cart.value, cart: { data: lines.filter(({ quantity }) => quantity) } });
  }

  /** Adds what a broken replacement took out of the cart and didn't give back. True when the cart has changed. */
  private async putBack() {
    const lines = displacedLines.read();
    if (this.isLoading || lines.length === 0) return false;
    // The customer may have filled the cart with something else meanwhile.
    const missing = this.takes(lines[0] ?? {}) ? lines.filter((line) => !this.inCart(line)) : [];
    const failure = await firstFailure(this.additions(missing));
    if (failure?.isFailure) return false;
    displacedLines.forget();
    if (failure) ApiChecker.checkApi(failure);
    return missing.length > 0;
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
