const timeLimit = 10_000;

/** Reads a JSON file that ships with the app. Tests, which have no server for them, put a reader of their own here. */
export const assets = {
  async readJson(path: string): Promise<unknown> {
    const answer = await fetch(`/${path}`, { signal: AbortSignal.timeout(timeLimit) });
    if (!answer.ok) throw new Error(`${path} is missing`);
    // The app's page may answer for a missing file, and can't be read. Older phones don't say that JSON is JSON.
    return answer.json();
  },
};
