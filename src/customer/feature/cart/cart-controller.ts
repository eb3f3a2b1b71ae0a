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

/** If there is no cart, the server may send null. */
const readCart = (content: unknown) => Cart.read(content ?? {});

/**
 * The app's copy of the server's cart, and the quantities in the open sheet of a service. The cart is loaded
 * when it is first needed, and again when the network is back.
 */
export class CartController {
  readonly cart = new Load<Cart>();
  /** Whether the sheet's quantities are being sent. */
  @observable accessor isLoading = false;
  /** Id of the cart line that is being changed. */
  @observable accessor changingLine: string | undefined;
  @observableRef private accessor service: Service | undefined;
  private isOrdered = false;
  /** Differences between the quantities in the sheet and in the cart, by `variantKey`. */
  private readonly changes = observable.map<string, number>();

  private readonly repo = find(CartRepo);
  // The response about the cart also has the wallet's balance and the subscription's discount, so follow
  // both.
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

  /** Whether the user may have a cart. Guests may if the business lets them check out. */
  get isAllowed() {
    return morvaneSession.isLoggedIn || configuration().guestCheckout !== false;
  }

  /** Lines of the cart; empty until it has loaded. */
  get cartList(): readonly CartModel[] {
    return this.cart.value?.cart?.data ?? [];
  }

  /** The provider that the customer has chosen for the cart, if any. */
  get preselectedProvider() {
    return this.cartList[0]?.provider;
  }

  get subcategoryId() {
    return this.cartList[0]?.subCategoryId ?? '';
  }

  /** Whether the chosen provider takes no bookings now. */
  checkProviderUnavailability() {
    return this.preselectedProvider !== undefined && isUnavailable(this.preselectedProvider);
  }

  /** Whether a service can be added to the cart, where all lines must have the same subcategory. */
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
    // Another caller may have started a newer request meanwhile, so wait for that one too.
    await when(() => !this.cart.loading);
    return !this.cart.failed;
  }

  /**
   * Waits for the response to an order or a payment, and doesn't reload the cart meanwhile: the server
   * empties it before it responds, and the page should still show the lines.
   */
  async whileOrdered<T>(answer: Promise<T>): Promise<T> {
    this.isOrdered = true;
    try {
      return await answer;
    } finally {
      this.isOrdered = false;
    }
  }

  /** Changes the quantity of a cart line. `changingLine` has its id until that is done. */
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
    // After a refusal, load the cart again: another phone may have changed it.
    else if (outcome === false && !answer.isOutage) await this.getCartListFromServer();
    else await whenDone(outcome, () => this.getCartListFromServer());
    this.changingLine = undefined;
    const [left] = this.cartList;
    // The server removes the coupon if the cart has become too cheap for it, so tell why the price has risen.
    if (coupon && left && !left.couponCode) showMessage(t('coupon_removed_successfully'), { type: 'info' });
    return outcome;
  }

  /** Sets the provider for the cart. Without an id, the business chooses one. */
  updateProvider(providerId = '') {
    const chosen = change(this.repo.updateProvider(providerId), {
      isDone: () => this.whether(([line]) => (line?.provider?.id ?? '') === providerId),
    });
    return whenDone(chosen, () => this.getCartListFromServer());
  }

  /** Checks the lines in the server's cart. For `isDone` in `change`. */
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

  /** Starts the sheet of a service with the quantities in the cart. */
  setInitialCartList(service: Service) {
    this.service = service;
    this.changes.clear();
  }

  /** Lines of the sheet, one for each variation. They start with the quantities in the cart. */
  get initialCartList(): readonly CartModel[] {
    const { id, categoryId, subCategoryId, variationsAppFormat } = this.service ?? {};
    return (variationsAppFormat?.zoneWiseVariations ?? []).map(({ variantKey = '', price }) => {
      const line = { serviceId: id, categoryId, subCategoryId, variantKey, serviceCost: price };
      const quantity = (this.inCart(line)?.quantity ?? 0) + (this.changes.get(variantKey) ?? 0);
      return { ...line, quantity: Math.max(0, quantity) };
    });
  }

  /** Whether the sheet has changed quantities to send. */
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
   * Sends the quantities that were changed in the sheet. Returns true once the server has stored them all.
   * Otherwise the customer is told, and the sheet keeps the rest.
   */
  async addMultipleCartToServer(providerId?: string): Promise<boolean> {
    if (this.isLoading || !this.hasQuantity) return false;
    this.isLoading = true;
    try {
      // The quantities in the cart decide which requests are needed, so the cart must have loaded.
      if (!(await this.ensureLoaded())) return false;
      const added = this.takes(this.service ?? {})
        ? await this.sendChanges(providerId)
        : await askToReplaceCart(() => this.replaceLines(providerId));
      if (added) this.reportSale();
      // Load the prices of the new lines, or put the old lines back after a failed replacement.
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
    // Find out which quantities the server has stored, and keep the rest for the next try.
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
    // The result is still unknown. If the lines were added, load the cart as soon as that is known.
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
   * Replaces all lines of the cart by those that the request `send` adds. Returns false if the old cart
   * stays.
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
   * Replaces the lines of the cart. If that fails, puts the old ones back, now or when the network is back.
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

  /** Shows lines that the server has stored. Their prices come with the next load. */
  private showStoredLines(lines: Lines) {
    this.cart.set({ ...this.cart.value, cart: { data: lines.filter(({ quantity }) => quantity) } });
  }

  /**
   * Adds the lines that a failed replacement has removed from the cart. Returns true if the cart has changed.
   */
  private async restoreDisplacedLines() {
    const lines = displacedLines.read();
    if (this.isLoading || lines.length === 0) return false;
    // Don't put the old lines back if the customer has added something else meanwhile.
    const isOld = this.cartList.every((line) => lines.some(isLike(line)));
    const missing = isOld ? lines.filter((line) => !this.inCart(line)) : [];
    const answer = await untilOneFails(this.additions(missing));
    if (answer.isOutage) return false;
    displacedLines.forget();
    if (!succeeded(answer)) ApiChecker.checkApi(answer);
    return missing.length > 0;
  }
}

/**
 * Whether the saved address is outside all zones, where nothing can be booked; then also tells the customer.
 * Links and old bookings still lead to services there.
 */
export function isOutOfReach() {
  if (savedAddress.read()?.zoneId !== '') return false;
  showMessage(t('service_not_available_in_this_area'), { type: 'info' });
  return true;
}

type Lines = readonly CartModel[];

/** Whether a line has the same service and variation. */
const isLike =
  ({ serviceId, variantKey }: CartModel) =>
  (line: CartModel) =>
    line.serviceId === serviceId && line.variantKey === variantKey;

const quantityOf = (line: CartModel | undefined) => line?.quantity ?? 0;

/** Whether the cart has all wanted lines in the wanted quantities. */
const holds = (wanted: Lines) => (lines: Lines) =>
  wanted.every((line) => quantityOf(lines.find(isLike(line))) === quantityOf(line));
