import { pause } from '#/platform/pause';

/**
 * Time in ms that a push message waits for the live event about the same booking, so that the booking is
 * announced only once.
 */
const eventTimeout = 1500;
const memory = 60_000;

/** Bookings that one channel (live events or push messages) has announced, and the other one hasn't yet. */
class Heard {
  private readonly times = new Map<string, number>();

  add(bookingId: string) {
    this.times.set(bookingId, performance.now());
  }

  take(bookingId: string) {
    const time = this.times.get(bookingId) ?? -Infinity;
    this.times.delete(bookingId);
    return performance.now() - time < memory;
  }
}

/**
 * Makes sure that each new booking request is announced only once. The provider gets a live event and a push
 * message about it; the second of them is ignored.
 */
export class RequestBell {
  private readonly events = new Heard();
  private readonly pushes = new Heard();

  /** Whether to announce a booking for which a live event has arrived. False if a push message was faster. */
  rings(bookingId: string) {
    if (this.pushes.take(bookingId)) return false;
    this.events.add(bookingId);
    return true;
  }

  /**
   * Whether a live event has already announced this booking. If not, waits a moment, because the event may
   * come later.
   */
  async hasRung(bookingId: string) {
    if (this.events.take(bookingId)) return true;
    await pause(eventTimeout);
    if (this.events.take(bookingId)) return true;
    this.pushes.add(bookingId);
    return false;
  }
}
