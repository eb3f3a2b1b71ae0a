/*
 * Loads the ways of being paid out, and has the server set off the mutual debts. The result of
 * setting off isn't calculated here: the profile is loaded again, and whoever shows a balance
 * reads it from there.
 */
import { observable } from 'mobx';

import { PvApiClient } from '#/provider/api/api-client';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { WithdrawalMethod } from '#/provider/feature/withdrawal/withdrawal-method';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { many, under } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';

/** Moves money between the provider and the platform. */
export class PvTransactionController {
  /**
   * True from the start of adjustTransaction until its answer is handled, including the reload of
   * the profile.
   */
  @observable accessor busy = false;
  /** The ways in which the platform pays businesses out. */
  readonly withdrawMethods = new Load<readonly WithdrawalMethod[]>();
  private readonly apiClient = find(PvApiClient);

  getWithdrawMethods() {
    return this.withdrawMethods.from(() =>
      ask(
        this.apiClient.getData('/api/v1/provider/withdraw/methods?limit=50&offset=1'),
        under('data', many(WithdrawalMethod)),
        'default_200',
      ),
    );
  }

  /** Sets off against each other what the two owe. */
  async adjustTransaction() {
    this.busy = true;
    const answer = await this.apiClient.getData('/api/v1/provider/adjust');
    if (succeeded(answer)) {
      // Waits for the new profile before reporting success, so that the message doesn't appear
      // beside the old balance.
      await find(PvUserProfileController).getProviderInfo({ reload: true });
      showMessage(answer.message, { type: 'success', toast: true });
    } else ApiChecker.checkApi(answer);
    this.busy = false;
  }
}
