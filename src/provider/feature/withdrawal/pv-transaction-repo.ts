/*
 * Builds the requests for withdrawal methods, withdrawal requests and the adjustment of debts, and
 * returns the client's results unread.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { base64url } from '#/shared/api/base64url';
import { withQuery } from '#/shared/api/path';
import { find } from '#/ui/registry';

export interface WithdrawalBody {
  amount: number;
  methodId: string;
  /** Details that the withdrawal method requires, by the names of its fields. */
  fields: Readonly<Record<string, string | null>>;
  note: string;
}

export class PvTransactionRepo {
  private readonly apiClient = find(PvApiClient);

  getWithdrawMethods() {
    return this.apiClient.getData('/api/v1/provider/withdraw/methods?limit=50&offset=1');
  }

  /**
   * `offset` carries a page number, not a count of entries to skip: with a limit of 10, the second
   * page is offset 2, not 10.
   */
  getTransactionsList(offset: number, limit: number) {
    return this.apiClient.getData(withQuery('/api/v1/provider/withdraw', { offset, limit }));
  }

  /**
   * The fields are wrapped in an array of one object before encoding, so { a: "1" } becomes
   * [{"a":"1"}] and then base64url text.
   */
  withdrawRequest({ amount, methodId, fields, note }: WithdrawalBody) {
    return this.apiClient.postData('/api/v1/provider/withdraw', {
      // The server expects a decimal point, so 500 is sent as "500.0".
      amount: Number.isInteger(amount) ? amount.toFixed(1) : String(amount),
      withdrawal_method_id: methodId,
      withdrawal_method_fields: base64url(JSON.stringify([fields])),
      note,
    });
  }

  adjustTransaction() {
    return this.apiClient.changeByGet('/api/v1/provider/adjust');
  }
}
