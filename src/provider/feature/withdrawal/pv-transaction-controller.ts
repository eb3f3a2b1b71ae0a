import { observable } from 'mobx';

import { balanceOf } from '#/provider/feature/dues/balance';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { many, under } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvTransactionRepo } from './pv-transaction-repo';
import { WithdrawalMethod } from './withdrawal-method';
import { WithdrawalRequest } from './withdrawal-request';

const readRequests = under('withdraw_requests', pageOf(WithdrawalRequest));

/** Moves money between the provider and the platform. */
export class PvTransactionController {
  @observable accessor busy = false;
  /** The ways in which the platform pays businesses out. */
  readonly withdrawMethods = new Load<readonly WithdrawalMethod[]>();
  /** What the provider has asked for so far, the newest first. */
  readonly withdrawRequests = new PagedList<WithdrawalRequest>();
  private readonly repo = find(PvTransactionRepo);

  getWithdrawMethods() {
    return this.withdrawMethods.from(() =>
      ask(this.repo.getWithdrawMethods(), under('data', many(WithdrawalMethod)), 'default_200'),
    );
  }

  getWithdrawRequestList() {
    return this.withdrawRequests.from((page) => this.askForRequests(page));
  }

  askForRequests(page: number) {
    return ask(this.repo.getTransactionsList(page), readRequests);
  }

  /** Sets off against each other what the two owe. */
  async adjustTransaction() {
    this.busy = true;
    const answer = await this.repo.adjustTransaction();
    const profile = find(PvUserProfileController);
    await profile.getProviderInfo({ reload: true });
    // Without an answer the balance itself says whether it is done.
    const isDone = answer.isFailure && balanceOf(profile.providerInfo?.owner?.account).type !== 'adjust';
    if (succeeded(answer) || isDone)
      showMessage(isDone ? t('adjusted_amount') : answer.message, { type: 'success', toast: true });
    else ApiChecker.checkApi(answer);
    this.busy = false;
  }
}
