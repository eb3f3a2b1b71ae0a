import { observable } from 'mobx';

import type { UploadWatch } from '#/platform/upload';
import { type Answer, succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { ask, askForOne } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { news } from '#/shared/news/news';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';

import { AdvertisementData, type ListedStatus, statusList } from './advertisement-data';
import type { AdvertisementForm } from './advertisement-form';
import { PvAdvertisementRepo } from './pv-advertisement-repo';

const readPage = pageOf(AdvertisementData).read;

/** The provider's advertisements, and what becomes of them. */
export class PvAdvertisementController {
  readonly lists = Object.fromEntries(
    statusList.map((status) => [status, new PagedList<AdvertisementData>()]),
  ) as Record<ListedStatus, PagedList<AdvertisementData>>;
  @observable accessor tab: ListedStatus = 'all';
  private readonly repo = find(PvAdvertisementRepo);
  private readonly stopHearing = news.on('advertisement', () => {
    for (const list of Object.values(this.lists)) if (list.items) void list.refresh();
  });

  getAdvertisementList(status = this.tab) {
    return this.lists[status].from((page) => ask(this.repo.getAdvertisementList(page, status), readPage));
  }

  open(tab: ListedStatus) {
    this.tab = tab;
    return this.getAdvertisementList();
  }

  /** Null once it is gone; then the lists lose it, too. */
  async getAdvertisementDetails(id: string) {
    const found = await askForOne(
      this.repo.getAdvertisementDetails(id),
      AdvertisementData.read,
      'default_200',
    );
    if (found === null) for (const list of Object.values(this.lists)) void list.remove(id);
    return found;
  }

  /** False when the server didn't take it; the provider has been told. */
  async changeAdvertisementStatus(id: string, status: 'paused' | 'resumed' | 'canceled', note = '') {
    const answer = await this.repo.changeAdvertisementStatus(id, status, note);
    return this.finish(answer, 'default_status_update_200');
  }

  async deleteAdvertisement(id: string) {
    return this.finish(await this.repo.deleteAdvertisement(id), 'default_delete_200');
  }

  /**
   * Sends what the form holds: as a new one, or in place of the one that it began with. False when it hasn't arrived; the
   * provider has been told, unless it was the provider who broke it off.
   */
  async send(form: AdvertisementForm, watch: UploadWatch) {
    const { fields, files, existing, isCopy } = form;
    if (!existing) {
      const answer = await this.repo.submitNewAdvertisement(fields, files, watch);
      const isStored = succeeded(answer, 'default_store_200');
      if (isStored) this.tab = 'all';
      else if (!watch.signal.aborted) ApiChecker.checkApi(answer);
      // Whatever came back, or didn't: it may have arrived.
      news.tell('advertisement', {});
      return isStored;
    }
    const { id = '' } = existing;
    const answer = await (isCopy
      ? this.repo.reSubmitAdvertisement(id, fields, files, watch)
      : this.repo.editAdvertisement(id, fields, files, watch));
    if (!watch.signal.aborted) return this.finish(answer, 'default_update_200');
    news.tell('advertisement', {});
    return false;
  }

  private finish(answer: Answer, code: string) {
    const isDone = succeeded(answer, code);
    if (isDone) showMessage(answer.message, { type: 'success' });
    else ApiChecker.checkApi(answer);
    news.tell('advertisement', {});
    return isDone;
  }

  dispose() {
    this.stopHearing();
  }
}
