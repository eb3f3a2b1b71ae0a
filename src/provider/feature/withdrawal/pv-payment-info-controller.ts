import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { many } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { type PaymentInfoBody, PvPaymentInfoRepo } from './pv-payment-info-repo';
import { PaymentMethodItem } from './withdrawal-method';

/** Knows the accounts that the provider keeps to be paid out to. Each change ends with what the server then holds. */
export class PvPaymentInfoController {
  readonly paymentMethods = new Load<readonly PaymentMethodItem[]>();
  private readonly repo = find(PvPaymentInfoRepo);

  getPaymentMethods() {
    return this.paymentMethods.from(() => ask(this.repo.getPaymentMethods(), many(PaymentMethodItem).read));
  }

  /** Says whether the account was saved; a new one has no id yet. */
  async save(body: PaymentInfoBody, id?: string) {
    if (id) return this.change(this.repo.updatePaymentInfo(body, id), 'updated_successfully');
    const answer = await this.repo.storePaymentInfo(body);
    // Without an answer it may be there all the same, and another try would add it twice.
    const accounts = answer.isFailure ? await this.getPaymentMethods() : undefined;
    const done = 'payment_method_added_successfully';
    if (!accounts?.some((account) => holds(account, body))) return this.change(answer, done);
    showMessage(t(done), { type: 'success', toast: true });
    return true;
  }

  markAsDefault(id: string) {
    return this.change(this.repo.markPaymentMethodAsDefault(id), 'updated_successfully');
  }

  /** The server only flips: what shows may be old, and then nothing is left to do. */
  async setActive(id: string, isActive: boolean) {
    const methods = await this.getPaymentMethods();
    const method = methods?.find((one) => one.id === id);
    if (!method || Boolean(method.isActive) === isActive) return Boolean(methods);
    return this.change(this.repo.statusUpdatePaymentMethod(id), 'updated_successfully');
  }

  delete(id: string) {
    return this.change(this.repo.deletePaymentMethod(id), 'payment_method_deleted_successfully');
  }

  private async change(request: Answer | Promise<Answer>, done: TextKey) {
    const answer = await request;
    if (!succeeded(answer)) {
      ApiChecker.checkApi(answer);
      return false;
    }
    await this.getPaymentMethods();
    showMessage(t(done), { type: 'success', toast: true });
    return true;
  }
}

const holds = (account: PaymentMethodItem, { withdrawal_method_id, method_field_data }: PaymentInfoBody) =>
  account.withdrawalMethodId === withdrawal_method_id &&
  Object.entries(method_field_data).every(([name, text]) => (account.methodFieldData?.[name] ?? '') === text);
