import { path } from '#/shared/api/path';
import { isObject } from '#/shared/records/record';
import { side } from '#/shared/side/side';

import type { BookingKind } from './shown-booking';

/** Returns the request path of a booking. Visits of a repeated booking have a path of their own. */
export function bookingPath(kind: BookingKind, id: string) {
  const detail = side().role === 'serviceman' ? '/detail' : '';
  return `${side().api}/booking${kind === 'occurrence' ? '/single' : ''}${detail}${path`/${id}`}`;
}

export const getBooking = (kind: BookingKind, id: string) => side().client().getData(bookingPath(kind, id));

/**
 * Loads a single booking or a visit of a series by its id, for callers that don't know which of the two it
 * is, such as chats.
 */
export async function findBooking(id: string, get = getBooking) {
  const answer = await get('regular', id);
  const isUnknown = !answer.isOutage && !isObject(answer.content) && [200, 404].includes(answer.statusCode);
  return isUnknown ? get('occurrence', id) : answer;
}
