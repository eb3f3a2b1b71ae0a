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
 * Values that a user has begun to enter, and would miss after a look at another app: a phone short of memory
 * ends this app meanwhile. On phones they outlive the app; in a browser they belong to the tab. A sign-out
 * deletes them.
 */
export const unfinished: Pick<typeof tabMemory, 'read' | 'keep' | 'forget'> = isNative
  ? { read: (key) => readAll()[key], keep: write, forget: write }
  : tabMemory;
