import { ApiClient } from '#/customer/api/api-client';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { path } from '#/shared/api/path';
import { type ExtraRequest, isPending } from '#/shared/booking/extra-model';
import { news } from '#/shared/news/news';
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

  /** All that a message asks for, one after the other; without any the booking's own. */
  respondToRequest = async ({ items = [], bookingId = '' }: ExtraRequest, approves: boolean, reason = '') => {
    const asked = items.filter(isPending).flatMap(({ id }) => id ?? []);
    if (asked.length === 0) return approves && bookingId ? this.approveAll(bookingId) : undefined;
    const answerTo = (id: string) => (approves ? this.repo.approve(id) : this.repo.reject(id, reason.trim()));
    const untilOneFails = async (): Promise<Answer> => {
      for (const id of asked.slice(0, -1)) {
        const answer = await answerTo(id);
        if (!succeeded(answer)) return answer;
      }
      return answerTo(asked.at(-1) ?? '');
    };
    await this.answer(untilOneFails(), approves ? 'cu_extra_approved' : 'cu_extra_rejected');
    news.tell('booking', { bookingId });
  };

  private async answer(sent: Promise<Answer>, text: TextKey) {
    const answer = await sent;
    if (succeeded(answer)) showMessage(t(text), { type: 'success' });
    else ApiChecker.checkApi(answer);
  }
}
