import { findBooking } from '#/shared/booking/get-booking';
import { flag01, many, record, text } from '#/shared/records/record';
import { readInstant } from '#/shared/time/read';

/** Fields of a booking. `bookingId` is the id of its series, if the booking is one date of a series. */
const Booking = record({
  bookingId: text,
  customerId: text,
  isRepeated: flag01,
  updatedAt: text,
  statusHistories: many(record({ createdAt: text, changedBy: text })),
});

/** Largest difference in ms between `updatedAt` and a status change that belong to the same change. */
const sameChangeWithin = 5000;

/**
 * Loads the details of a booking that push messages contain and realtime events don't. If that fails, it
 * counts as an ordinary booking.
 */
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
    ({ createdAt }) => Math.abs(changed - (readInstant(createdAt)?.getTime() ?? NaN)) < sameChangeWithin,
  );
  return {
    isKnown,
    /** Whether the last change was a new status, and not only a new time, for example. */
    hasNewStatus: !isKnown || status !== undefined,
    /** Whether the customer has made the change, here or on another device. */
    isByCustomer: status?.changedBy !== undefined && status.changedBy === customerId,
    seriesId,
    bookingType: isRepeated ? 'repeat' : undefined,
    repeatType: seriesId ? 'single' : undefined,
  };
}
export type ChangedBooking = Awaited<ReturnType<typeof changedBooking>>;
