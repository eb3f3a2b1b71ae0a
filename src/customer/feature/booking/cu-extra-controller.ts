import { ApiClient } from '#/customer/api/api-client';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { path } from '#/shared/api/path';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

const booking = '/api/v1/customer/booking';

class CuExtraRepo {
  private readonly apiClient = find(ApiClient);

  approve(id: string) {
    return this.apiClient.postData(booking + path`/extras/${id}/approve`, {});
  }

  reject(id: string, reason: string) {
    return this.apiClient.postData(booking + path`/extras/${id}/reject`, reason ? { reason } : {});
  }

  approveAll(bookingId: string) {
    return this.apiClient.postData(booking + path`/${bookingId}/extras/approve-all`, {});
  }
}

/** The customer's answers to what a job shall cost extra. */
export class CuExtraController {
  private readonly repo = find(CuExtraRepo);

  approve = (id: string) => this.answer(this.repo.approve(id), 'cu_extra_approved');

  reject = (id: string, reason: string) =>
    this.answer(this.repo.reject(id, reason.trim()), 'cu_extra_rejected');

  /** All that wait for an answer. */
  approveAll = (bookingId: string) => this.answer(this.repo.approveAll(bookingId), 'cu_extra_approved');

  private async answer(sent: Promise<Answer>, text: TextKey) {
    const answer = await sent;
    if (succeeded(answer)) showMessage(t(text), { type: 'success' });
    else ApiChecker.checkApi(answer);
  }
}
