import { observable } from 'mobx';

import { configuration } from '#/customer/api/configuration';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { sharesOf } from '#/customer/feature/checkout/price';
import { morvaneSession } from '#/shared/session/session';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { OfflineMethods } from './offline-methods';

export interface Bill {
  total: number;
  /** Whether the booking is a series, which is paid in cash at each visit. */
  isRepeat?: boolean;
  /** Whether part of the bill is already paid. The wallet isn't offered for the rest. */
  isPartlyPaid?: boolean;
  /** Whether the job is done. Cash isn't offered then, because nobody will come to take it. */
  isJobOver?: boolean;
  /** Whether the booking's payment method is a money transfer, which may already be sent. */
  isTransfer?: boolean;
}

const cash = 'cash_after_service';
const wallet = 'wallet_payment';
const offline = 'offline_payment';

/**
 * How a bill is paid: from the wallet, by another method, or both. Methods have the server's names. All
 * except `cash`, `wallet` and `offline` are online payments.
 */
export class PaymentChoice {
  /** Whether the wallet pays as much as its balance allows. */
  @observable accessor usesWallet = false;
  @observable accessor chosen: string | undefined;
  @observable private accessor chosenOffline: string | undefined;

  constructor(private readonly bill: () => Bill) {
    void find(OfflineMethods).getOfflinePaymentMethod();
  }

  get total() {
    return this.bill().total;
  }

  get isRepeat() {
    return this.bill().isRepeat ?? false;
  }

  get walletBalance() {
    return find(CartController).cart.value?.walletBalance ?? 0;
  }

  get offersWallet() {
    const { walletStatus, partialPayment } = configuration();
    const { isRepeat, isPartlyPaid } = this.bill();
    const mayUse = walletStatus && partialPayment && !isRepeat && !isPartlyPaid;
    return Boolean(mayUse) && morvaneSession.isLoggedIn && this.walletBalance > 0 && this.total > 0;
  }

  /** The amount that the wallet pays, and the amount that is left. */
  get shares() {
    return sharesOf(this.total, this.walletBalance, this.usesWallet && this.offersWallet);
  }

  /**
   * Loads the wallet's balance again, because another phone may have used it. Returns false, and tells the
   * customer, if the wallet no longer pays the amount that was shown.
   */
  async stillHolds() {
    const { walletPart } = this.shares;
    if (walletPart === 0) return true;
    if (!(await find(CartController).refresh())) return false;
    if (this.shares.walletPart === walletPart) return true;
    showMessage(t('balance_changed_look_again'), { type: 'info' });
    return false;
  }

  get isCoveredByWallet() {
    const { walletPart, due } = this.shares;
    return walletPart > 0 && due === 0;
  }

  /** Payment methods for the amount that the wallet doesn't pay. */
  get offered(): readonly string[] {
    const { cashAfterService, digitalPayment, offlinePayment, paymentGateways = [] } = configuration();
    const { isRepeat, isJobOver, isTransfer } = this.bill();
    // Repeated bookings are always paid in cash. If the total is 0, only extra work can still cost something,
    // and this is paid in cash too.
    if (isRepeat || this.total === 0) return [cash];
    const gateways = digitalPayment ? paymentGateways.flatMap(({ gateway }) => gateway ?? []) : [];
    const takesCash = cashAfterService && !isJobOver;
    const takesTransfers = offlinePayment || isTransfer;
    const all = [...(takesCash ? [cash] : []), ...gateways, ...(takesTransfers ? [offline] : [])];
    const { partialPaymentCombinator: allowed = 'all' } = configuration();
    if (!this.shares.isPartial || allowed === 'all') return all;
    return all.filter((method) => (gateways.includes(method) ? 'digital_payment' : method) === allowed);
  }

  get isEmpty() {
    return this.offered.length === 0 && !this.offersWallet;
  }

  /** The payment method: the customer's choice, or the only possible one. */
  get method(): string | undefined {
    if (this.isCoveredByWallet) return wallet;
    const { offered, chosen } = this;
    if (chosen !== undefined && offered.includes(chosen)) return chosen;
    return offered.length === 1 && !this.offersWallet ? offered[0] : undefined;
  }

  get isOnline() {
    return this.method !== undefined && ![cash, wallet, offline].includes(this.method);
  }

  /** Id of the account that receives the money transfer: the customer's choice, or else the first account. */
  get offlineMethodId() {
    const methods = find(OfflineMethods).list.value ?? [];
    return (methods.find(({ id }) => id === this.chosenOffline) ?? methods[0])?.id;
  }

  set offlineMethodId(id: string | undefined) {
    this.chosenOffline = id;
  }

  /** Message about what the customer still has to choose before paying; undefined if nothing is missing. */
  get problem() {
    const { method, offered, shares, walletBalance, total } = this;
    if (method === offline) return this.offlineMethodId ? undefined : t('provide_offline_payment_info');
    if (method !== undefined) return undefined;
    if (offered.length === 0 && walletBalance < total) return t('wallet_needs_money');
    return t(
      shares.isPartial ? 'select_another_payment_method_to_pay_remaining_bill' : 'select_payment_method',
    );
  }
}
