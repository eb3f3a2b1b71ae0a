import { path } from '#/shared/api/path';
import { isObject } from '#/shared/records/record';
import { side } from '#/shared/side/side';

import type { BookingKind } from './shown-booking';

/** A date of a series is asked for by an address of its own. */
export function bookingPath(kind: BookingKind, id: string) {
  const detail = side().role === 'serviceman' ? '/detail' : '';
  return `${side().api}/booking${kind === 'occurrence' ? '/single' : ''}${detail}${path`/${id}`}`;
}

export const getBooking = (kind: BookingKind, id: string) => side().client().getData(bookingPath(kind, id));

/** Calendars, chats and events name a date of a series in the way of any booking. */
export async function findBooking(id: string, get = getBooking) {
  const answer = await get('regular', id);
  const isUnknown = !answer.isOutage && !isObject(answer.content) && [200, 404].includes(answer.statusCode);
  return isUnknown ? get('occurrence', id) : answer;
}
