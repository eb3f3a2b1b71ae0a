/** The letter of বাড়ি has two spellings. */
const house = String.raw`(?:house|holding|plot|(?:বা(?:\u09DC|\u09A1\u09BC)ি|বাসা)র?|হাউ[সজ]|হোল্ডিং|প্লট)`;
const no = String.raw`(?:no|number|নং|না?ম্বা?র)`;
/** "House 84", "বাড়ি নং ৮৪", "Holding No. 12/A"; Baridhara and Basabo are no houses. */
const named = new RegExp(String.raw`(?<![\p{L}\p{M}])${house}[\s.:#-]*${no}?[\s.:#-]*(\p{N}[^\s,]*)`, 'iu');
/** "79/A Satmasjid Road", "২৭ নং বাসা"; but not "২৭ নম্বর রোড", "১ম কলোনি", "১১ সেক্টর", "300feet road" or a map's "8QF4+2V". */
const ahead = new RegExp(
  String.raw`^(?!\S*\+|\p{N}+(?:st|nd|rd|th|ম|\u09DF|য\u09BC|র্থ|ষ্ঠ|তম)(?![\p{L}\p{M}])|\p{N}[^\s,]*?\s*(?:${no}\.?\s+(?!${house})|floor|তলা|gate|গেট|feet|ফিট|ফুট|sector|সেক্টর|রাস্তা|minute|মিনিট|(?:road|রোড|lane|লেন|গলি)(?!\s*\p{N})))(\p{N}[^\s,]*)`,
  'iu',
);
const indoors = /(?<![\p{L}\p{M}])(?:flat|apartment|apt|floor|lift|ফ্ল্যাট|তলা|লিফট)(?![\p{L}\p{M}])/iu;

/** The house's number in an address line, where the line calls it so. */
export const houseIn = (line: string) => named.exec(line)?.[1];

/** Also where the line only begins with it, as people write it themselves. */
export const houseWritten = (line: string) => houseIn(line) ?? ahead.exec(line)?.[1];

/** The line with another number in place of the house's own; without one it names no house. */
export function withHouse(line: string, before: string, now = '') {
  const [found, number] = named.exec(line) ?? /^(\p{N}[^\s,]*)/u.exec(line) ?? [];
  if (!found || number !== before) return line;
  const [start = '', ...rest] = line.split(found);
  const end = rest.join(found);
  return now ? start + found.slice(0, -before.length) + now + end : start + end.replace(/^[\s,]+/, '');
}

/** The line as it is true for whoever wants something there, without what leads to one door. */
export function withoutDoor(line: string, house?: string) {
  const outdoors = line.split(/,\s*/).filter((part) => !houseIn(part) && !indoors.test(part));
  return withHouse(outdoors.join(', ') || line, houseIn(line) ?? house ?? '');
}
