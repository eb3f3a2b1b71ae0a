import { ApiClient } from '#/customer/api/api-client';
import { succeeded } from '#/shared/api/answer';
import { path } from '#/shared/api/path';
import { flag01, record, text } from '#/shared/records/record';
import { find } from '#/ui/registry';

/** `bookingId` is an occurrence's series. */
const Booking = record({ bookingId: text, isRepeated: flag01 });

async function load(id: string) {
  const client = find(ApiClient);
  const answer = await client.getData(path`/api/v1/customer/booking/${id}`);
  if (succeeded(answer) || answer.isFailure) return answer;
  return client.getData(path`/api/v1/customer/booking/single/${id}`);
}

/** Learns what push messages say of a booking and events don't. What nobody can tell counts as an ordinary booking. */
export async function bookingKind(id = '') {
  const answer = id ? await load(id) : undefined;
  const { bookingId: seriesId, isRepeated } = Booking.fromJson(answer?.content);
  return {
    seriesId,
    bookingType: isRepeated ? 'repeat' : undefined,
    repeatType: seriesId ? 'single' : undefined,
  };
}
export type BookingKind = Awaited<ReturnType<typeof bookingKind>>;
