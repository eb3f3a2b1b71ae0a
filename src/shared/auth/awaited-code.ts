import { readJson } from '#/platform/json';
import { unfinished } from '#/platform/unfinished';
import { integer, record, text } from '#/shared/records/record';
import { awaitedCodeKey as key } from '#/shared/session/stored-session';

const codeLifetime = 10 * 60_000;

const Awaited = record({
  /** URL path of the page where the user enters the code, such as "/provider-app/verification". */
  page: text,
  /** Id that Firebase gave to the code that it sent. The server needs it to check the code. */
  session: text,
  at: integer,
});

/**
 * Remembers the page where the user has to type in a one-time code. If Android ends this app while the user
 * looks up the code in another app, the next start opens the page again.
 */
export const awaitedCode = {
  read() {
    const { at = 0, ...awaited } = Awaited.fromJson(readJson(unfinished.read(key)));
    return Date.now() - at < codeLifetime ? awaited : {};
  },

  keep: (page: string, session: string | undefined) =>
    unfinished.keep(key, JSON.stringify(Awaited.toJson({ page, session, at: Date.now() }))),

  forget: () => unfinished.forget(key),
};
