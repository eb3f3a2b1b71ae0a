import { isNative } from './device';
import { readJson } from './json';
import { preferences } from './preferences';
import { tabMemory } from './tab-memory';

/** Key under which phones store everything that the user has begun, such as forms, as one JSON text. */
export const unfinishedKey = 'unfinished';

const readAll = () => (readJson(preferences.text(unfinishedKey)) ?? {}) as Partial<Record<string, string>>;

const write = (key: string, text?: string) =>
  void preferences.set(unfinishedKey, JSON.stringify({ ...readAll(), [key]: text }));

/**
 * Storage for anything that a user has begun, such as a form, until the sign-out. On phones it stays after a
 * restart, since Android may end this app while the user looks at another app.
 */
export const unfinished: Pick<typeof tabMemory, 'read' | 'keep' | 'forget'> = isNative
  ? { read: (key) => readAll()[key], keep: write, forget: write }
  : tabMemory;
