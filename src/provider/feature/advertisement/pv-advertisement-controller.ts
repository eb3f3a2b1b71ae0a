/*
 * Loads the provider's advertisements and makes the changes to them: status, deletion, creation
 * and editing. It keeps one paged list for each status and the chosen tab, which the screens read.
 * Changes run through `change`, with the success codes and an `isDone` check that reads the
 * server's state back. `send` serves both new and existing advertisements, and for new ones a
 * `NewEntry` kept on the form guards against creating the same one twice.
 */
import { observable } from 'mobx';

import type { UploadWatch } from '#/platform/upload';
import { ask, askForOne, ReadFailure } from '#/shared/api/ask';
import { change, whether } from '#/shared/api/change';
import { NewEntry } from '#/shared/api/new-entry';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import type { MultipartBody } from '#/shared/api/request-client';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AdvertisementData, type ListedStatus, statusList } from './advertisement-data';
import { AdvertisementForm, type Sent } from './advertisement-form';
import { PvAdvertisementRepo } from './pv-advertisement-repo';

const readPage = pageOf(AdvertisementData).read;

export class PvAdvertisementController {
  /**
   * `Object.fromEntries` loses the exact keys, so the cast restores them. It holds because the
   * keys come from `statusList`.
   */
  readonly lists = Object.fromEntries(
    statusList.map((status) => [status, new PagedList<AdvertisementData>()]),
  ) as Record<ListedStatus, PagedList<AdvertisementData>>;
  @observable accessor tab: ListedStatus = 'all';
  private readonly repo = find(PvAdvertisementRepo);

  /**
   * The default is read at the time of the call. The callback then keeps that `status`, so pages
   * asked for later still belong to this list after the tab has changed.
   */
  getAdvertisementList(status = this.tab) {
    return this.lists[status].from((page) => ask(this.repo.getAdvertisementList(page, status), readPage));
  }

  open(tab: ListedStatus) {
    // Must come before the load, which picks its list by `this.tab`.
    this.tab = tab;
    return this.getAdvertisementList();
  }

  /** Loads an advertisement. If it no longer exists, removes it from the lists and returns `null`. */
  async getAdvertisementDetails(id: string) {
    const found = await askForOne(
      this.repo.getAdvertisementDetails(id),
      AdvertisementData.read,
      'default_200',
    );
    // Only `null` means that the advertisement is gone. A `ReadFailure` leaves the lists alone, so
    // a lost connection does not make rows vanish.
    if (found === null) for (const list of Object.values(this.lists)) void list.remove(id);
    return found;
  }

  /** Returns the form for an existing advertisement, or `null` if the advertisement no longer exists. */
  async begin(id: string, isCopy: boolean) {
    const existing = await this.getAdvertisementDetails(id);
    // A `ReadFailure` is passed on as it is, like `null`, so the caller can tell a failed load
    // from a missing advertisement.
    return existing && !(existing instanceof ReadFailure)
      ? new AdvertisementForm(existing, isCopy)
      : existing;
  }

  changeAdvertisementStatus(id: string, status: 'paused' | 'resumed' | 'canceled', note = '') {
    return change(this.repo.changeAdvertisementStatus(id, status, note), {
      codes: ['default_status_update_200'],
      about: { advertisement: {} },
      // Done means that the advertisement, read again, has the requested status. One that no
      // longer exists gives undefined here and does not count.
      isDone: () => this.isNow(id, (now) => now?.status === status),
      doneText: t(`ad_is_${status}`),
    });
  }

  deleteAdvertisement(id: string) {
    return change(this.repo.deleteAdvertisement(id), {
      codes: ['default_delete_200'],
      about: { advertisement: {} },
      // Here a missing advertisement is the proof of success. Reading it also takes the row out of
      // the lists.
      isDone: () => this.isNow(id, (now) => now === null),
      doneText: t('ad_deleted'),
    });
  }

  /**
   * `entered` belongs to this one entry and records the files of the latest attempt to create, so
   * that a retry which turns into an edit need not upload them again.
   */
  private newEntry(earlier: Sent | undefined) {
    let entered: readonly MultipartBody[] = [];
    return new NewEntry<AdvertisementData, Sent>(
      {
        // Looks only at the first page of pending advertisements, the status that a new one starts
        // with.
        list: async () => {
          const page = await ask(this.repo.getAdvertisementList(1, 'pending'), readPage);
          return page instanceof ReadFailure ? page : page.data;
        },
        // Builds a form from the row, so both sides have the same format, and compares them as
        // text. The order of the fields therefore matters, and files are not compared.
        isSame: (row, { fields }) =>
          JSON.stringify(new AdvertisementForm(row).fields) === JSON.stringify(fields),
        send: (arrived, { fields, files, watch }) => {
          // Files are matched by object identity. If the first attempt carried a logo and a cover
          // and the provider then picks another cover, only that cover goes out with the edit.
          const fresh = files.filter(({ file }) => !entered.some((one) => one.file === file));
          if (arrived?.id) return this.repo.editAdvertisement(arrived.id, fields, fresh, watch);
          // Set before the request starts, because an attempt whose answer is lost may still have
          // arrived with these files.
          entered = files;
          return this.repo.submitNewAdvertisement(fields, files, watch);
        },
      },
      earlier,
    );
  }

  /**
   * Sends the form as a new advertisement, or as a change of an existing one. The result is false if the
   * server has refused the form or the provider has stopped the upload.
   */
  send(form: AdvertisementForm, watch: UploadWatch, earlier?: AdvertisementForm) {
    const { fields, files, existing, isCopy } = form;
    const { id } = existing ?? {};
    // Created once for each form, so that a retry meets the entry that knows the attempts before
    // it. `earlier` therefore counts only on the first call for a form.
    const entry = (form.entry ??= this.newEntry(
      earlier && { fields: earlier.fields, files: earlier.files, watch },
    ));
    // Used only with an `id`. Both repository methods take the same arguments, so the name alone
    // selects the request.
    const road = isCopy ? 'reSubmitAdvertisement' : 'editAdvertisement';
    return change(id ? this.repo[road](id, fields, files, watch) : entry.send({ fields, files, watch }), {
      // A retry updates the advertisement if an earlier attempt has already created it, so both codes mean
      // success.
      codes: ['default_update_200', ...(id ? [] : ['default_store_200'])],
      about: { advertisement: {} },
      // A stopped upload is never looked up and counts as not done. Otherwise an existing
      // advertisement must contain the form's values when read again, and a new one must have
      // arrived.
      isDone: async () =>
        !watch.signal.aborted &&
        (id ? this.isNow(id, (now) => now !== null && form.isIn(now)) : entry.hasArrived()),
      doneText: id && t(isCopy ? 'ad_created_successfully' : 'ad_is_changed'),
      lateText: t('ad_created_successfully'),
      refused: () => watch.signal.aborted,
    });
  }

  /**
   * Because this reads through `getAdvertisementDetails`, a check that finds the advertisement
   * gone also removes it from the lists.
   */
  private isNow(id: string, isSo: (advertisement: AdvertisementData | null) => boolean) {
    return whether(this.getAdvertisementDetails(id), isSo);
  }
}
