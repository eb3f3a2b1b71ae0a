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

/** A booking alone, one that is repeated, or one date of that. */
export type BookingKind = 'regular' | 'series' | 'occurrence';

export function readBooking(content: unknown) {
  const booking = BookingDetailsContent.fromJson(content);
  return booking.id ? booking : undefined;
}

export const askForBooking = (kind: BookingKind, id: string) => ask(getBooking(kind, id), readBooking);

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
      // Shown before its extras are here, which may take long. An older answer is better than an empty page.
      if (isNewest() || !this.details.value) this.details.value = booking;
      if (!this.hasExtras) return booking;
      const extras = await this.askForExtras();
      // Those that are known stand where the newest can't be had.
      return extras instanceof ReadFailure ? booking : { ...booking, extras };
    });
  }

  /** Asks for it alone, for who changes it: what is stored would take back what happened since. */
  async askAnew() {
    const booking = await this.askAlone();
    if (!(booking instanceof ReadFailure)) this.details.set(booking && this.withExtras(booking));
    return booking;
  }

  /** For `change`: whether it is so on the server by now. */
  isNow(isSo: (booking: BookingDetailsContent) => boolean) {
    return whether(this.askAlone(), (booking) => booking !== null && isSo(booking));
  }

  /** What it costs extra, asked anew. */
  askForExtras() {
    const address = side().api + path`/booking/${this.booking?.id}/extras`;
    return ask(side().client().getData(address), extraList.read);
  }

  /** Whether news of this id concern it: its own, that of its series, or one of its dates. */
  readonly isAbout = ({ bookingId: id }: { bookingId?: string | undefined }) => {
    const { booking } = this;
    if (!booking || !id) return true;
    return [booking, booking.booking, ...(booking.repeats ?? [])].some((known) => known?.id === id);
  };

  protected read(content: unknown) {
    return readBooking(content);
  }

  /** The server may send it without its extras. */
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

  /** Only what is booked once can have extras. */
  private get hasExtras() {
    return this.kind === 'regular' && morvaneSession.isLoggedIn;
  }
}
