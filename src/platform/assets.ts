import { fetchWithRetry } from './fetch-with-retry';

/** Time limit in ms. Texts in the user's own language are worth a long wait on a slow network. */
const timeLimit = 60_000;

/** Returns the URL of an app file. It changes with the texts, or browsers would use cached ones. */
export const assetUrl = (path: string) => `/${path}?${import.meta.env.VITE_TEXTS}`;

/** Reads a JSON file that ships with the app. Tests replace this, since they have no server. */
export const assets = {
  async readJson(path: string): Promise<unknown> {
    const signal = AbortSignal.timeout(timeLimit);
    const answer = await fetchWithRetry(new Request(assetUrl(path), { signal }));
    if (!answer.ok) throw new Error(`${path} is missing`);
    // For a missing file the server may send the app's HTML page, which fails to parse here. The content type
    // can't be checked instead: older phones don't set it for JSON.
    return answer.json();
  },
};
