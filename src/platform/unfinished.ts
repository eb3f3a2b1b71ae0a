import { isNative } from './device';
import { readJson } from './json';
import { preferences } from './preferences';
import { tabMemory } from './tab-memory';

/** Key under which a phone stores all these values together. */
export const unfinishedKey = 'unfinished';

const readAll = () => (readJson(preferences.text(unfinishedKey)) ?? {}) as Partial<Record<string, string>>;

const write = (key: string, text?: string) =>
  void preferences.set(unfinishedKey, JSON.stringify({ ...readAll(), [key]: text }));

/**
 * Anything that a user has begun, such as a form. On phones it outlives the app: a phone short of memory may
 * end the app while the user looks at another one. In a browser it belongs to the tab. A sign-out deletes it.
 */
export const unfinished: Pick<typeof tabMemory, 'read' | 'keep' | 'forget'> = isNative
  ? { read: (key) => readAll()[key], keep: write, forget: write }
  : tabMemory;
