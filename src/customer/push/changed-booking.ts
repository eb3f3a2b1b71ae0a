import { ApiClient } from '#/customer/api/api-client';
import { succeeded } from '#/shared/api/answer';
import { path } from '#/shared/api/path';
import { flag01, many, record, text } from '#/shared/records/record';
import { readInstant } from '#/shared/time/read';
import { find } from '#/ui/registry';

/** `bookingId` is an occurrence's series. */
const Booking = record({
  bookingId: text,
  isRepeated: flag01,
  updatedAt: text,
  statusHistories: many(record({ createdAt: text })),
});

/** The server notes both at once, or nearly so. */
const atOnce = 5000;

async function load(id: string) {
  const client = find(ApiClient);
  const answer = await client.getData(path`/api/v1/customer/booking/${id}`);
  if (succeeded(answer) || answer.isFailure) return answer;
  return client.getData(path`/api/v1/customer/booking/single/${id}`);
}

/** Learns what push messages say of a booking and events don't. What nobody can tell counts as an ordinary booking. */
export async function changedBooking(id = '') {
  const answer = id ? await load(id) : undefined;
  const {
    bookingId: seriesId,
    isRepeated,
    updatedAt,
    statusHistories = [],
  } = Booking.fromJson(answer?.content);
  const changed = readInstant(updatedAt)?.getTime() ?? NaN;
  return {
    /** Whether its last change was one of its status, and not only of its time, say. */
    hasNewStatus: statusHistories.some(
      ({ createdAt }) => Math.abs(changed - (readInstant(createdAt)?.getTime() ?? NaN)) < atOnce,
    ),
    seriesId,
    bookingType: isRepeated ? 'repeat' : undefined,
    repeatType: seriesId ? 'single' : undefined,
  };
}
export type ChangedBooking = Awaited<ReturnType<typeof changedBooking>>;
