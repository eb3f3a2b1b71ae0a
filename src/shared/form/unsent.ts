import { when } from 'mobx';

import { keptFiles } from '#/platform/kept-files';
import { preferences } from '#/platform/preferences';
import { isObject } from '#/shared/records/record';
import { unsentKey } from '#/shared/session/account';
import { morvaneSession } from '#/shared/session/session';

type Values = Readonly<Record<string, unknown>>;

const patience = 5000;

/** Whose it is. After a sign-in that is known once the account's own data has come. */
async function owner() {
  if (morvaneSession.isLoggedIn && !morvaneSession.userId)
    await when(() => Boolean(morvaneSession.userId) || !morvaneSession.isLoggedIn, {
      timeout: patience,
    }).catch(() => {});
  return ownerNow();
}
const ownerNow = () => (morvaneSession.isLoggedIn ? morvaneSession.userId : 'guest');

function readAll(): Values {
  try {
    const all: unknown = JSON.parse(preferences.text(unsentKey) ?? '');
    return isObject(all) ? all : {};
  } catch {
    return {};
  }
}

const hasFile = (value: unknown): boolean =>
  value instanceof File ||
  (Array.isArray(value) ? value.some(hasFile) : isObject(value) && Object.values(value).some(hasFile));

/**
 * What somebody has written and not sent yet, files too. It outlives the app and a session that ran out; each account
 * finds only its own, and a sign-out ends it.
 */
export const unsent = {
  async read(key: string): Promise<Values | undefined> {
    const place = `${key} of ${await owner()}`;
    const { [place]: kept } = readAll();
    if (!isObject(kept) || !isObject(kept.values)) return undefined;
    const files = kept.hasFiles ? await keptFiles.read(place) : undefined;
    return { ...kept.values, ...(isObject(files) ? files : undefined) };
  },

  /** Nothing to keep forgets it. */
  keep(key: string, values: Values | undefined) {
    const account = ownerNow();
    if (!account) return;
    const place = `${key} of ${account}`;
    const { [place]: before, ...others } = readAll();
    const hadFiles = isObject(before) && before.hasFiles === true;
    const all = Object.entries(values ?? {});
    const files = all.filter(([, value]) => hasFile(value));
    if (files.length > 0) void keptFiles.keep(place, Object.fromEntries(files));
    else if (hadFiles) void keptFiles.forget(place);
    if (!values && !before) return;
    const texts = Object.fromEntries(all.filter(([, value]) => !hasFile(value)));
    const kept = values && { values: texts, hasFiles: files.length > 0 };
    preferences.set(unsentKey, JSON.stringify({ ...others, [place]: kept }));
  },
};
