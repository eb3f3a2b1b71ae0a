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

/** Response for a serviceman: the booking, and what his provider allows him to do with it. */
const Assigned = record({
  booking: one(BookingDetailsContent),
  providerServicemanCanCancelBooking: flag01,
  providerServicemanCanEditBooking: flag01,
});

/** Stores loaded bookings, as there may be no network at the place of work. */
class BookingDetailsRepo extends DataSyncRepo {
  getBookingDetails(kind: BookingKind, id: string, source: DataSourceEnum) {
    return this.fetchData(bookingPath(kind, id), source);
  }
}

/** Booking that a page of the provider's or serviceman's app shows. */
export class WorkBooking extends ShownBooking {
  readonly completion = new Completion(this);
  /** Suggestions for extras: work or material that a booking of this kind often needs. */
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

  get next() {
    return BookingHelper.getNextUpcomingRepeatBooking(this.booking);
  }

  get isEditable() {
    return this.booking !== undefined && mayEdit(this.booking, this.kind, this.rights, this.next);
  }

  /**
   * Whether a serviceman is missing: none is assigned, or he is inactive. Always false once the job has
   * started.
   */
  get lacksServiceman() {
    const { booking } = this;
    return booking?.bookingStatus === 'accepted' && !currentServiceman(booking);
  }

  get cashDue() {
    return this.booking ? cashDueOf(this.booking) : 0;
  }

  get awaitsTransfer() {
    return this.booking !== undefined && awaitsTransfer(this.booking);
  }

  /** Cash taken before the job is done. If the booking is cancelled, Morvane refunds it to the customer. */
  get earlyCash() {
    return this.booking ? earlyCashOf(this.booking) : 0;
  }

  /**
   * Ids for requests about this booking. For a visit of a repeated booking, `bookingId` is the id of the
   * whole booking.
   */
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

  /** The booking that a request changes. Every page that shows the booking reloads it afterwards. */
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
  /** Id of one visit of a repeated booking. */
  subBookingId?: string | undefined;
}

/** Returns the booking that a page's URL names, or undefined if it names none. */
export function workBookingFor({ bookingId, subBookingId }: Ids) {
  if (subBookingId) return new WorkBooking('occurrence', subBookingId);
  return bookingId ? new WorkBooking('regular', bookingId) : undefined;
}
