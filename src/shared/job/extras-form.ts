/*
 * Holds the request for extra work while it is written, and sends it so that a repeated attempt
 * doesn't create the same item twice. `asked` turns the typed lines into the server's format, and
 * `newExtras` compares that with the extras that are new since `known`. Just the missing items are
 * posted. `written` and `restore` carry a form over to a new instance, and `send` can take the
 * earlier form to learn what it had asked for. `cancelExtra` withdraws a single extra on its own.
 */
import { observable, observableRef } from 'mobx';

import { Answer } from '#/shared/api/answer';
import { ReadFailure } from '#/shared/api/ask';
import { change } from '#/shared/api/change';
import { NewEntry } from '#/shared/api/new-entry';
import { path } from '#/shared/api/path';
import { type BookingExtra, type ExtraAddon, isApproved, isPending } from '#/shared/booking/extra-model';
import { FileValidationHelper } from '#/shared/files/file-validation';
import type { Writable } from '#/shared/form/draft';
import { sumOf } from '#/shared/money/poisha';
import { side } from '#/shared/side/side';
import { t } from '#/ui/texts';

import { ExtraLineDraft } from './extra-line-draft';
import type { WorkBooking } from './work-booking';

type Item = ReturnType<ExtraLineDraft['toJson']>;

/**
 * What one attempt asks for, already in the server's format. It serves both as the request and as
 * the pattern to look for among the server's extras.
 */
interface Asked {
  items: readonly Item[];
  photo: File | undefined;
  inChat: boolean;
}

/** Form for extras that the customer is asked to pay. */
export class ExtrasForm implements Writable {
  @observableRef accessor lines: readonly ExtraLineDraft[] = [];
  @observable accessor note = '';
  @observableRef accessor photo: File | undefined;
  @observable accessor sendInChat = true;
  /** Ids of the extra work items that existed before this form was opened. */
  private known: readonly string[];
  /**
   * Kept between attempts, since it remembers what was sent before. A new entry for each attempt
   * would forget which items a correction replaces.
   */
  private entry: ReturnType<typeof newExtras> | undefined;

  constructor(private readonly work: WorkBooking) {
    this.known = (work.booking?.extras ?? []).map(({ id = '' }) => id);
  }

  /**
   * Includes `known`, so that a restored form still treats an extra that arrived from the earlier
   * form as new, and not as one that was there before.
   */
  get written() {
    const { lines, note, photo, sendInChat, known } = this;
    return { lines: lines.map(({ written }) => written), note, photo, sendInChat, known };
  }

  /**
   * Fields left out keep their present value. Without `known`, for instance, the ids read by the
   * constructor stay in force. The lines are rebuilt, as `written` holds plain values and no
   * `ExtraLineDraft`.
   */
  restore({ lines, ...others }: Partial<ExtrasForm['written']>) {
    Object.assign(this, others);
    if (lines) this.lines = lines.map(({ addon, ...written }) => new ExtraLineDraft(addon, written));
  }

  private get asked(): Asked {
    const { lines, note, photo, sendInChat, work } = this;
    // Guests have no chat, so their request isn't sent there.
    const inChat = sendInChat && !work.booking?.isGuest;
    return { items: lines.map((line) => line.toJson(note)), photo, inChat };
  }

  get total() {
    return sumOf(...this.lines.map(({ total }) => total));
  }

  get problem() {
    const { lines, noteProblem } = this;
    if (lines.length === 0) return t('extra_err_empty');
    return lines.map((line) => line.problem).find(Boolean) ?? noteProblem;
  }

  get noteProblem() {
    const { lines, note } = this;
    const isMissing = !note.trim() && lines.some(({ needsNote }) => needsNote);
    return isMissing ? t('extra_err_note_required') : undefined;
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
    this.photo = photo ?? this.photo;
  }

  /** Checks whether the server already has all extra work items of this form. */
  isThere() {
    // Uses an entry of its own, so asking doesn't affect the one that `send` keeps.
    return newExtras(this.work, this.known).isThere(this.asked);
  }

  send(earlier?: ExtrasForm) {
    const { asked, work } = this;
    // The first call decides: `known` and the items of `earlier` are read when the entry is
    // created, and an `earlier` passed to a later call has no effect.
    const entry = (this.entry ??= newExtras(work, (earlier ?? this).known, earlier?.asked));
    // A pending extra that arrived from this form but no longer matches what it asks for.
    const isOld = (extra: BookingExtra) =>
      isPending(extra) && !asked.items.some((item) => isSame(extra, item));
    // A function, because `entry.arrived` has to be read after sending and not before. Servicemen
    // get a different text if an earlier request still waits beside the new one.
    const leavesOld = () => side().role === 'serviceman' && entry.arrived?.some(isOld);
    return change(entry.send(asked), {
      // The request for extra work also appears in the chat, so open chats have to reload.
      about: { ...work.about, chat: {} },
      isDone: entry.hasArrived,
      doneText: () => t(leavesOld() ? 'extra_sent_beside_earlier' : 'extra_sent'),
    });
  }
}

/**
 * Returns a `NewEntry` that creates no extra work item twice, even after a lost response. In the provider's
 * app, a corrected item replaces the first one.
 */
function newExtras(work: WorkBooking, known: readonly string[], earlier?: Asked) {
  // Items of the latest attempt, starting with those of the earlier form. `send` below compares
  // against them to find what a correction replaces.
  let sent = earlier?.items ?? [];
  return new NewEntry<readonly BookingExtra[], Asked>(
    {
      list: async () => {
        const extras = await work.askForExtras();
        if (extras instanceof ReadFailure) return extras;
        // Extras that are neither pending nor approved don't count as arrived, so an item that was
        // cancelled can be asked for again. The outer array wraps the list as a single value,
        // unlike a `ReadFailure`, which is passed on as it is.
        return [
          extras.filter(
            (extra) => !known.includes(extra.id ?? '') && (isPending(extra) || isApproved(extra)),
          ),
        ];
      },
      isSame: (extras, { items }) => items.every((item) => extras.some((extra) => isSame(extra, item))),
      send: async (arrived = [], { items, photo, inChat }) => {
        // If A and B are asked for and A has arrived, just B is posted.
        const missing = items.filter((item) => !arrived.some((extra) => isSame(extra, item)));
        // Sent before, but no longer wanted: after 350 is corrected to 1000, the extra with 350 is
        // outdated. Extras that match nothing sent from here are left alone.
        const isOutdated = (extra: BookingExtra) =>
          sent.some((item) => isSame(extra, item)) && !items.some((item) => isSame(extra, item));
        const outdated = side().role === 'provider' ? arrived.filter(isPending).filter(isOutdated) : [];
        // Set after `outdated` is computed, which still needs the items of the previous attempt.
        sent = items;
        // The old requests are withdrawn before the corrected ones are posted, so the customer
        // doesn't see both as pending.
        await Promise.all(outdated.map(withdraw));
        // With nothing left to post, a successful answer is made up here, and no request goes out.
        return missing.length > 0 ? post(work, { items: missing, photo, inChat }) : new Answer(200, {});
      },
    },
    earlier,
  );
}

/**
 * The note counts too, so changing just the note makes a different item. A missing note equals an
 * empty one.
 */
const isSame = (extra: BookingExtra, { name, quantity, unit_price, note }: Item) =>
  extra.name === name &&
  extra.quantity === quantity &&
  extra.unitPrice === unit_price &&
  (extra.note ?? '') === (note ?? '');

const withdraw = ({ id }: BookingExtra) =>
  side()
    .client()
    .postData(side().api + path`/booking/extras/${id}/cancel`, {});

export const cancelExtra = (work: WorkBooking, extra: BookingExtra) =>
  change(withdraw(extra), {
    about: work.about,
    // Looks the extra up on the server again, so the cancellation can be confirmed by its status.
    // A failed read is passed on, as it proves neither outcome.
    isDone: async () => {
      const extras = await work.askForExtras();
      if (extras instanceof ReadFailure) return extras;
      return extras.some(({ id, status }) => id === extra.id && status === 'cancelled');
    },
    doneText: t('extra_cancelled'),
  });

/**
 * Sends JSON without a photo, and multipart data with one. There each item becomes flat fields
 * such as `items[0][unit_price]`, and the chat flag becomes "1" or "0".
 */
function post(work: WorkBooking, { items, photo, inChat }: Asked) {
  const address = side().api + path`/booking/${work.booking?.id}/extras`;
  if (!photo) return side().client().postData(address, { items, send_in_chat: inChat });
  const fields = items.flatMap((item, index) =>
    Object.entries(item).map(([key, value]) => [`items[${index}][${key}]`, written(value)]),
  );
  return side()
    .client()
    .postMultipartData(address, { send_in_chat: inChat ? '1' : '0', ...Object.fromEntries(fields) }, [
      { key: 'photo', file: photo },
    ]);
}

/** Returns a value for multipart data: there the server expects numbers with a decimal point, as in "2.0". */
const written = (value: string | number) =>
  typeof value === 'number' && Number.isInteger(value) ? value.toFixed(1) : String(value);
