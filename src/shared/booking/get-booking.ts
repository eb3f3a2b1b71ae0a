import type { Answer } from '#/shared/api/answer';
import { path } from '#/shared/api/path';
import { isObject } from '#/shared/records/record';
import { side } from '#/shared/side/side';
import { DataSyncRepo } from '#/shared/store/data-sync-repo';
import { find } from '#/ui/registry';

import type { BookingKind } from './shown-booking';

/** A date of a series is asked for by an address of its own. */
function bookingAddress(kind: BookingKind, id: string) {
  const detail = side().role === 'serviceman' ? '/detail' : '';
  return `${side().api}/booking${kind === 'occurrence' ? '/single' : ''}${detail}${path`/${id}`}`;
}

/** Where the work is there may be no network: what was loaded last is kept. */
class BookingDetailsRepo extends DataSyncRepo {}

export const getBooking = (kind: BookingKind, id: string) =>
  find(BookingDetailsRepo).fetchData(bookingAddress(kind, id), 'client') as Promise<Answer>;

export const storedBooking = (kind: BookingKind, id: string) =>
  find(BookingDetailsRepo).fetchData(bookingAddress(kind, id), 'local');

/** Calendars, chats and events name a date of a series in the way of any booking. */
export async function findBooking(id: string) {
  const answer = await getBooking('regular', id);
  const isUnknown = !answer.isFailure && !isObject(answer.content) && [200, 404].includes(answer.statusCode);
  return isUnknown ? getBooking('occurrence', id) : answer;
}
