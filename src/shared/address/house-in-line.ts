/** "House 84", "বাড়ি নং ৮৪", "Holding No. 12/A". */
const named = /(?:house|holding|plot|বা..?ি|বাসা|হাউ.|হোল্ডিং|প্লট)[^\p{N},]*(\p{N}[^\s,]*)/iu;

/** The house's number in an address line, where the line calls it so. */
export const houseIn = (line: string) => named.exec(line)?.[1];

/** The line with another number in place of the house's own; without one it names no house. */
export function withHouse(line: string, before: string, now = '') {
  const [found, number] = named.exec(line) ?? /^(\p{N}[^\s,]*)/u.exec(line) ?? [];
  if (!found || number !== before) return line;
  const [start = '', ...rest] = line.split(found);
  const end = rest.join(found);
  return now ? start + found.slice(0, -before.length) + now + end : start + end.replace(/^[\s,]+/, '');
}
