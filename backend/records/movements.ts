import type { State } from '../state.ts';
import type { Movement } from '../tables/money.ts';
import { userById } from './people.ts';

export function movementView(state: State, movement: Movement) {
  const { kind: _, owner: __, ...row } = movement;
  return {
    ...row,
    updated_at: row.created_at,
    from_user: userById(state, row.from_user_id),
    to_user: userById(state, row.to_user_id),
  };
}

/** Sorts rows by time, newest first. With the same timestamp, the row that was added last comes first. */
export const newestFirst = (rows: readonly Movement[]) =>
  rows.toReversed().toSorted((a, b) => b.created_at.localeCompare(a.created_at));
