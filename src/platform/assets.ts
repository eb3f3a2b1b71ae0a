import { untilHeard } from './until-heard';

/** The texts of the user's own language are worth a wait on a slow line. */
const timeLimit = 60_000;

/** It changes with the texts: otherwise a new release would show those of the last one, or keys in place of new ones. */
export const addressOf = (path: string) => `/${path}?${import.meta.env.VITE_TEXTS}`;

/** Reads a JSON file that ships with the app. Tests, which have no server for them, put a reader of their own here. */
export const assets = {
  async readJson(path: string): Promise<unknown> {
    const signal = AbortSignal.timeout(timeLimit);
    const answer = await untilHeard(new Request(addressOf(path), { signal }));
    if (!answer.ok) throw new Error(`${path} is missing`);
    // The app's page may answer for a missing file, and can't be read. Older phones don't say that JSON is JSON.
    return answer.json();
  },
};
