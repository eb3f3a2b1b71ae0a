import type { Answer } from '#/shared/api/answer';
import { ReadFailure, ask, askForOne } from '#/shared/api/ask';
import { whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { path } from '#/shared/api/path';
import { morvaneSession } from '#/shared/session/session';
import { side } from '#/shared/side/side';

import { BookingDetailsContent } from './booking-model';
import { extraList } from './extra-model';
import { getBooking } from './get-booking';

/** A single booking, a series of visits, or one visit of a series. */
export type BookingKind = 'regular' | 'series' | 'occurrence';

export function readBooking(content: unknown) {
  const booking = BookingDetailsContent.fromJson(content);
  return booking.id ? booking : undefined;
}

export const askForBooking = (kind: BookingKind, id: string) => ask(getBooking(kind, id), readBooking);

/** Booking that a page shows. Each page has its own instance, as several pages with bookings can be open. */
export class ShownBooking {
  /** Null if the booking doesn't exist (any more). */
  readonly details = new Load<BookingDetailsContent | null>();

  private newest: Promise<BookingDetailsContent | null | undefined> | undefined;

  constructor(
    private readonly asked: BookingKind,
    private readonly request: () => Promise<Answer>,
    /** Returns the stored response of an earlier request. */
    private readonly stored?: () => Promise<Answer | undefined>,
  ) {}

  get booking() {
    return this.details.value ?? undefined;
  }

  /**
   * Kind of the loaded booking. An id that was opened as a single booking can belong to a repeated booking or
   * to one visit of it.
   */
  get kind(): BookingKind {
    const { asked, booking } = this;
    if (asked !== 'regular' || !booking) return asked;
    if (booking.booking) return 'occurrence';
    return booking.repeats?.length ? 'series' : 'regular';
  }

  /**
   * Loads the booking and returns it, or undefined after a failure. If `load` is called again meanwhile, both
   * calls return the newer response.
   */
  load() {
    const isNewest = () => this.newest === booking;
    const booking: Promise<BookingDetailsContent | null | undefined> = this.ask(isNewest).then((answer) =>
      isNewest() ? answer : this.newest,
    );
    this.newest = booking;
    return booking;
  }

  private ask(isNewest: () => boolean) {
    return this.details.from(async (preview) => {
      let isFresh = false;
      const asked = this.askAlone();
      void this.readStored().then((booking) => booking && !isFresh && preview(booking));
      const answer = await asked;
      isFresh = !(answer instanceof ReadFailure);
      if (!answer || answer instanceof ReadFailure) return answer;
      const booking = this.withExtras(answer);
      // Shows the booking before its extra work items are loaded. If a newer request is running, shows this
      // response only if the page is still empty.
      if (isNewest() || !this.details.value) this.details.value = booking;
      if (!this.hasExtras) return booking;
      const extras = await this.askForExtras();
      // If the extra work items can't be loaded, the known ones stay.
      return extras instanceof ReadFailure ? booking : { ...booking, extras };
    });
  }

  /** Loads the booking for a form, never from storage: saving outdated values would undo newer changes. */
  async askAnew() {
    const booking = await this.askAlone();
    if (!(booking instanceof ReadFailure)) this.details.set(booking && this.withExtras(booking));
    return booking;
  }

  /**
   * Asks the server whether `isSo` is true for the booking now, for example to find out whether a change has
   * arrived although its response was lost.
   */
  isNow(isSo: (booking: BookingDetailsContent) => boolean) {
    return whether(this.askAlone(), (booking) => booking !== null && isSo(booking));
  }

  askForExtras() {
    const address = side().api + path`/booking/${this.booking?.id}/extras`;
    return ask(side().client().getData(address), extraList.read);
  }

  /** Returns whether a change of the booking `bookingId` also concerns this booking. */
  readonly isAbout = ({ bookingId: id }: { bookingId?: string | undefined }) => {
    const { booking } = this;
    if (!booking || !id) return true;
    return [booking, booking.booking, ...(booking.repeats ?? [])].some((known) => known?.id === id);
  };

  protected read(content: unknown) {
    return readBooking(content);
  }

  /** Keeps the known extra work items if the response has none. */
  private withExtras(booking: BookingDetailsContent): BookingDetailsContent {
    return { extras: this.booking?.extras ?? [], ...booking };
  }

  private askAlone() {
    return askForOne(this.request(), (content) => this.read(content));
  }

  private async readStored() {
    try {
      return this.details.value === undefined ? this.read((await this.stored?.())?.content) : undefined;
    } catch (error) {
      console.error(error);
      return undefined;
    }
  }

  /** Whether the booking can have extra work items. Repeated bookings and their visits have none. */
  private get hasExtras() {
    return this.kind === 'regular' && morvaneSession.isLoggedIn;
  }
}
