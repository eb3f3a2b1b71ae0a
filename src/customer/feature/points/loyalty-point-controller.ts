import { observable, observableRef } from 'mobx';

import { ApiClient } from '#/customer/api/api-client';
import { UserController } from '#/customer/feature/profile/user-controller';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { TransactionData } from '#/shared/money/transaction-model';
import { amount, type Of, record, under } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

const LoyaltyPointContent = record({ loyaltyPoint: amount, minLoyaltyPointToTransfer: amount });
type LoyaltyPointContent = Of<typeof LoyaltyPointContent>;

export class LoyaltyPointRepo {
  private readonly apiClient = find(ApiClient);

  getLoyaltyPointData(offset: number) {
    return this.apiClient.getData(`/api/v1/customer/loyalty-point-transaction?limit=10&offset=${offset}`);
  }

  convertLoyaltyPoint(point: string) {
    return this.apiClient.postData('/api/v1/customer/loyalty-point/wallet-transfer', { point });
  }
}

/** The points that bookings have brought, and how they become money. */
export class LoyaltyPointController {
  readonly transactionList = new PagedList<TransactionData>();
  @observableRef accessor content: LoyaltyPointContent = {};
  @observable accessor isLoading = false;
  private readonly repo = find(LoyaltyPointRepo);

  getLoyaltyPointData() {
    return this.transactionList.from((page) =>
      ask(this.repo.getLoyaltyPointData(page), (content) => {
        this.content = LoyaltyPointContent.fromJson(content);
        return under('transactions', pageOf(TransactionData))(content);
      }),
    );
  }

  /** Why so many points can't be turned into money, if they can't. */
  problemWith(points: number | undefined) {
    const { loyaltyPoint = 0, minLoyaltyPointToTransfer: least = 0 } = this.content;
    if (points === undefined || points <= 0) return t('enter_point_amount');
    if (points > loyaltyPoint) return t('insufficient_point_amount');
    return points < least ? t('minimum_convert_able_point', { points: digits(least) }) : undefined;
  }

  async convertLoyaltyPoint(points: number) {
    if (this.isLoading) return false;
    this.isLoading = true;
    const { loyaltyPoint: before = 0 } = this.content;
    const answer = await this.repo.convertLoyaltyPoint(String(points));
    await this.getLoyaltyPointData();
    this.isLoading = false;
    const { loyaltyPoint = before } = this.content;
    // Without an answer only the points themselves tell whether they were converted.
    if (answer.isFailure ? loyaltyPoint > before - points : !succeeded(answer)) {
      ApiChecker.checkApi(answer);
      return false;
    }
    // The wallet has grown.
    void find(UserController).getUserInfo();
    showMessage(t('point_converted_to_wallet_money'), { type: 'success' });
    return true;
  }
}
