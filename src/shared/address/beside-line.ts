import { westernDigits } from '#/ui/western-digits';

import { named, number } from './house-in-line';

/** An address line with house and street beside it, as a map or the address book gives them. */
export interface Line {
  readonly address?: string | undefined;
  readonly house?: string | undefined;
  readonly street?: string | undefined;
}

/** "79/A Satmasjid Road" */
const divided = /^\s*(\p{N}+\/[^\s,]+)/u;
/** "84 Road 7", and what follows the number. */
const ahead = new RegExp(String.raw`(?<=(?:^|,)\s*)(${number})(?=\s+([^,]+))`, 'gu');
const piecesOf = (line = '') => line.split(/,\s*/);
const wordsOf = (text: string): readonly string[] =>
  westernDigits(text.toLowerCase()).match(/\p{N}[\p{L}\p{M}\p{N}/]*|[\p{L}\p{M}]+/gu) ?? [];
const hasNumber = (text = '') => /\p{N}/u.test(text);

/** "Green Road" begins as "Green Rd" does, and "Rd No. 12" as "Rd No. 11"; the "Rd" of "27 Rd" has its number already. */
const beginning = (text = '') => `${wordsOf(text)[0]} ${hasNumber(piecesOf(text)[0])}`;

/** Where the line names its house. A number alone does so only before the words that follow the house in the known line. */
function doorIn(line: string, { address = '', house: before = '', street = '' }: Line) {
  const own = piecesOf(address).find((piece) => before && piece.startsWith(`${before} `));
  const following = [own?.slice(before.length) ?? address, street].filter(Boolean).map(beginning);
  const found =
    named.exec(line) ??
    divided.exec(line) ??
    [...line.matchAll(ahead)].find(([, , next]) => following.includes(beginning(next)));
  if (!found) return undefined;
  const [, first, second = ''] = found;
  return { index: found.index, number: first ?? second };
}

/** The house's number in an address line, where the line names one. */
export const houseIn = (line: string, known: Line = {}) => doorIn(line, known)?.number;

/** Whether one finds the door: a street or a floor alone leads to none. */
export const namesHouse = ({ address = '', house, street }: Line) =>
  Boolean(house || houseIn(address, { street }));

/** The known line with another number in place of its house's. */
export function withHouse(known: Line, now = '') {
  const { address = '', house: before = '' } = known;
  const door = doorIn(address, known);
  if (!now || !door || door.number !== before) return address;
  const at = address.indexOf(before, door.index);
  return address.slice(0, at) + now + address.slice(at + before.length);
}

/** "Rd No. 11" tells of "Road No. 11": it is known by its number, and by its name where it has none. */
function tellsOf(part: string, piece: string) {
  const words = wordsOf(part);
  const numbers = words.filter(hasNumber);
  return (numbers.length > 0 ? numbers : words).some((word) => wordsOf(piece).includes(word));
}

/**
 * House and street beside a line that was written anew. What the known line told of them holds as long as those pieces
 * stand; what it never told is the customer's own, and holds until nothing of that line is left.
 */
export function besideLine(line = '', known: Line = {}) {
  const { address = '', house = '', street = '' } = known;
  const standing = new Set(piecesOf(line).map((piece) => wordsOf(piece).join(' ')));
  const stands = (piece: string) => standing.has(wordsOf(piece).join(' '));
  const holds = (part: string) => {
    const telling = piecesOf(address).filter((piece) => tellsOf(part, piece));
    return telling.length > 0 ? telling.every(stands) : piecesOf(address).some(stands);
  };
  const named = houseIn(line, known);
  const isNews = named !== undefined && named !== houseIn(address, known);
  return {
    house: isNews ? named : named === house || holds(house) ? house : '',
    street: holds(street) ? street : '',
  };
}
