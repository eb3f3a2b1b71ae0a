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

/** Returns the user's id or "guest". Right after a sign-in it waits until the id is loaded. */
async function owner() {
  if (morvaneSession.isLoggedIn && !morvaneSession.userId)
    await when(() => Boolean(morvaneSession.userId) || !morvaneSession.isLoggedIn, {
      timeout: accountTimeout,
    }).catch(() => {});
  return ownerNow();
}
const ownerNow = () => (morvaneSession.isLoggedIn ? morvaneSession.userId : 'guest');

/** Compares values by their content, as JSON would show it. A file is only equal to itself. */
export function isSame(one: unknown, other: unknown): boolean {
  if (one === other) return true;
  if (one instanceof File || other instanceof File || !isParted(one) || !isParted(other)) return false;
  const names = new Set([...Object.keys(one), ...Object.keys(other)]);
  return [...names].every((name) => isSame(one[name], other[name]));
}

const isParted = (value: unknown): value is Values => typeof value === 'object' && value !== null;

/** Key of the last values that were sent. They are stored together with the form's current values. */
const sentPart = 'as sent';

/**
 * The files that were stored last. Unchanged files aren't stored again at each typed letter, which would slow
 * down a cheap phone.
 */
let keptLast: { place: string; files: Values } | undefined;

export const hasFile = (value: unknown): boolean =>
  value instanceof File ||
  (Array.isArray(value) ? value.some(hasFile) : isObject(value) && Object.values(value).some(hasFile));

export interface Kept {
  readonly values: Values;
  /** The values that were sent, as long as it is unknown whether the server has them. */
  readonly sent: Values | undefined;
  /** State of the record when it was last loaded, to notice changes by others. */
  readonly known: Values | undefined;
  /** Time of the last change by the device's clock, in ms. */
  readonly at: number;
}

interface Memory {
  read: () => string | undefined;
  write: (text: string) => void;
  keepsFiles: boolean;
}

const unsentIn = ({ read, write, keepsFiles }: Memory) => ({
  get knowsUser() {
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

  /** Stores a draft, or deletes it if there are no `values`. */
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
 * Unsent drafts with their files. They stay when the app ends or the session expires, but a sign-out deletes
 * them. Each account sees only its own drafts.
 */
export const unsent = unsentIn({
  read: () => preferences.text(unsentKey),
  write: (text) => void preferences.set(unsentKey, text),
  keepsFiles: true,
});

/** Unsent forms of this tab only, without files. Used if another tab has the same form open. */
export const unsentHere = unsentIn({
  read: () => tabMemory.read(unsentKey),
  write: (text) => tabMemory.keep(unsentKey, text),
  keepsFiles: false,
});
