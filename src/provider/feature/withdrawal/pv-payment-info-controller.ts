/*
 * Loads the provider's payout accounts and carries out each change to them. Every change goes
 * through `change` together with an `isDone` check, which reads the accounts again and tells from
 * them whether the change has taken effect. The forms come from `begin` and return through `save`.
 * Withdrawal methods are fetched from the transaction controller, and the list keeps them to tell
 * which details are secret.
 */
import { ask, ReadFailure } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { NewEntry } from '#/shared/api/new-entry';
import { many } from '#/shared/records/record';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PayoutAccountForm } from './payout-account-form';
import { type PaymentInfoBody, PvPaymentInfoRepo } from './pv-payment-info-repo';
import { PvTransactionController } from './pv-transaction-controller';
import { isSecret, PaymentMethodItem, type WithdrawalMethod } from './withdrawal-method';

/** The provider's accounts that receive withdrawals, and the requests that change them. */
export class PvPaymentInfoController {
  readonly paymentMethods = new Load<readonly PaymentMethodItem[]>();
  /**
   * Undefined until the methods have been read once.
   */
  private kinds: readonly WithdrawalMethod[] | undefined;
  private readonly repo = find(PvPaymentInfoRepo);

  ask() {
    return ask(this.repo.getPaymentMethods(), many(PaymentMethodItem).read);
  }

  getPaymentMethods() {
    return this.paymentMethods.from(async () => {
      const [accounts, kinds] = await Promise.all([
        this.ask(),
        find(PvTransactionController).askForMethods(),
      ]);
      // A failed read of the methods doesn't spoil the list of accounts, and methods known from
      // before are kept.
      if (!(kinds instanceof ReadFailure)) this.kinds = kinds;
      return accounts;
    });
  }

  /** Whether the app knows which account details are secret, such as a password. */
  get knowsSecrets() {
    return this.kinds !== undefined;
  }

  kindOf({ withdrawalMethodId }: PaymentMethodItem) {
    return this.kinds?.find(({ id }) => id === withdrawalMethodId);
  }

  /**
   * Returns the form for a payout account, or without an id for a new one. The result is `null` if the payout
   * account no longer exists.
   */
  async begin(id?: string) {
    const methods = await find(PvTransactionController).askForMethods();
    const accounts = id ? await this.ask() : [];
    // Failures are returned before the search below, since a `ReadFailure` is not a list. Without
    // an id, the accounts are an empty list and can't fail.
    if (methods instanceof ReadFailure) return methods;
    if (accounts instanceof ReadFailure) return accounts;
    const account = accounts.find((one) => one.id === id);
    // Without an id, `account` is undefined and the form starts as a new one.
    return id && !account ? null : new PayoutAccountForm(methods, account);
  }

  /**
   * Compares with the methods that the form was built from, so the check knows the same secret
   * fields as the form.
   */
  newAccount({ methods }: PayoutAccountForm, earlier?: PaymentInfoBody) {
    return new NewEntry<PaymentMethodItem, PaymentInfoBody>(
      {
        list: () => this.ask(),
        isSame: (account, body) => holds(account, body, methods),
        isUnique: true,
        // If the account turns out to have arrived already, it is updated with the present body
        // instead of being stored a second time.
        send: (arrived, body) =>
          arrived?.id ? this.repo.updatePaymentInfo(body, arrived.id) : this.repo.storePaymentInfo(body),
      },
      earlier,
    );
  }

  save(form: PayoutAccountForm, earlier?: PayoutAccountForm) {
    const { account, body } = form;
    const id = account?.id;
    // The entry stays on the form, so a second attempt with the same form continues with it.
    // `earlier` matters only when the entry is created.
    const entry = (form.entry ??= this.newAccount(form, earlier?.body));
    return change(id ? this.repo.updatePaymentInfo(body, id) : entry.send(body), {
      about: { payout: {} },
      isDone: id
        ? () => this.isNow(id, (now) => now !== undefined && holds(now, body, form.methods))
        : entry.hasArrived,
      doneText: t(id ? 'updated_successfully' : 'payment_method_added_successfully'),
    });
  }

  markAsDefault(id: string) {
    return change(this.repo.markPaymentMethodAsDefault(id), {
      about: { payout: {} },
      isDone: () => this.isNow(id, (now) => now?.isDefault === true),
      doneText: t('updated_successfully'),
    });
  }

  /** Activates or deactivates a payout account. The server can only toggle the state, so load it first. */
  async setActive(id: string, isActive: boolean) {
    const methods = await this.getPaymentMethods();
    const method = methods?.find((one) => one.id === id);
    // A toggle sent to an account that already has the wanted state would reverse it, so that case
    // ends here as a success. If the list couldn't be loaded, the result is false and nothing is
    // sent either.
    if (!method || Boolean(method.isActive) === isActive) return Boolean(methods);
    return change(this.repo.statusUpdatePaymentMethod(id), {
      about: { payout: { switched: id } },
      isToggle: true,
      // Compares with the wanted state, which tells whether the toggle has arrived; repeating it
      // blindly would undo it.
      isDone: () => this.isNow(id, (now) => Boolean(now?.isActive) === isActive),
      doneText: t('updated_successfully'),
    });
  }

  delete(id: string) {
    return change(this.repo.deletePaymentMethod(id), {
      about: { payout: {} },
      // Here a missing account is the success, unlike in the other checks.
      isDone: () => this.isNow(id, (now) => now === undefined),
      doneText: t('payment_method_deleted_successfully'),
    });
  }

  /**
   * Asks for the accounts anew instead of using `paymentMethods`, which may be older than the
   * change. `isSo` gets undefined if the account is gone, so each check has to decide what that
   * means.
   */
  private isNow(id: string, isSo: (account: PaymentMethodItem | undefined) => boolean) {
    return whether(this.ask(), (accounts) => isSo(accounts.find((one) => one.id === id)));
  }
}

/**
 * Tells whether a saved account matches a request. Only fields in the request are compared, and a
 * missing saved value equals an empty text. With `is_active` "0", an account without `isActive`
 * matches. An empty password matches whatever is saved, but a typed one has to be equal.
 */
const holds = (
  account: PaymentMethodItem,
  { withdrawal_method_id, method_field_data, is_active }: PaymentInfoBody,
  methods: readonly WithdrawalMethod[],
) => {
  const method = methods.find(({ id }) => id === withdrawal_method_id);
  return (
    account.withdrawalMethodId === withdrawal_method_id &&
    Boolean(account.isActive) === (is_active === '1') &&
    Object.entries(method_field_data).every(
      // Secret fields may be empty, because form drafts don't store them.
      ([name, text]) => (isSecret(name, method) && !text) || (account.methodFieldData?.[name] ?? '') === text,
    )
  );
};
