/*
 * Loads the customer's points and their history, and converts points to money in the wallet. The
 * list and a conversion both update `content`, which `problemWith` uses to judge a number. A
 * conversion asks the server for the current number first, and goes on only if it is the expected
 * one.
 */
import { observableRef } from 'mobx';

import { ApiClient } from '#/customer/api/api-client';
import { ask, orSayWhy } from '#/shared/api/ask';
import { change, type Outcome, whenDone, whether } from '#/shared/api/change';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { TransactionData } from '#/shared/money/transaction-model';
import { amount, type Of, record, under } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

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

/** Loyalty points that the customer has earned by bookings, and their conversion to money. */
export class LoyaltyPointController {
  readonly transactionList = new PagedList<TransactionData>();
  @observableRef accessor content: LoyaltyPointContent = {};
  /**
   * The number found by the last attempt to convert, until one succeeds. `content` can't replace
   * it: if an attempt's answer is lost, the list may load the lower number before the next
   * attempt, which would then notice no change.
   */
  private seen: number | undefined;
  private readonly repo = find(LoyaltyPointRepo);

  getLoyaltyPointData() {
    return this.transactionList.from((page) =>
      ask(this.repo.getLoyaltyPointData(page), (content) => {
        this.content = LoyaltyPointContent.fromJson(content);
        return under('transactions', pageOf(TransactionData))(content);
      }),
    );
  }

  /** Returns why this number of points can't be converted; undefined if it can. */
  problemWith(points: number | undefined) {
    // Until the numbers are loaded, both count as 0, so any positive number is refused as too
    // high. With 80 points and a minimum of 100, 90 is too many and 50 is too few.
    const { loyaltyPoint = 0, minLoyaltyPointToTransfer: least = 0 } = this.content;
    if (points === undefined || points <= 0) return t('enter_point_amount');
    if (points > loyaltyPoint) return t('insufficient_point_amount');
    return points < least ? t('minimum_convert_able_point', { points: least }) : undefined;
  }

  /**
   * Converts points to money. First loads the customer's number of points. If it has changed, an earlier
   * request may have converted them already, so this only shows the new number.
   */
  async convertLoyaltyPoint(points: number): Promise<Outcome> {
    const { here } = navigator;
    const now = await orSayWhy(this.ask());
    if (!now || here.isLeft) return false;
    const { loyaltyPoint = 0 } = now;
    // If 500 points were expected and the server has 300, nothing is converted. The 300 is
    // remembered, so the next attempt can go on.
    const isAsSeen = loyaltyPoint === (this.seen ?? this.content.loyaltyPoint);
    this.seen = loyaltyPoint;
    this.content = now;
    if (!isAsSeen) {
      showMessage(t('points_changed_look_again'), { type: 'info' });
      return false;
    }
    const converted = change(this.repo.convertLoyaltyPoint(String(points)), {
      about: { wallet: {} },
      // Converting 200 of 500 points is done if 300 are left.
      isDone: () => whether(this.ask(), (after) => after.loyaltyPoint === loyaltyPoint - points),
      doneText: t('point_converted_to_wallet_money'),
    });
    return whenDone(converted, () => {
      this.seen = undefined;
    });
  }

  private ask() {
    return ask(this.repo.getLoyaltyPointData(1), LoyaltyPointContent.read);
  }
}
