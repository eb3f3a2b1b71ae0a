import { doorIn, hasNumber, houseIn, type Line, piecesOf, wordsOf } from './house-in-line';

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
 * stand; what it never told is the customer's own.
 */
export function besideLine(line = '', known: Line = {}) {
  const { address = '', house = '', street = '' } = known;
  const standing = new Set(piecesOf(line).map((piece) => wordsOf(piece).join(' ')));
  const holds = (part: string) =>
    piecesOf(address)
      .filter((piece) => tellsOf(part, piece))
      .every((piece) => standing.has(wordsOf(piece).join(' ')));
  const named = houseIn(line, known);
  const isNews = named !== undefined && named !== houseIn(address, known);
  return {
    house: isNews ? named : named === house || holds(house) ? house : '',
    street: holds(street) ? street : '',
  };
}
