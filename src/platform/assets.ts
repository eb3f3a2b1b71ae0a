import { fetchWithRetry } from './fetch-with-retry';

/**
 * Time limit for loading a file, in ms. It is long, so that the app's texts also arrive on a slow network.
 */
const timeLimit = 60_000;

/** Returns a language file's URL. Its hash makes browsers load changed texts again. */
export const assetUrl = (path: string) => `/${path}?${import.meta.env.VITE_TEXTS}`;

/** Reader for JSON files that ship with the app. Tests replace `readJson`, since they have no server. */
export const assets = {
  async readJson(path: string): Promise<unknown> {
    const signal = AbortSignal.timeout(timeLimit);
    const answer = await fetchWithRetry(new Request(assetUrl(path), { signal }));
    if (!answer.ok) throw new Error(`${path} is missing`);
    // Parsing fails if the server sends the app's HTML page in place of a missing file. The content type
    // isn't checked, since older phones don't set it for JSON.
    return answer.json();
  },
};
