import { at } from './clock.ts';
import { addPeople } from './data/people.ts';
import { addCatalogue } from './data/shop.ts';
import { zones } from './data/zones.ts';
import { State } from './state.ts';

/** A marketplace with a past: the same at every start, with dates that lie around the present. */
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
  return state;
}
