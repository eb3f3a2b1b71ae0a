/** A file as the interface gives it: the bare name, and beside it the path that becomes a whole address. */
export function file(key: string, path: string | null) {
  return { [key]: path === null ? null : bareName(path), [`${key}_full_path`]: path };
}

export const bareName = (path: string) => path.slice(path.lastIndexOf('/') + 1);
