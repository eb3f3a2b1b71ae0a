import { pause } from '#/platform/pause';

/** By then the event has come too, or never will. */
const eventTimeout = 1500;
const memory = 60_000;

/** Bookings of which one way has brought news, until the other one does too. */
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
 * A new request arrives twice, as an event and as a push message, and either may fail. Whichever is first tells the
 * provider, and the other one stays silent.
 */
export class RequestBell {
  private readonly events = new Heard();
  private readonly pushes = new Heard();

  /** Whether an event is the first to tell. */
  rings(bookingId: string) {
    if (this.pushes.take(bookingId)) return false;
    this.events.add(bookingId);
    return true;
  }

  /** Whether an event has told what a push message says. It may come a moment later. */
  async hasRung(bookingId: string) {
    if (this.events.take(bookingId)) return true;
    await pause(eventTimeout);
    if (this.events.take(bookingId)) return true;
    this.pushes.add(bookingId);
    return false;
  }
}
