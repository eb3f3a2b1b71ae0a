import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { path } from '#/shared/api/path';
import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { currentServiceman } from '#/shared/booking/current-serviceman';
import { addonList, type ExtraAddon } from '#/shared/booking/extra-model';
import { bookingPath, findBooking } from '#/shared/booking/get-booking';
import { awaitsTransfer, cashDueOf, earlyCashOf } from '#/shared/booking/money';
import { BookingHelper } from '#/shared/booking/repeat-figures';
import { type BookingKind, readBooking, ShownBooking } from '#/shared/booking/shown-booking';
import { flag01, one, record } from '#/shared/records/record';
import { side } from '#/shared/side/side';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { find } from '#/ui/registry';

import { Completion } from './completion';
import { mayEdit, nextSteps, type WorkRights } from './work-rules';

/** What a serviceman gets: the booking, and what his business lets him do with it. */
const Assigned = record({
  booking: one(BookingDetailsContent),
  providerServicemanCanCancelBooking: flag01,
  providerServicemanCanEditBooking: flag01,
});

/** Where the work is there may be no network: what was loaded last is kept. */
class BookingDetailsRepo extends DataSyncRepo {
  getBookingDetails(kind: BookingKind, id: string, source: DataSourceEnum) {
    return this.fetchData(bookingPath(kind, id), source);
  }
}

/**
 * A booking on the page of those who do the job. Whatever is done there takes its ids from here, and so never from another
 * booking that was looked at before.
 */
export class WorkBooking extends ShownBooking {
  readonly completion = new Completion(this);
  /** What is often needed extra on such a booking. */
  readonly addons = new Load<readonly ExtraAddon[]>();

  constructor(
    asked: BookingKind,
    readonly id: string,
  ) {
    const repo = find(BookingDetailsRepo);
    const get = (kind: BookingKind) => repo.getBookingDetails(kind, id, 'client') as Promise<Answer>;
    super(
      asked,
      () => (asked === 'regular' ? findBooking(id, get) : get(asked)),
      () => repo.getBookingDetails(asked, id, 'local'),
    );
  }

  get rights(): WorkRights {
    return side().workRights?.(this.booking) ?? { cancel: false, edit: false };
  }

  get steps() {
    return this.booking ? nextSteps(this.booking, this.kind, this.rights) : [];
  }

  /** The date of a series that comes next. */
  get next() {
    return BookingHelper.getNextUpcomingRepeatBooking(this.booking);
  }

  get isEditable() {
    return this.booking !== undefined && mayEdit(this.booking, this.kind, this.rights, this.next);
  }

  /** Nobody will come: no one was sent, or he doesn't work any more. Who has begun is there, or somebody else is. */
  get lacksServiceman() {
    const { booking } = this;
    return booking?.bookingStatus === 'accepted' && !currentServiceman(booking);
  }

  /** What whoever does the job still takes in cash. */
  get cashDue() {
    return this.booking ? cashDueOf(this.booking) : 0;
  }

  get awaitsTransfer() {
    return this.booking !== undefined && awaitsTransfer(this.booking);
  }

  /** What the marketplace gives back to the customer if it is cancelled, though it was taken in cash. */
  get earlyCash() {
    return this.booking ? earlyCashOf(this.booking) : 0;
  }

  /** What requests about this booking carry: a date of a series goes with the id of its series. */
  get ids() {
    const { booking, kind } = this;
    const series = booking?.booking;
    return {
      bookingId: kind === 'occurrence' ? (booking?.bookingId ?? series?.id ?? '') : this.id,
      occurrenceId: kind === 'occurrence' ? this.id : null,
      zoneId: booking?.zoneId ?? series?.zoneId ?? '',
    };
  }

  getAddons() {
    if (this.addons.value?.length) return;
    const address = side().api + path`/booking/${this.id}/addons`;
    void this.addons.from(() => ask(side().client().getData(address), addonList));
  }

  /** For `change`: every view of the booking loads it again. */
  get about() {
    return { booking: { bookingId: this.id } };
  }

  protected override read(content: unknown) {
    if (side().role !== 'serviceman') return readBooking(content);
    const { booking, ...rights } = Assigned.fromJson(content);
    return booking?.id ? { ...booking, ...rights } : undefined;
  }
}

interface Ids {
  bookingId?: string | undefined;
  /** One date of a series. */
  subBookingId?: string | undefined;
}

/** The booking that a page's address names. */
export function workBookingFor({ bookingId, subBookingId }: Ids) {
  if (subBookingId) return new WorkBooking('occurrence', subBookingId);
  return bookingId ? new WorkBooking('regular', bookingId) : undefined;
}
