import { onConnectivity } from '#/platform/connectivity';
import { onResumed } from '#/platform/life-cycle';
import type { Answer } from '#/shared/api/answer';
import { Refusal, ask, askForOne } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { path } from '#/shared/api/path';
import { news } from '#/shared/news/news';
import { morvaneSession } from '#/shared/session/session';
import { side } from '#/shared/side/side';

import { BookingDetailsContent } from './booking-model';
import { extraList } from './extra-model';

/** A booking alone, one that is repeated, or one date of that. */
export type BookingKind = 'regular' | 'series' | 'occurrence';

export function readBooking(content: unknown) {
  const booking = BookingDetailsContent.fromJson(content);
  return booking.id ? booking : undefined;
}

/**
 * The booking that one page shows. Each page has its own, and all that is done there takes the id from here: several may
 * lie on top of each other.
 */
export class ShownBooking {
  /** Null when there is no such booking, or none any more. */
  readonly details = new Load<BookingDetailsContent | null>();

  private newest: Promise<BookingDetailsContent | null | undefined> | undefined;

  constructor(
    private readonly asked: BookingKind,
    private readonly request: () => Promise<Answer>,
    /** The answer that was kept from last time. */
    private readonly stored?: () => Promise<Answer | undefined>,
  ) {}

  get booking() {
    return this.details.value ?? undefined;
  }

  /** What was asked for as a single booking may turn out to be more: people know a series by a number too. */
  get kind(): BookingKind {
    const { asked, booking } = this;
    if (asked !== 'regular' || !booking) return asked;
    if (booking.booking) return 'occurrence';
    return booking.repeats?.length ? 'series' : 'regular';
  }

  /** Resolves to the newest booking, also when it is asked for again meanwhile; nothing when it can't be had. */
  load() {
    const booking: Promise<BookingDetailsContent | null | undefined> = this.ask().then((answer) =>
      this.newest === booking ? answer : this.newest,
    );
    this.newest = booking;
    return booking;
  }

  private ask() {
    return this.details.from(async (preview) => {
      let isFresh = false;
      const request = this.request();
      void this.readStored().then((booking) => booking && !isFresh && preview(booking));
      const booking = await askForOne(request, (content) => this.read(content));
      isFresh = !(booking instanceof Refusal);
      if (!booking || booking instanceof Refusal) return booking;
      // Also when it is being asked for again: on a slow line the page would stay empty.
      this.details.value ??= booking;
      if (!this.hasExtras) return booking;
      const extras = await this.askForExtras(booking.id);
      // Those that came with the booking stand where the newest can't be had.
      return extras instanceof Refusal ? booking : { ...booking, extras };
    });
  }

  /** Loads the booking, and again whenever it changes, until the function that this gives back is called. */
  follow() {
    void this.load();
    const stops = [
      news.on('booking', ({ bookingId }) => this.isAbout(bookingId) && this.load()),
      // What happened meanwhile told nobody.
      news.on('line', () => void this.load()),
      onConnectivity((online) => online && void this.load()),
      onResumed(() => void this.load()),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  }

  protected read(content: unknown) {
    return readBooking(content);
  }

  private async readStored() {
    try {
      return this.details.value === undefined ? this.read((await this.stored?.())?.content) : undefined;
    } catch (error) {
      console.error(error);
      return undefined;
    }
  }

  /** Only what is booked once can have extras. */
  private get hasExtras() {
    return this.kind === 'regular' && morvaneSession.isLoggedIn;
  }

  private askForExtras(id = '') {
    const address = side().api + path`/booking/${id}/extras`;
    return ask(side().client().getData(address), extraList.read);
  }

  private isAbout(id: string | undefined) {
    const { booking } = this;
    if (!booking || !id) return true;
    return [booking, booking.booking, ...(booking.repeats ?? [])].some((known) => known?.id === id);
  }
}
