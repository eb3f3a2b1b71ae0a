/** Returns a file's two fields in the API: the name, and the path, which becomes a complete URL. */
export function file(key: string, path: string | null) {
  return { [key]: path === null ? null : bareName(path), [`${key}_full_path`]: path };
}

export const bareName = (path: string) => path.slice(path.lastIndexOf('/') + 1);
