/*
 * Collects extra work items, a note and a photo, and posts them to the booking. `submit` checks
 * the input, sends it through `work.change` and reports success once the booking is known to have
 * the items. If a request ends without an answer, its items are remembered in `unanswered`. The
 * next `submit` then reloads the booking and compares, so that the customer isn't asked twice for
 * what had arrived.
 */
import { observable, observableRef } from 'mobx';

import { path } from '#/shared/api/path';
import type { BookingExtra, ExtraAddon } from '#/shared/booking/extra-model';
import { FileValidationHelper } from '#/shared/files/file-validation';
import { side } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

import { ExtraLineDraft } from './extra-line-draft';
import type { WorkBooking } from './work-booking';

type Item = ReturnType<ExtraLineDraft['toJson']>;

/** What the customer shall be asked to pay extra, while it is written and until he has been asked. */
export class ExtrasDraft {
  @observableRef accessor lines: readonly ExtraLineDraft[] = [];
  @observable accessor note = '';
  @observableRef accessor photo: File | undefined;
  @observable accessor sendInChat = true;
  @observable accessor isSubmitting = false;
  /** Sent, but no answer came: the customer may have been asked. */
  private unanswered: readonly Item[] | undefined;
  /**
   * Ids of the extras that the booking had when the draft was created. Extras with other ids count
   * as new in `hasArrived`, so the booking should be loaded before a draft is made.
   */
  private readonly known: ReadonlySet<string | undefined>;

  constructor(private readonly work: WorkBooking) {
    this.known = new Set(work.booking?.extras?.map(({ id }) => id));
  }

  get total() {
    return this.lines.reduce((sum, { total }) => sum + total, 0);
  }

  /**
   * Gives one message at a time: first for an empty list, then for the first faulty line, and last
   * for a missing note.
   */
  get problem() {
    const { lines, note } = this;
    if (lines.length === 0) return t('extra_err_empty');
    const problem = lines.map((line) => line.problem).find(Boolean);
    const lacksNote = !note.trim() && lines.some(({ needsNote }) => needsNote);
    return problem ?? (lacksNote ? t('extra_err_note_required') : undefined);
  }

  addLine(addon?: ExtraAddon) {
    this.lines = [...this.lines, new ExtraLineDraft(addon)];
  }

  removeLine(line: ExtraLineDraft) {
    this.lines = this.lines.filter((other) => other !== line);
  }

  async pickPhoto(camera: boolean) {
    const photo = await FileValidationHelper.validateAndPickImage({
      camera,
      quality: 0.7,
      longestSide: 1600,
    });
    // Keeps the earlier photo if the user cancels picking a new one.
    this.photo = photo ?? this.photo;
  }

  /** True when the customer has been asked, and the booking shows it. */
  async submit() {
    // A second tap during a request does nothing. The flag is reset in `finally`, so also after an
    // early return or an exception.
    if (this.isSubmitting) return false;
    if (this.problem) {
      showMessage(this.problem);
      return false;
    }
    this.isSubmitting = true;
    try {
      // Without a fresh booking nobody can tell whether the earlier request arrived, so nothing is
      // sent until loading works.
      if (this.unanswered && !(await this.work.load())) {
        showMessage(t('connection_to_api_server_failed'));
        return false;
      }
      const isSent = this.hasArrived || (await this.send());
      if (isSent) showMessage(t('extra_sent'), { type: 'success' });
      return isSent;
    } finally {
      this.isSubmitting = false;
    }
  }

  private async send() {
    const { work, lines, note } = this;
    const items = lines.map((line) => line.toJson(note));
    const request = this.post(items);
    const isDone = await work.change(request);
    // Awaiting `request` again doesn't post again, as it is the same promise. It tells a refusal,
    // after which nothing needs to be remembered, from a request without an answer.
    const isUnanswered = !isDone && (await request).isFailure;
    this.unanswered = isUnanswered ? items : undefined;
    // `unanswered` has to be set before this reload, because `hasArrived` compares it with the
    // reloaded extras.
    if (isDone || isUnanswered) await work.load();
    return isDone || this.hasArrived;
  }

  /** Whether the booking has what was sent without an answer. */
  private get hasArrived() {
    const added = this.work.booking?.extras?.filter(({ id }) => !this.known.has(id)) ?? [];
    return this.unanswered?.every((item) => added.some((extra) => isSame(extra, item))) ?? false;
  }

  private post(items: readonly Item[]) {
    const address = side().api + path`/booking/${this.work.booking?.id}/extras`;
    const { photo, sendInChat } = this;
    if (!photo) return side().client().postData(address, { items, send_in_chat: sendInChat });
    // Flattens the items into form fields, such as `items[0][quantity]` with "2.0" for a quantity
    // of 2.
    const fields = items.flatMap((item, index) =>
      Object.entries(item).map(([key, value]) => [`items[${index}][${key}]`, written(value)]),
    );
    return side()
      .client()
      .postMultipartData(address, { send_in_chat: sendInChat ? '1' : '0', ...Object.fromEntries(fields) }, [
        { key: 'photo', file: photo },
      ]);
  }
}

const isSame = (extra: BookingExtra, { name, quantity, unit_price }: Item) =>
  extra.name === name && extra.quantity === quantity && extra.unitPrice === unit_price;

/** In a form the server takes numbers with a decimal point. */
const written = (value: string | number) =>
  typeof value === 'number' && Number.isInteger(value) ? value.toFixed(1) : String(value);
