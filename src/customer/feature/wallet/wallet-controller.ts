import { observable } from 'mobx';

import { ApiClient } from '#/customer/api/api-client';
import { UserController } from '#/customer/feature/profile/user-controller';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { path } from '#/shared/api/path';
import { TransactionData } from '#/shared/money/transaction-model';
import { amount, many, type Of, record, text, under } from '#/shared/records/record';
import { find } from '#/ui/registry';

/** Bonus that Morvane adds when a customer adds money to the wallet. */
export const BonusModel = record({ id: text, bonusTitle: text, shortDescription: text, endDate: text });
export type BonusModel = Of<typeof BonusModel>;

export class WalletRepo {
  private readonly apiClient = find(ApiClient);

  getWalletTransactionData(offset: number, type: string) {
    return this.apiClient.getData(
      path`/api/v1/customer/wallet-transaction?limit=10&offset=${offset}&type=${type}`,
    );
  }

  getBonusList() {
    return this.apiClient.getData('/api/v1/customer/bonus-list?limit=100&offset=1');
  }
}

const Balance = record({ walletBalance: amount });

export class WalletController {
  readonly transactionList = new PagedList<TransactionData>();
  readonly bonusList = new Load<readonly BonusModel[]>();
  /** Type of the transactions to show; empty for all. */
  @observable accessor type = '';
  /** Balance from the response with the transactions, used until the profile is loaded. */
  @observable private accessor balanceInList: number | undefined;
  private readonly repo = find(WalletRepo);

  /** Balance of the wallet, from the profile if possible, so that the whole app shows the same amount. */
  get balance() {
    return find(UserController).userInfoModel?.walletBalance ?? this.balanceInList;
  }

  getWalletTransactionData() {
    const { type } = this;
    return this.transactionList.from((page) =>
      ask(this.repo.getWalletTransactionData(page, type), (content) => {
        const { walletBalance } = Balance.fromJson(content);
        this.balanceInList = walletBalance;
        if (walletBalance !== undefined) find(UserController).correct({ walletBalance });
        return under('transactions', pageOf(TransactionData))(content);
      }),
    );
  }

  filter(type: string) {
    this.type = type;
    this.transactionList.clear();
    void this.getWalletTransactionData();
  }

  getBonusList() {
    return this.bonusList.from(() => ask(this.repo.getBonusList(), under('data', many(BonusModel))));
  }
}
