/** An address line with house, street and floor beside it, as a map or the address book gives them. */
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
/** The letter of বাড়ি has two spellings. */
const house = String.raw`(?:h|hse|house|bari|bash?a|holding|plot|বা(?:\u09DC|\u09A1\u09BC)[িী]|বাসা|হাউ[সজ]|হোল্ডিং|প্লট)`;
/** "84", "12/1A", "৭৭ক", "৩৪/বি"; no "5th" or "২য়", nor a postcode, a phone number, a coordinate or a plus code. */
const number = String.raw`(?!\p{N}{5}|\p{N}{4}(?!/))\p{N}+(?:(?:[/-]\p{N}|(?:[/-]\p{L}\p{M}*|(?![\u09AE\u09DF])\p{L})(?![\p{L}\p{M}]))\p{N}*)*(?!(?!নং)[\p{L}\p{M}\p{N}+]|\.\p{N})`;
/** "60 ft road", "৩ নং ওয়ার্ড": the number belongs to the next word. */
const ofNext = String.raw`\s*(?:(?:ft|feet|foot|ফ[িু]ট|ward|ও\p{L}\u09BC?ার্ড)${end}|${no}${gap}\p{L})`;
/** Where a line may name its house: after a word for it, or at the beginning of a piece. */
const door = new RegExp(
  `(${begin}${house}র?${gap}(?:${no})?${gap}|(?<=(?:^|,)\\s*))(${number})(\\s*${no}(?:${gap}${house}${end}|(?=\\s*(?:,|$))))?(?!${ofNext})`,
  'giu',
);

const floor = '(?:floor|ফ্লোর|তলা)';
/** "Flat 5B", "5th floor", "নিচ তলা" */
const indoors = new RegExp(
  String.raw`${begin}(?:(?:flat|apartment|apt|lift|level|ফ্ল্যাট|লিফট|${floor})${gap}(?:${no})?${gap}(?:\p{L}-?)?\p{N}[\p{L}\p{M}\p{N}/-]*|(?:\p{N}[\p{L}\p{M}\p{N}]*|ground|top|নিচ)[\s-]*${floor}${end})`,
  'giu',
);
const outdoors = (line: string) => line.replace(indoors, '').split(/\s*,\s*/);
/** "5B" */
const isFlat = (piece: string) => /^\s*\p{N}+\p{L}\p{M}*\s*$/u.test(piece);

/** Whether one may find the door: a street or a floor alone leads to none. */
export const namesHouse = ({ address = '', house }: Line) =>
  Boolean(house) || outdoors(address).some((piece) => !isFlat(piece) && piece.search(door) >= 0);

/** The line as it is true for whoever wants something there, without what leads to one door. */
export const withoutDoor = (line: string) =>
  outdoors(line)
    .map((piece) => piece.replace(door, '').trim())
    .filter(Boolean)
    .join(', ');

/** The known line with another number in place of its house's. */
export const withHouse = ({ address = '', house }: Line, now = '') =>
  address.replace(door, (found, lead: string, number: string, tail = '') =>
    now && number === house ? lead + now + tail : found,
  );

function standsWhole(known: string, line: string) {
  const at = line.indexOf(known);
  const [before, behind] = [line.slice(0, at), line.slice(at + known.length)];
  // "Road 1" doesn't stand in "Road 11", nor in "Road 1/A".
  const isCut = /[\p{L}\p{M}\p{N}]$/u.test(before) || /^[\p{L}\p{M}\p{N}/-]/u.test(behind);
  const isNews = /[^\s,]/u.test(before.replace(indoors, '')) || /\p{N}/u.test(behind.replace(indoors, ''));
  return at >= 0 && !isCut && !isNews;
}

/**
 * What stands beside a line that is written anew. It belongs to the line with which it came, and holds while that stands
 * whole: only people know which number in another one is the house.
 */
export const besideLine = (line = '', { address = '', house = '', street = '', floor = '' }: Line = {}) =>
  standsWhole(address.trim(), line) ? { house, street, floor } : { house: '', street: '', floor: '' };
