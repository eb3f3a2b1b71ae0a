/*
 * Builds the page of notifications that an app shows, for whichever role and account the caller
 * names.
 */
import { ok } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { file } from '../records/files.ts';
import type { Role } from '../tables/chat.ts';

/** Returns the notifications of an account, and those for its role and zone, newest first. */
export function notificationsFor(ask: Ask, role: Role, accountId: string, zone: string) {
  // A row can be addressed in four ways. For the role "customer" and the zone "7" they are the
  // account's id, "customer", "customer-7" and "zone_7_customer".
  const from = [accountId, role, `${role}-${zone}`, `zone_${zone}_${role}`];
  const rows = ask.state.notifications
    .all((row) => row.role === role && from.includes(row.to))
    .toSorted((one, other) => other.created_at.localeCompare(one.created_at));
  return ok(
    ask.page(rows, ({ id, title, description, picture, created_at }) => ({
      id,
      title,
      description,
      ...file('cover_image', picture),
      to_users: [role],
      is_active: 1,
      created_at,
      updated_at: created_at,
    })),
  );
}
