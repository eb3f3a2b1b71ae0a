import { readJson } from '#/platform/json';
import { unfinished } from '#/platform/unfinished';
import { integer, record, text } from '#/shared/records/record';
import { awaitedCodeKey as key } from '#/shared/session/stored-session';

const codeLifetime = 10 * 60_000;

const Awaited = record({
  /** Of the page that asks for it, as all roles' apps know it. */
  page: text,
  /** Names the sending when the phone service did it: without it the code proves nothing. */
  session: text,
  at: integer,
});

/** The code that a page waits for. Whoever looks for it in another app may find this one ended, and goes on there. */
export const awaitedCode = {
  read() {
    const { at = 0, ...awaited } = Awaited.fromJson(readJson(unfinished.read(key)));
    return Date.now() - at < codeLifetime ? awaited : {};
  },

  keep: (page: string, session: string | undefined) =>
    unfinished.keep(key, JSON.stringify(Awaited.toJson({ page, session, at: Date.now() }))),

  forget: () => unfinished.forget(key),
};
