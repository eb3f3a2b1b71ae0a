import { findBooking } from '#/shared/booking/get-booking';
import { flag01, many, record, text } from '#/shared/records/record';
import { readInstant } from '#/shared/time/read';

/**
 * Booking as the server sends it. For one visit of a repeated booking, `bookingId` is the id of the whole
 * repeated booking.
 */
const Booking = record({
  bookingId: text,
  customerId: text,
  isRepeated: flag01,
  updatedAt: text,
  statusHistories: many(record({ createdAt: text, changedBy: text })),
});

/** Maximum difference in ms between two timestamps of the same change. */
const sameChangeWithin = 5000;

/**
 * Loads the booking of a realtime event, because the event itself lacks details such as the series. If this
 * fails, the booking counts as one that isn't part of a series.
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
    /**
     * Whether the last change was a new status, and not only a new time, for example. True if the booking
     * can't be loaded.
     */
    hasNewStatus: !isKnown || status !== undefined,
    /** Whether the customer has changed the status, here or on another device. */
    isByCustomer: status?.changedBy !== undefined && status.changedBy === customerId,
    seriesId,
    bookingType: isRepeated ? 'repeat' : undefined,
    repeatType: seriesId ? 'single' : undefined,
  };
}
export type ChangedBooking = Awaited<ReturnType<typeof changedBooking>>;
