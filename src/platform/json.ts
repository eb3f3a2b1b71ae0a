/** Parses JSON. Returns `undefined` if the text isn't valid. */
export function readJson(text = ''): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
