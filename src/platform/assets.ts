const timeLimit = 10_000;

/** Reads a JSON file that ships with the app. Tests, which have no server for them, put a reader of their own here. */
export const assets = {
  async readJson(path: string): Promise<unknown> {
    const answer = await fetch(`/${path}`, { signal: AbortSignal.timeout(timeLimit) });
    // A missing file answers with the app's page.
    if (!answer.ok || !answer.headers.get('content-type')?.includes('json'))
      throw new Error(`${path} is missing`);
    return answer.json();
  },
};
