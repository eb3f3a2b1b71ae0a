/*
 * Sends the customer's approval or rejection of extra work to the server and checks the outcome
 * against the booking's own list of extras. Each answer becomes one request or a chain of
 * requests, whose result goes to `answer` with a test on the list. `answer` hands both to
 * `change`, along with a way to read the list anew and the text for success. Approval and
 * rejection thus differ only in the requests they send and in the test they pass.
 */
import { ApiClient } from '#/customer/api/api-client';
import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { path } from '#/shared/api/path';
import { untilOneFails } from '#/shared/api/until-one-fails';
import { type BookingExtra, extraList, isPending } from '#/shared/booking/extra-model';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

const booking = '/api/v1/customer/booking';

class CuExtraRepo {
  private readonly apiClient = find(ApiClient);

  getExtras(bookingId: string) {
    return this.apiClient.getData(booking + path`/${bookingId}/extras`);
  }

  approve(id: string) {
    return this.apiClient.postData(booking + path`/extras/${id}/approve`, {});
  }

  reject(id: string, reason: string) {
    // An empty reason is left out of the body. As `respond` trims it first, a reason of spaces
    // only is also sent as `{}`.
    return this.apiClient.postData(booking + path`/extras/${id}/reject`, reason ? { reason } : {});
  }

  approveAll(bookingId: string) {
    return this.apiClient.postData(booking + path`/${bookingId}/extras/approve-all`, {});
  }
}

type Asked = readonly BookingExtra[];

/** The customer's answers to the extra work that a provider proposes. */
export class CuExtraController {
  private readonly repo = find(CuExtraRepo);

  /**
   * Approves or rejects the given extra work, one request after another. Approving an empty list approves
   * all. `reason` is for rejections.
   */
  respond(bookingId: string, asked: Asked, approves: boolean, reason = '') {
    if (approves && asked.length === 0) return this.approveAll(bookingId);
    const { repo } = this;
    function* requests() {
      // A generator creates the next request only when it is asked for one, so a failure can stop
      // the rest. An array of calls would start them all at once.
      for (const { id = '' } of asked) yield approves ? repo.approve(id) : repo.reject(id, reason.trim());
    }
    const status = approves ? 'approved' : 'rejected';
    // Done means that each extra asked about is in the list with the new status. With a and b
    // asked, a approved and b still pending gives false, as does a list without b.
    return this.answer(bookingId, untilOneFails(requests()), status, (now) =>
      asked.every(({ id }) => now.some((extra) => extra.id === id && extra.status === status)),
    );
  }

  approveAll(bookingId: string) {
    const sent = this.repo.approveAll(bookingId);
    // No ids are known here, so the test is that nothing is pending any more. An empty list passes
    // too.
    return this.answer(bookingId, sent, 'approved', (now) => !now.some(isPending));
  }

  private answer(
    bookingId: string,
    sent: Promise<Answer>,
    status: 'approved' | 'rejected',
    isSo: (now: Asked) => boolean,
  ) {
    return change(sent, {
      about: { booking: { bookingId } },
      // The list is read when `isDone` is called, not when the request is sent, so the test sees
      // the state at that time.
      isDone: () => whether(ask(this.repo.getExtras(bookingId), extraList.read), isSo),
      doneText: t(`cu_extra_${status}`),
    });
  }
}
