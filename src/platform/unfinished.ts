import { isNative } from './device';
import { readJson } from './json';
import { preferences } from './preferences';
import { tabMemory } from './tab-memory';

/** Where a phone keeps all of it. */
export const unfinishedKey = 'unfinished';

const readAll = () => (readJson(preferences.text(unfinishedKey)) ?? {}) as Partial<Record<string, string>>;

const write = (key: string, text?: string) =>
  void preferences.set(unfinishedKey, JSON.stringify({ ...readAll(), [key]: text }));

/**
 * What somebody has begun, and would miss after a look at another app: a phone short of memory ends this one meanwhile.
 * There it outlives the app, of which a phone has only one; in a browser it stays with its tab. A sign-out ends it.
 */
export const unfinished: Pick<typeof tabMemory, 'read' | 'keep' | 'forget'> = isNative
  ? { read: (key) => readAll()[key], keep: write, forget: write }
  : tabMemory;
