import { when } from 'mobx';

import { readJson } from '#/platform/json';
import { keptFiles } from '#/platform/kept-files';
import { preferences } from '#/platform/preferences';
import { tabMemory } from '#/platform/tab-memory';
import { isObject, objectIn } from '#/shared/records/record';
import { unsentKey } from '#/shared/session/account';
import { morvaneSession } from '#/shared/session/session';

type Values = Readonly<Record<string, unknown>>;

const accountTimeout = 5000;

/** Whose it is. After a sign-in that is known once the account's own data has come. */
async function owner() {
  if (morvaneSession.isLoggedIn && !morvaneSession.userId)
    await when(() => Boolean(morvaneSession.userId) || !morvaneSession.isLoggedIn, {
      timeout: accountTimeout,
    }).catch(() => {});
  return ownerNow();
}
const ownerNow = () => (morvaneSession.isLoggedIn ? morvaneSession.userId : 'guest');

/** As JSON, but files are only equal to themselves. */
export function isSame(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (one instanceof File || other instanceof File || !isParted(one) || !isParted(other)) return false;
  const names = new Set([...Object.keys(one), ...Object.keys(other)]);
  return [...names].every((name) => isSame(one[name], other[name]));
}

const isParted = (value: unknown): value is Values => typeof value === 'object' && value !== null;

/** Where what went out is kept. */
const sentPart = 'as sent';

/** Those that were kept last: writing photos anew with each letter would take all of a cheap phone. */
let keptLast: { place: string; files: Values } | undefined;

export const hasFile = (value: unknown): boolean =>
  value instanceof File ||
  (Array.isArray(value) ? value.some(hasFile) : isObject(value) && Object.values(value).some(hasFile));

export interface Kept {
  readonly values: Values;
  /** What of it went out, as long as nobody knows what became of that. */
  readonly sent: Values | undefined;
  /** What its form knew of the server. */
  readonly known: Values | undefined;
  /** When it was written, as the device's clock says. */
  readonly at: number;
}

interface Memory {
  read: () => string | undefined;
  write: (text: string) => void;
  keepsFiles: boolean;
}

const unsentIn = ({ read, write, keepsFiles }: Memory) => ({
  /** Whether it is known who writes now. */
  get knowsWhose() {
    return ownerNow() !== undefined;
  },

  async read(key: string): Promise<Kept | undefined> {
    const place = `${key} of ${await owner()}`;
    const { [place]: kept } = objectIn(readJson(read()));
    if (!isObject(kept) || !isObject(kept.values)) return undefined;
    const files = kept.hasFiles ? await keptFiles.read(place) : undefined;
    const { [sentPart]: sent, ...values } = { ...kept.values, ...(isObject(files) ? files : undefined) };
    return {
      values,
      sent: sent === true ? values : isObject(sent) ? sent : undefined,
      known: isObject(kept.known) ? kept.known : undefined,
      at: typeof kept.at === 'number' ? kept.at : 0,
    };
  },

  /** Nothing to keep forgets it. */
  keep(key: string, values: Values | undefined, sent?: Values, known?: object) {
    const account = ownerNow();
    if (!account) return;
    const place = `${key} of ${account}`;
    const { [place]: before, ...others } = objectIn(readJson(read()));
    const hadFiles = isObject(before) && before.hasFiles === true;
    const all = Object.entries({ ...values, ...(sent && { [sentPart]: isSame(values, sent) || sent }) });
    const files = all.filter(([, value]) => hasFile(value));
    const last = keepsFiles && files.length > 0 ? { place, files: Object.fromEntries(files) } : undefined;
    if (last && !isSame(last, keptLast)) void keptFiles.keep(place, last.files);
    else if (!last && hadFiles) void keptFiles.forget(place);
    if (last || hadFiles) keptLast = last;
    if (!values && !before) return;
    const texts = Object.fromEntries(all.filter(([, value]) => !hasFile(value)));
    const kept = values && { values: texts, hasFiles: last !== undefined, known, at: Date.now() };
    write(JSON.stringify({ ...others, [place]: kept }));
  },
});

/**
 * What somebody has written and not sent yet, files too. It outlives the app and a session that ran out; each account
 * finds only its own, and a sign-out ends it.
 */
export const unsent = unsentIn({
  read: () => preferences.text(unsentKey),
  write: (text) => void preferences.set(unsentKey, text),
  keepsFiles: true,
});

/** The same of a form that another tab had open already: it stays with this one, without its files. */
export const unsentHere = unsentIn({
  read: () => tabMemory.read(unsentKey),
  write: (text) => tabMemory.keep(unsentKey, text),
  keepsFiles: false,
});
