import { observable, observableRef, when } from 'mobx';

import { configuration } from '#/customer/api/configuration';
import { pages } from '#/customer/pages';
import { savedAddress } from '#/shared/address/saved-address';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { change, whenDone, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { untilOneFails } from '#/shared/api/until-one-fails';
import { follow } from '#/shared/news/follow';
import { isUnavailable } from '#/shared/provider/availability';
import type { Service } from '#/shared/service/service-model';
import { morvaneSession } from '#/shared/session/session';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AnalyticsHelper } from './analytics-helper';
import { askToReplaceCart } from './ask-to-replace-cart';
import { Cart, type CartModel } from './cart-models';
import { CartRepo } from './cart-repo';
import { displacedLines } from './displaced-lines';

/** Reads the server's response, which may be null if there is no cart. */
const readCart = (content: unknown) => Cart.read(content ?? {});

/**
 * The app's copy of the server's cart, and the quantities that the customer chooses for a service before
 * adding it.
 */
export class CartController {
  readonly cart = new Load<Cart>();
  /** Whether a request that adds items to the cart is running. */
  @observable accessor isLoading = false;
  /** Id of the cart item that is being changed. */
  @observable accessor changingLine: string | undefined;
  @observableRef private accessor service: Service | undefined;
  private isOrdered = false;
  /** Quantity changes that aren't in the cart yet, by `variantKey`, such as 1 for one more. */
  private readonly changes = observable.map<string, number>();

  private readonly repo = find(CartRepo);
  // Reload the cart when the wallet or the subscription changes, because the server's response about the cart
  // contains the wallet's balance and the subscription's discount.
  private readonly stopFollowing = follow(
    ['wallet', 'plan'],
    () => !this.isOrdered && this.getCartListFromServer(),
  );

  constructor() {
    void this.getCartListFromServer();
  }

  dispose() {
    this.stopFollowing();
  }

  /** Whether the user may have a cart. Guests may only have one if Morvane accepts bookings from guests. */
  get isAllowed() {
    return morvaneSession.isLoggedIn || configuration().guestCheckout !== false;
  }

  /** Items in the cart. Empty until the cart has loaded. */
  get cartList(): readonly CartModel[] {
    return this.cart.value?.cart?.data ?? [];
  }

  /** The provider that the customer has chosen for the cart; undefined if Morvane is to choose one. */
  get preselectedProvider() {
    return this.cartList[0]?.provider;
  }

  get subcategoryId() {
    return this.cartList[0]?.subCategoryId ?? '';
  }

  /** Whether the cart's provider accepts no bookings at the moment. */
  checkProviderUnavailability() {
    return this.preselectedProvider !== undefined && isUnavailable(this.preselectedProvider);
  }

  /** Whether a service can be added: all services in a cart must have the same subcategory. */
  takes({ subCategoryId }: Pick<CartModel, 'subCategoryId'>) {
    return this.cartList.every((line) => line.subCategoryId === subCategoryId);
  }

  async getCartListFromServer(): Promise<Cart | undefined> {
    if (!this.isAllowed) {
      this.cart.set({});
      return this.cart.value;
    }
    const cart = await this.cart.from(
      DataSyncHelper.ask((source) => this.repo.getCartListFromServer(source), readCart),
    );
    return cart && (await this.restoreDisplacedLines()) ? this.getCartListFromServer() : cart;
  }

  /** Loads the cart again. Returns false if that fails. */
  async refresh() {
    await this.getCartListFromServer();
    // Another caller may have started a newer request meanwhile, so wait for its response too.
    await when(() => !this.cart.loading);
    return !this.cart.failed;
  }

  /**
   * Waits for the response to an order or a payment. Until then the cart isn't reloaded: the server has
   * already emptied it, but the page should still show the services.
   */
  async whileOrdered<T>(answer: Promise<T>): Promise<T> {
    this.isOrdered = true;
    try {
      return await answer;
    } finally {
      this.isOrdered = false;
    }
  }

  updateCartQuantityToApi({ id = '' }: CartModel, quantity: number) {
    const send = () => this.repo.updateCartQuantity(id, quantity);
    return this.changeLine(id, send, (line) => line?.quantity === quantity);
  }

  removeCartFromServer({ id = '' }: CartModel) {
    return this.changeLine(
      id,
      () => this.repo.removeCartFromServer(id),
      (line) => !line,
    );
  }

  private async changeLine(
    id: string,
    send: () => Promise<Answer>,
    isSo: (line: CartModel | undefined) => boolean,
  ) {
    if (this.changingLine !== undefined) return false;
    this.changingLine = id;
    const coupon = this.cartList[0]?.couponCode;
    const sent = send();
    const outcome = await change(sent, {
      isDone: () => this.whether((lines) => isSo(lines.find((line) => line.id === id))),
    });
    const answer = await sent;
    const now = Cart.fromJson(answer.content);
    if (now.cart) this.cart.set(now);
    // If the server refuses the change, another phone may have changed the cart, so load it again.
    else if (outcome === false && !answer.isOutage) await this.getCartListFromServer();
    else await whenDone(outcome, () => this.getCartListFromServer());
    this.changingLine = undefined;
    const [left] = this.cartList;
    // The server removes the coupon from a cart that has become too cheap for it. Tell the customer, because
    // the price is higher without it.
    if (coupon && left && !left.couponCode) showMessage(t('coupon_removed_successfully'), { type: 'info' });
    return outcome;
  }

  /** Sets the cart's provider. Without an id, Morvane chooses one. */
  updateProvider(providerId = '') {
    const chosen = change(this.repo.updateProvider(providerId), {
      isDone: () => this.whether(([line]) => (line?.provider?.id ?? '') === providerId),
    });
    return whenDone(chosen, () => this.getCartListFromServer());
  }

  /** Loads the cart and checks its items with `isSo`, to find out whether a change has reached the server. */
  whether(isSo: (lines: Lines) => boolean) {
    const answer = this.repo.getCartListFromServer('client') as Promise<Answer>;
    return whether(ask(answer, readCart), ({ cart }) => isSo(cart?.data ?? []));
  }

  async holdsSomething() {
    await this.ensureLoaded();
    return this.cartList.length > 0;
  }

  removeAllCartItem() {
    const emptied = change(this.repo.removeAllCartFromServer(), {
      isDone: () => this.whether((lines) => lines.length === 0),
    });
    return whenDone(emptied, () => {
      displacedLines.forget();
      this.cart.set({});
      void this.getCartListFromServer();
    });
  }

  /**
   * Prepares the sheet in which the customer chooses quantities of a service, starting with those in the
   * cart.
   */
  setInitialCartList(service: Service) {
    this.service = service;
    this.changes.clear();
  }

  /**
   * All variations of the service for which the customer is choosing quantities, each with its chosen
   * quantity.
   */
  get initialCartList(): readonly CartModel[] {
    const { id, categoryId, subCategoryId, variationsAppFormat } = this.service ?? {};
    return (variationsAppFormat?.zoneWiseVariations ?? []).map(({ variantKey = '', price }) => {
      const line = { serviceId: id, categoryId, subCategoryId, variantKey, serviceCost: price };
      const quantity = (this.inCart(line)?.quantity ?? 0) + (this.changes.get(variantKey) ?? 0);
      return { ...line, quantity: Math.max(0, quantity) };
    });
  }

  /** Whether the customer has changed a service variation's quantity, and at least one quantity isn't 0. */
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
   * Sends the changed quantities of the service. Returns true once the server has stored them all. After a
   * failure, `changes` keeps those that the server hasn't stored.
   */
  async addMultipleCartToServer(providerId?: string): Promise<boolean> {
    if (this.isLoading || !this.hasQuantity) return false;
    this.isLoading = true;
    try {
      if (!(await this.ensureLoaded())) return false;
      const added = this.takes(this.service ?? {})
        ? await this.sendChanges(providerId)
        : await askToReplaceCart(() => this.replaceLines(providerId));
      if (added) this.reportSale();
      // Loading the cart also restores the old items after a failed replacement.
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

  /** Waits until the cart has loaded. Returns false if that fails. */
  private async ensureLoaded() {
    await when(() => !this.cart.loading);
    const isKnown = this.cart.value && this.cartList.every(({ id }) => id);
    return Boolean(isKnown || (await this.getCartListFromServer()));
  }

  private inCart(line: CartModel) {
    return this.cartList.find(isLike(line));
  }

  private async sendChanges(providerId?: string) {
    const wanted = this.initialCartList;
    const isSent = await this.add(this.changedLines(providerId), holds(wanted));
    if (isSent && this.changes.size === 0) return true;
    // Keep in `changes` only the quantities that the server hasn't stored.
    await this.getCartListFromServer();
    this.changes.clear();
    for (const line of wanted) {
      const missing = quantityOf(line) - quantityOf(this.inCart(line));
      if (missing !== 0) this.changes.set(line.variantKey ?? '', missing);
    }
    return isSent;
  }

  private async add(requests: Iterable<Promise<Answer>>, isThere: (lines: Lines) => boolean) {
    const added = change(untilOneFails(requests), { isDone: () => this.whether(isThere) });
    const outcome = await whenDone(added, () =>
      showMessage(t('successfully_added_to_cart'), {
        type: 'success',
        action: { label: t('cart'), run: () => void navigator.to(pages.cart({})) },
      }),
    );
    // `outcome` is an object while it is unknown whether the server has added the items.
    if (typeof outcome === 'object') void whenDone(outcome, () => this.getCartListFromServer());
    return outcome === true;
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
      this.showStoredLines(
        before
          ? this.cartList.map((one) => (one === before ? { ...one, quantity } : one))
          : [...this.cartList, line],
      );
      this.changes.delete(variantKey);
    }
  }

  /**
   * Empties the cart and fills it by another request, such as one that repeats an earlier booking. Returns
   * false if that fails.
   */
  async replaceWith(send: () => Promise<Answer>) {
    if (isOutOfReach()) return false;
    const before = new Set(this.cartList.map(({ id }) => id));
    this.isLoading = true;
    try {
      return await this.replace(this.emptyAnd(send), (lines) => lines.some(({ id }) => !before.has(id)));
    } finally {
      this.isLoading = false;
    }
  }

  private async replaceLines(providerId?: string) {
    const lines = this.initialCartList;
    if (!(await this.replace(this.refill(lines, providerId), holds(lines)))) return false;
    this.showStoredLines(lines);
    this.changes.clear();
    return true;
  }

  /**
   * Replaces the items in the cart. If that fails, restores the old items, now or when the network is back.
   */
  private async replace(requests: Iterable<Promise<Answer>>, isThere: (lines: Lines) => boolean) {
    if (this.cartList.length > 0) displacedLines.keep(this.cartList);
    const isReplaced = await this.add(requests, isThere);
    if (isReplaced) displacedLines.forget();
    else await untilOneFails(this.refill(displacedLines.read()));
    if (!isReplaced) await this.getCartListFromServer();
    return isReplaced;
  }

  private *emptyAnd(send: () => Promise<Answer>) {
    if (this.cartList.length > 0) yield this.repo.removeAllCartFromServer();
    yield send();
  }

  private *refill(lines: Lines, providerId?: string) {
    yield this.repo.removeAllCartFromServer();
    yield* this.additions(lines, providerId);
  }

  private *additions(lines: Lines, providerId?: string) {
    for (const line of lines)
      if (line.quantity) yield this.repo.addToCartListToServer(line, providerId ?? line.provider?.id);
  }

  /** Shows items that the server has just stored. Their prices are missing until the cart is loaded again. */
  private showStoredLines(lines: Lines) {
    this.cart.set({ ...this.cart.value, cart: { data: lines.filter(({ quantity }) => quantity) } });
  }

  /** Puts the old items back if replacing them in the cart failed. Returns true if the cart has changed. */
  private async restoreDisplacedLines() {
    const lines = displacedLines.read();
    if (this.isLoading || lines.length === 0) return false;
    // If the customer has added other items since the cart was emptied, don't put the old ones back.
    const isOld = this.cartList.every((line) => lines.some(isLike(line)));
    const missing = isOld ? lines.filter((line) => !this.inCart(line)) : [];
    const answer = await untilOneFails(this.additions(missing));
    if (answer.isOutage) return false;
    displacedLines.forget();
    if (!succeeded(answer)) ApiChecker.checkApi(answer);
    return missing.length > 0;
  }
}

/** Returns true, and tells the customer, if the saved address is outside all service zones. */
export function isOutOfReach() {
  if (savedAddress.read()?.zoneId !== '') return false;
  showMessage(t('service_not_available_in_this_area'), { type: 'info' });
  return true;
}

type Lines = readonly CartModel[];

/** Returns a function that checks whether a cart item has the same service and variation. */
const isLike =
  ({ serviceId, variantKey }: CartModel) =>
  (line: CartModel) =>
    line.serviceId === serviceId && line.variantKey === variantKey;

const quantityOf = (line: CartModel | undefined) => line?.quantity ?? 0;

/** Returns a function that checks whether a cart has all wanted items in the wanted quantities. */
const holds = (wanted: Lines) => (lines: Lines) =>
  wanted.every((line) => quantityOf(lines.find(isLike(line))) === quantityOf(line));
