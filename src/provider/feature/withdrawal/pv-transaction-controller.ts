/*
 * Reads withdrawal methods and requests from the server through the repo, and starts the
 * adjustment of mutual debts. Reading goes through `ask`, which pairs a request with the reader
 * for its response; the paged list uses `askForRequests` page by page. The balance belongs to the
 * profile controller, so an adjustment is checked and finished there.
 */
import { pageLength } from '#/provider/api/configuration';
import { balanceOf } from '#/provider/feature/dues/balance';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { ask } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { many, under } from '#/shared/records/record';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvTransactionRepo } from './pv-transaction-repo';
import { WithdrawalMethod } from './withdrawal-method';
import { WithdrawalRequest } from './withdrawal-request';

const readRequests = under('withdraw_requests', pageOf(WithdrawalRequest));

export class PvTransactionController {
  /** The provider's withdrawal requests, the newest first. */
  readonly withdrawRequests = new PagedList<WithdrawalRequest>();
  private readonly repo = find(PvTransactionRepo);

  /** Loads the methods by which Morvane pays providers, such as a bank transfer. */
  askForMethods() {
    return ask(this.repo.getWithdrawMethods(), under('data', many(WithdrawalMethod)), 'default_200');
  }

  getWithdrawRequestList() {
    // Read once per listing, so that its pages share one length. If the length changed between two
    // pages, entries could be skipped or repeated.
    const limit = pageLength();
    return this.withdrawRequests.from((page) => this.askForRequests(page, limit));
  }

  /**
   * Returns a single page without touching `withdrawRequests`, so `Withdrawal` can look for a sent
   * request while the visible list stays as it is.
   */
  askForRequests(page: number, limit = pageLength()) {
    return ask(this.repo.getTransactionsList(page, limit), readRequests);
  }

  /** Offsets the debts of Morvane and the provider against each other. */
  async adjustTransaction() {
    const profile = find(PvUserProfileController);
    await change(this.repo.adjustTransaction(), {
      about: { wallet: {} },
      isDone: () =>
        whether(profile.fetchProviderInfo(), (now) => balanceOf(now?.owner?.account).type !== 'adjust'),
      doneText: t('adjusted_amount'),
    });
    await profile.getProviderInfo({ reload: true });
  }
}
