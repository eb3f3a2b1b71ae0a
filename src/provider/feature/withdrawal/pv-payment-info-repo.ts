/*
 * Sends the requests that list, store, update, switch and delete the provider's payout accounts.
 * Each method returns what the API client gives back, without reading or checking it, and nothing
 * is kept here between calls.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { path } from '#/shared/api/path';
import { find } from '#/ui/registry';

export interface PaymentInfoBody {
  withdrawal_method_id: string;
  method_field_data: Readonly<Record<string, string>>;
  /**
   * Travels as the text "1" or "0", so a boolean has to be converted before it goes into the body.
   */
  is_active: '1' | '0';
}

export class PvPaymentInfoRepo {
  private readonly apiClient = find(PvApiClient);

  getPaymentMethods() {
    return this.apiClient.getData('/api/v1/provider/payment-information/index');
  }

  storePaymentInfo(body: PaymentInfoBody) {
    return this.apiClient.postData('/api/v1/provider/payment-information/store', body);
  }

  updatePaymentInfo(body: PaymentInfoBody, id: string) {
    return this.apiClient.postData(path`/api/v1/provider/payment-information/update/${id}`, body);
  }

  markPaymentMethodAsDefault(id: string) {
    return this.apiClient.changeByGet(path`/api/v1/provider/payment-information/default-status-update/${id}`);
  }

  /** Toggles whether a payout account is active. */
  statusUpdatePaymentMethod(id: string) {
    // The request names only the account and not the wanted state, so sending it twice would undo
    // the first switch.
    return this.apiClient.changeByGet(path`/api/v1/provider/payment-information/status-update/${id}`);
  }

  deletePaymentMethod(id: string) {
    return this.apiClient.deleteData(path`/api/v1/provider/payment-information/delete/${id}`);
  }
}
