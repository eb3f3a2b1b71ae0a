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
  /** A booking that is repeated is paid in cash, each time. */
  isRepeat?: boolean;
  /** A part is paid already: no second one can come from the wallet. */
  isPartlyPaid?: boolean;
  /** The job is over: nobody comes any more who could take cash. */
  isJobOver?: boolean;
  /** The customer may have sent the money already, and has to be able to tell of it. */
  isTransfer?: boolean;
}

const cash = 'cash_after_service';
const wallet = 'wallet_payment';
const offline = 'offline_payment';

/**
 * How one bill is paid: from the wallet, another way, or both. Ways of paying are called as the server calls them; each
 * that isn't one of the three is a gateway.
 */
export class PaymentChoice {
  /** Takes from the wallet what is in it. */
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

  /** What the wallet pays, and what is left. */
  get shares() {
    return sharesOf(this.total, this.walletBalance, this.usesWallet && this.offersWallet);
  }

  /** Whether the wallet still pays what it was shown to; another phone may have spent it. Else the customer is told. */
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

  /** The ways to pay what the wallet doesn't. */
  get offered(): readonly string[] {
    const { cashAfterService, digitalPayment, offlinePayment, paymentGateways = [] } = configuration();
    const { isRepeat, isJobOver, isTransfer } = this.bill();
    // Where there is nothing to pay, only extra work may cost something later.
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

  /** How the bill is paid, as far as the customer has said it or has no choice. */
  get method(): string | undefined {
    if (this.isCoveredByWallet) return wallet;
    const { offered, chosen } = this;
    if (chosen !== undefined && offered.includes(chosen)) return chosen;
    return offered.length === 1 && !this.offersWallet ? offered[0] : undefined;
  }

  get isOnline() {
    return this.method !== undefined && ![cash, wallet, offline].includes(this.method);
  }

  /** The account outside the app; the first until another one is chosen. */
  get offlineMethodId() {
    const methods = find(OfflineMethods).list.value ?? [];
    return (methods.find(({ id }) => id === this.chosenOffline) ?? methods[0])?.id;
  }

  set offlineMethodId(id: string | undefined) {
    this.chosenOffline = id;
  }

  /** What is still to be said before anything can be paid. */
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
