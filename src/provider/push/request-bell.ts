import { pause } from '#/platform/pause';

/** Time in ms to wait for a live event (by WebSocket) before showing a push message. */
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

  /** Returns false if a push message has already announced the booking. */
  rings(bookingId: string) {
    if (this.pushes.take(bookingId)) return false;
    this.events.add(bookingId);
    return true;
  }

  /** Returns true if the booking was already announced, or is announced within `eventTimeout`. */
  async hasRung(bookingId: string) {
    if (this.events.take(bookingId)) return true;
    await pause(eventTimeout);
    if (this.events.take(bookingId)) return true;
    this.pushes.add(bookingId);
    return false;
  }
}
