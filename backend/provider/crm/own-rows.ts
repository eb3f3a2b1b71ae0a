/*
 * Limits a business to table rows carrying its own provider_id, supplies the starting fields for
 * new rows, and reads form texts with a fallback.
 */
import { refuse } from '../../answer.ts';
import type { Ask } from '../../ask.ts';
import { at } from '../../clock.ts';
import { newId, type Table } from '../../state.ts';

/** Returns the business's own rows of a table. */
export const mine = <Row extends { id: string; provider_id: string }>(ask: Ask, table: Table<Row>): Row[] => {
  const { id } = ask.business;
  return table.all((row) => row.provider_id === id);
};
export const own = <Row extends { id: string; provider_id: string }>(
  ask: Ask,
  table: Table<Row>,
  id = ask.param('id'),
): Row => {
  // A missing row and another business's row give the same 404, so the answer doesn't tell which
  // ids exist.
  const row = table.get(id);
  return row?.provider_id === ask.business.id ? row : refuse(404);
};
export const fresh = (ask: Ask) => ({ id: newId(), provider_id: ask.business.id, created_at: at(ask.now) });
export const optional = (ask: Ask, name: string) => ask.text(name) || null;
/**
 * Text that isn't among values falls back to usual instead of being refused.
 */
export const choice = <Value extends string>(values: readonly Value[], text: string, usual: Value): Value =>
  values.find((value) => value === text) ?? usual;
