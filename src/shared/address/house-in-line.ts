const end = String.raw`(?![\p{L}\p{M}\p{N}])`;
/** "84", "12/1A", "৭৭ক", "৩৪/বি". A "5th" is none, nor are "৫ম" and "২য়". */
export const number = String.raw`\p{N}+(?:(?:[/-]\p{N}|(?:[/-]\p{L}\p{M}*|(?![\u09AE\u09DF])\p{L})(?![\p{L}\p{M}]))\p{N}*)*${end}`;
/** The letter of বাড়ি has two spellings. */
const house = String.raw`(?:h|hse|house|holding|plot|বা(?:\u09DC|\u09A1\u09BC)[িী]|বাসা|হাউ[সজ]|হোল্ডিং|প্লট)`;
const no = String.raw`(?:no|number|নং|না?ম্বা?র)`;
const gap = String.raw`[\s.:ঃ#/–-]*`;
/** "বাসা ৩ তলা", "মিয়া বাড়ি ৩ নং ওয়ার্ড": the number belongs to the next word. */
const ofNext = String.raw`\s*(?:তলা|${no}${end}${gap}\p{L})`;
/** "House 84", "H-84", "বাসার নম্বর ৮৪", "৮৪ নং বাসা"; Baridhara and Basabo are no houses. */
export const named = new RegExp(
  String.raw`(?<![\p{L}\p{M}\p{N}])(?:${house}র?${gap}${no}?${gap}(${number})(?!${ofNext})|(\p{N}[^\s,]*?)\s*${no}${gap}${house}${end})`,
  'iu',
);
const indoors = /(?<![\p{L}\p{M}])(?:flat|apartment|apt|floor|lift|ফ্ল্যাট|তলা|লিফট)(?![\p{L}\p{M}])/iu;

/** The line as it is true for whoever wants something there, without what leads to one door. */
export function withoutDoor(line: string, house = '') {
  const outdoors = line
    .split(/,\s*/)
    .filter((piece) => piece !== house && !named.test(piece) && !indoors.test(piece))
    .map((piece) => (piece.startsWith(`${house} `) ? piece.slice(house.length + 1) : piece));
  return outdoors.join(', ') || line.replace(named, '').trim();
}
