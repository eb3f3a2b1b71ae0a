import { westernDigits } from '#/ui/western-digits';

/** An address line with house and street beside it, as a map or the address book gives them. */
export interface Line {
  readonly address?: string | undefined;
  readonly house?: string | undefined;
  readonly street?: string | undefined;
}

const end = String.raw`(?![\p{L}\p{M}\p{N}])`;
/** "84", "12/A", "৭৭ক"; a "5th" is none. */
const number = String.raw`\p{N}+(?:[/-]?[\p{L}\p{N}](?![\p{L}\p{M}]))*${end}`;
/** The letter of বাড়ি has two spellings. */
const house = String.raw`(?:h|hse|house|holding|plot|বা(?:\u09DC|\u09A1\u09BC)[িী]|বাসা|হাউ[সজ]|হোল্ডিং|প্লট)`;
const no = String.raw`(?:no|number|নং|না?ম্বা?র)`;
const gap = String.raw`[\s.:ঃ#/–-]*`;
/** "House 84", "H-84", "বাসার নম্বর ৮৪", "৮৪ নং বাসা"; Baridhara and Basabo are no houses. */
const named = new RegExp(
  String.raw`(?<![\p{L}\p{M}\p{N}])(?:${house}র?${gap}${no}?${gap}(${number})|(\p{N}[^\s,]*?)\s*${no}${gap}${house}${end})`,
  'iu',
);
/** "79/A Satmasjid Road" */
const divided = /^\s*(\p{N}+\/[^\s,]+)/u;
/** "84 Road 7", and what follows the number. */
const ahead = new RegExp(String.raw`(?<=(?:^|,)\s*)(${number})(?=\s+([^,]+))`, 'gu');
const indoors = /(?<![\p{L}\p{M}])(?:flat|apartment|apt|floor|lift|ফ্ল্যাট|তলা|লিফট)(?![\p{L}\p{M}])/iu;

export const piecesOf = (line = '') => line.split(/,\s*/);
export const wordsOf = (text: string): readonly string[] =>
  westernDigits(text.toLowerCase()).match(/\p{N}[\p{L}\p{M}\p{N}/]*|[\p{L}\p{M}]+/gu) ?? [];
export const hasNumber = (text = '') => /\p{N}/u.test(text);

/** "Green Road" begins as "Green Rd" does, and "Rd No. 12" as "Rd No. 11"; the "Rd" of "27 Rd" has its number already. */
const beginning = (text = '') => `${wordsOf(text)[0]} ${hasNumber(piecesOf(text)[0])}`;

/** Where the line names its house. A number alone does so only before the words that follow the house in the known line. */
export function doorIn(line: string, { address = '', house: before = '', street = '' }: Line) {
  const own = piecesOf(address).find((piece) => before && piece.startsWith(`${before} `));
  const following = [own?.slice(before.length) ?? address, street].filter(Boolean).map(beginning);
  const found =
    named.exec(line) ??
    divided.exec(line) ??
    [...line.matchAll(ahead)].find(([, , next]) => following.includes(beginning(next)));
  if (!found) return undefined;
  const [text, first, second = ''] = found;
  return { text, index: found.index, number: first ?? second };
}

/** The house's number in an address line, where the line names one. */
export const houseIn = (line: string, known: Line = {}) => doorIn(line, known)?.number;

/** Whether one finds the door: a street or a floor alone leads to none. */
export const namesHouse = ({ address = '', house, street }: Line) =>
  Boolean(house || houseIn(address, { street }));

/** The line as it is true for whoever wants something there, without what leads to one door. */
export function withoutDoor(known: Line) {
  const { address = '', house: before } = known;
  const outdoors = piecesOf(address).filter((piece) => !named.test(piece) && !indoors.test(piece));
  const line = outdoors.join(', ') || address;
  const door = doorIn(line, { address: line, house: before });
  return door
    ? line.slice(0, door.index) + line.slice(door.index + door.text.length).replace(/^[\s,]+/, '')
    : line;
}
