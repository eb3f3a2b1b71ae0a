/** An address line, such as "House 5, Road 3, Banani", and separate texts for house, street and floor. */
export interface Line {
  readonly address?: string | undefined;
  readonly house?: string | undefined;
  readonly street?: string | undefined;
  readonly floor?: string | undefined;
}

const begin = String.raw`(?<![\p{L}\p{M}\p{N}])`;
const end = String.raw`(?![\p{L}\p{M}\p{N}])`;
const gap = String.raw`[\s.:ঃ#/–-]*`;
const no = String.raw`(?:no|number|নং|না?ম্বা?র)(?![\p{L}\p{M}])`;
/** Words for "house". One letter of বাড়ি has two Unicode encodings. */
const house = String.raw`(?:h|hse|house|bari|bash?a|holding|plot|বা(?:\u09DC|\u09A1\u09BC)[িী]|বাসা|হাউ[সজ]|হোল্ডিং|প্লট)`;
/**
 * House numbers, such as "84", "12/1A", "৭৭ক", "৩৪/বি". Not included are "5th", "২য়", postcodes, phone
 * numbers, coordinates, and plus codes such as "QC9X+4F".
 */
const number = String.raw`(?!\p{N}{5}|\p{N}{4}(?!/))\p{N}+(?:(?:[/-]\p{N}|(?:[/-]\p{L}\p{M}*|(?![\u09AE\u09DF])\p{L})(?![\p{L}\p{M}]))\p{N}*)*(?!(?!নং)[\p{L}\p{M}\p{N}+]|\.\p{N})`;
/**
 * Words that show that the number before them is no house number: "60 ft road", "৩ নং ওয়ার্ড" (ward no. 3).
 */
const ofNext = String.raw`\s*(?:(?:ft|feet|foot|ফ[িু]ট|ward|ও\p{L}\u09BC?ার্ড)${end}|${no}${gap}\p{L})`;
/** A house number in an address line: after a word for "house", or at the beginning or after a comma. */
const door = new RegExp(
  `(${begin}${house}র?${gap}(?:${no})?${gap}|(?<=(?:^|,)\\s*))(${number})(\\s*${no}(?:${gap}${house}${end}|(?=\\s*(?:,|$))))?(?!${ofNext})`,
  'giu',
);

const floor = '(?:floor|ফ্লোর|তলা)';
/** Flats and floors, such as "Flat 5B", "5th floor", "নিচ তলা" (ground floor). */
const indoors = new RegExp(
  String.raw`${begin}(?:(?:flat|apartment|apt|lift|level|ফ্ল্যাট|লিফট|${floor})${gap}(?:${no})?${gap}(?:\p{L}-?)?\p{N}[\p{L}\p{M}\p{N}/-]*|(?:\p{N}[\p{L}\p{M}\p{N}]*|ground|top|নিচ)[\s-]*${floor}${end})`,
  'giu',
);
const outdoors = (line: string) => line.replace(indoors, '').split(/\s*,\s*/);
/** Returns whether the text between two commas is just a flat number, such as "5B". */
const isFlat = (piece: string) => /^\s*\p{N}+\p{L}\p{M}*\s*$/u.test(piece);

/** Returns whether the address contains a house number: a street or a floor alone isn't enough. */
export const namesHouse = ({ address = '', house }: Line) =>
  Boolean(house) || outdoors(address).some((piece) => !isFlat(piece) && piece.search(door) >= 0);

/** Returns the address line without house, flat and floor, so that only the area is left. */
export const withoutDoor = (line: string) =>
  outdoors(line)
    .map((piece) => piece.replace(door, '').trim())
    .filter(Boolean)
    .join(', ');

/** Returns the address line with the house number `now` in place of `house`. */
export const withHouse = ({ address = '', house }: Line, now = '') =>
  address.replace(door, (found, lead: string, number: string, tail = '') =>
    now && number === house ? lead + now + tail : found,
  );

function standsWhole(known: string, line: string) {
  const at = line.indexOf(known);
  const [before, behind] = [line.slice(0, at), line.slice(at + known.length)];
  // Don't match inside a longer word or number: "Road 11" and "Road 1/A" don't contain the address "Road 1".
  const isCut = /[\p{L}\p{M}\p{N}]$/u.test(before) || /^[\p{L}\p{M}\p{N}/-]/u.test(behind);
  const isNews = /[^\s,]/u.test(before.replace(indoors, '')) || /\p{N}/u.test(behind.replace(indoors, ''));
  return at >= 0 && !isCut && !isNews;
}

/** Returns house, street and floor, or empty texts if `line` doesn't contain the whole `address`. */
export const besideLine = (line = '', { address = '', house = '', street = '', floor = '' }: Line = {}) =>
  standsWhole(address.trim(), line) ? { house, street, floor } : { house: '', street: '', floor: '' };
