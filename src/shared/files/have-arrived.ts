export const fileName = (address: string) => address.slice(address.lastIndexOf('/') + 1);

/**
 * Returns whether the server now has the `wanted` files. Kept files are compared by name. New ones are only
 * counted, because the server renames them.
 */
export function haveArrived(
  wanted: readonly (File | string)[],
  before: readonly string[],
  now: readonly string[],
) {
  const old = new Set(before.map(fileName));
  const kept = new Set(wanted.map((file) => (typeof file === 'string' ? fileName(file) : undefined)));
  return now.length === wanted.length && now.map(fileName).every((name) => kept.has(name) || !old.has(name));
}
