import type { Backend } from './backend.ts';
import { at, hour } from './clock.ts';
import { addCrm } from './data/crm.ts';
import { addYears } from './data/past.ts';
import { addPeople } from './data/people.ts';
import { addPresent } from './data/present.ts';
import { addSettings } from './data/settings.ts';
import { addCatalogue } from './data/shop.ts';
import { zones } from './data/zones.ts';
import { rounded } from './records/money.ts';
import { State, Table } from './state.ts';
import type { Movement } from './tables/money.ts';
import { Words } from './words.ts';

/** Creates the sample data: the same at every start, with dates around `now`. */
export function sampleState(now: number): State {
  const state = new State();
  for (const { id, name, outline } of zones) {
    const since = at(now - 1000 * 86_400_000);
    state.zones.add({
      id,
      name,
      formatted_coordinates: outline,
      status: 1,
      created_at: since,
      updated_at: since,
    });
  }
  addPeople(state, now);
  addCatalogue(state, now);
  addSettings(state, now);
  return state;
}

/** Adds past and current bookings by the server's own rules, so that all figures add up. */
export function addSampleLife(backend: Backend, travel: (time: number) => void) {
  const present = backend.now();
  addYears(backend, travel, present);
  addPresent(backend, travel, present);
  addCrm(backend, travel, present);
  orderBalances(backend.state);
  backend.socket.emitted.length = 0;
  backend.pushes.sent.length = 0;
}

/** Recalculates the balances of business accounts, since their rows weren't created in the order of time. */
function orderBalances({ movements }: State) {
  const accounts = new Map<string, Movement[]>();
  for (const row of movements.all(({ kind }) => kind === 'business')) {
    const key = `${row.owner} ${row.from_user_account ?? row.to_user_account}`;
    accounts.set(key, [...(accounts.get(key) ?? []), row]);
  }
  for (const rows of accounts.values()) {
    const changes = new Map(rows.map((row, place) => [row, row.balance - (rows[place - 1]?.balance ?? 0)]));
    let balance = 0;
    for (const row of rows.toSorted((a, b) => a.created_at.localeCompare(b.created_at))) {
      balance = rounded(balance + (changes.get(row) ?? 0));
      row.balance = balance;
    }
  }
}

// Creating the sample data takes a while, so servers that start in the next 15 minutes get a copy.
let kept: { time: number; state: State } | undefined;

export function keepSample(time: number, state: State) {
  kept = { time, state: copy(state) };
}

export const copiedSample = (now: number) =>
  kept && now >= kept.time && now - kept.time < hour / 4 ? copy(kept.state) : undefined;

/** Copies a value deeply and keeps its classes. Texts never change, so the copy shares them. */
function copy<Value>(value: Value): Value;
function copy(value: unknown): unknown {
  if (typeof value !== 'object' || value === null || value instanceof Words) return value;
  if (Array.isArray(value)) return value.map(copy);
  if (value instanceof Map) {
    const map: Map<unknown, unknown> = value instanceof Table ? new Table() : new Map();
    for (const [key, inner] of value) map.set(key, copy(inner));
    return map;
  }
  if (value instanceof Set) return new Set(value);
  const result = Object.create(Object.getPrototypeOf(value) as object) as Record<string, unknown>;
  for (const [key, inner] of Object.entries(value)) result[key] = copy(inner);
  return result;
}
