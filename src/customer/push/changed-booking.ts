import { findBooking } from '#/shared/booking/get-booking';
import { flag01, many, record, text } from '#/shared/records/record';
import { readInstant } from '#/shared/time/read';

/** `bookingId` is an occurrence's series. */
const Booking = record({
  bookingId: text,
  customerId: text,
  isRepeated: flag01,
  updatedAt: text,
  statusHistories: many(record({ createdAt: text, changedBy: text })),
});

/** The server notes both at once, or nearly so. */
const atOnce = 5000;

/** Learns what push messages say of a booking and events don't. What nobody can tell counts as an ordinary booking. */
export async function changedBooking(id = '') {
  const answer = id ? await findBooking(id) : undefined;
  const {
    bookingId: seriesId,
    customerId,
    isRepeated,
    updatedAt,
    statusHistories = [],
  } = Booking.fromJson(answer?.content);
  const isKnown = updatedAt !== undefined;
  const changed = readInstant(updatedAt)?.getTime() ?? NaN;
  const status = statusHistories.find(
    ({ createdAt }) => Math.abs(changed - (readInstant(createdAt)?.getTime() ?? NaN)) < atOnce,
  );
  return {
    isKnown,
    /** Whether its last change was one of its status, and not only of its time, say. */
    hasNewStatus: !isKnown || status !== undefined,
    /** Here or on another device. */
    isByCustomer: status?.changedBy !== undefined && status.changedBy === customerId,
    seriesId,
    bookingType: isRepeated ? 'repeat' : undefined,
    repeatType: seriesId ? 'single' : undefined,
  };
}
export type ChangedBooking = Awaited<ReturnType<typeof changedBooking>>;
