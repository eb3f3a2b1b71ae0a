import { pause } from '#/platform/pause';

/** Time that a push message waits for the live event about the same booking, in ms. */
const eventTimeout = 1500;
const memory = 60_000;

/** Bookings that were announced in one way (event or push message) and not yet in the other. */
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
 * Decides which message about a new booking request is announced. Each request arrives twice, as a live event
 * and as a push message, and either can get lost: the first one is announced, the second one is ignored.
 */
export class RequestBell {
  private readonly events = new Heard();
  private readonly pushes = new Heard();

  /** Whether a live event is the first message about this booking, and has to be announced. */
  rings(bookingId: string) {
    if (this.pushes.take(bookingId)) return false;
    this.events.add(bookingId);
    return true;
  }

  /** Whether a live event has already announced this booking. Waits a moment, since the event may come later. */
  async hasRung(bookingId: string) {
    if (this.events.take(bookingId)) return true;
    await pause(eventTimeout);
    if (this.events.take(bookingId)) return true;
    this.pushes.add(bookingId);
    return false;
  }
}
