/*
 * Fetches the accounts through `CheckoutRepo`, reads the records under `data` as
 * `OfflinePaymentModel` and keeps them in a `Load`.
 */
import { OfflinePaymentModel } from '#/customer/feature/checkout/checkout-models';
import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { many, under } from '#/shared/records/record';
import { find } from '#/ui/registry';

/** Morvane's accounts to which customers can transfer money outside the app. */
export class OfflineMethods {
  readonly list = new Load<readonly OfflinePaymentModel[]>();
  private readonly repo = find(CheckoutRepo);

  /**
   * Callers must be ready for a missing list: `beginProof` then returns undefined instead of a
   * form.
   */
  getOfflinePaymentMethod() {
    return this.list.from(() =>
      ask(this.repo.getOfflinePaymentMethod(), under('data', many(OfflinePaymentModel))),
    );
  }
}
