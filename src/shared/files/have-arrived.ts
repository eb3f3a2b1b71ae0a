export const fileName = (address: string) => address.slice(address.lastIndexOf('/') + 1);

/**
 * Whether the server has made what was wanted of its files: a new one for each that was sent, and of the old ones only those
 * that were to stay. It gives them names of its own.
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
