/*
 * Types many spellings of an address into the form, letter by letter, and checks which house and
 * street remain beside the line. The table is read from top to bottom: a row without an indent
 * sets the known address, and the indented rows below it start from that address, with a new form
 * for each. The order of the rows therefore matters. Each result is also given to `namesHouse`,
 * which tells whether a house is still missing.
 */
import { expect, test } from 'vitest';

import { namesHouse } from '#/shared/address/beside-line';
import { startApp } from '#/test-app';

import { openAddressForm } from './open-address-form';

/**
 * Rows without an indent: an address from the map (line | house | street). Indented rows: what users make of
 * its line, or of its house ("house 77 -> new line"), then the house and the street that the form keeps
 * beside the line (empty if the line contains them), and "yes" if the checkout asks for the house.
 */
const table = `
84 Rd No. 11, Dhaka 1213, Bangladesh | 84 | Road No. 11
  = | 84 | Road No. 11 |
  84 Rd No. 11, Dhaka 1213, Bangladesh, beside the mosque | 84 | Road No. 11 |
  Flat 5B, 84 Rd No. 11, Dhaka 1213, Bangladesh | 84 | Road No. 11 |
  84 Rd No. 11, Banani, near Star Kabab |  |  |
  77 Rd No. 11, Dhaka 1213, Bangladesh |  |  |
  house 77 -> 77 Rd No. 11, Dhaka 1213, Bangladesh | 77 | Road No. 11 |
  84 Rd No. 12, Dhaka 1213, Bangladesh |  |  |
  H-12, R-5, Block C, Banani |  |  |
  House 12, Road 5, Block C, Banani |  |  |
  H#12 R#5 Banani |  |  |
  House: 12, Road: 5, Sector: 11, Uttara |  |  |
  Plot 7, Road 3, Block D, Bashundhara R/A |  |  |
  Road 5, House 12, Banani DOHS |  |  |
  Flat 4A, House 12, Road 5, Banani |  |  |
  4A, H-12, R-5, Banani |  |  |
  Hse 12, Rd 5, Nikunja 2 |  |  |
  12/5, Block C, Mohammadpur |  |  |
  123 Shantinagar, Dhaka |  |  |
  40 foot road, Aftabnagar |  |  | yes
  27 no Road, Dhanmondi |  |  | yes
  2nd Colony, Mazar Road, Mirpur |  |  | yes
  Road 5, Block C, Banani |  |  | yes
  Next to Star Kabab, Banani |  |  | yes
Rd No. 11, Dhaka 1213, Bangladesh |  | Road No. 11
  = |  | Road No. 11 | yes
  Rd No. 11, Dhaka 1213, Bangladesh, near Star Kabab |  | Road No. 11 | yes
  House 12, Rd No. 11, Dhaka 1213, Bangladesh |  |  |
QCRX+2V, Dhaka, Bangladesh |  |
  = |  |  | yes
  QCRX+2V, Dhaka, House 12, Road 5 |  |  |
  Char Kukri Mukri, near the ferry ghat |  |  | yes
গুলশান ১ চত্বর, গুলশান অ্যাভিনিউ, ঢাকা |  | গুলশান অ্যাভিনিউ
  = |  | গুলশান অ্যাভিনিউ | yes
বাড়ি ৮৪, রোড ১১, বনানী, ঢাকা ১২১৩, বাংলাদেশ | ৮৪ | রোড ১১
  ৪র্থ তলা, বাড়ি ৮৪, রোড ১১, বনানী, ঢাকা ১২১৩, বাংলাদেশ, মসজিদের পাশে | ৮৪ | রোড ১১ |
  বাড়ি ৮৪, রোড ১১, বনানী, স্টার কাবাবের পাশে |  |  |
  বাড়ি ৭৭/ক, রোড ১১, বনানী, ঢাকা ১২১৩, বাংলাদেশ |  |  |
  house ৭৭ -> বাড়ি ৭৭, রোড ১১, বনানী, ঢাকা ১২১৩, বাংলাদেশ | ৭৭ | রোড ১১ |
  বাড়ি ৮৪, রোড ১২, বনানী, ঢাকা ১২১৩, বাংলাদেশ |  |  |
  h 12 r 5 sector 11 uttara |  |  |
  বাসা ৭, রোড ১১, সেক্টর ৩, উত্তরা |  |  |
  বাড়ী নং ১২, রোড নং ৫, বনানী |  |  |
  হাউজ-১২, রোড-৫, ব্লক-সি, বনানী |  |  |
  বাসা#৭ রোড#৬ মিরপুর ১০ |  |  |
  হোল্ডিং ৩৪, ওয়ার্ড ৫, সাভার |  |  |
  রোড ৬, ১২ নং বাসা, মিরপুর ১১ |  |  |
  ৭৯/ক সাত মসজিদ রোড |  |  |
  ২ নং গেট, ক্যান্টনমেন্ট |  |  | yes
  ১২ ওয়ার্ড, সাভার বাজার |  |  | yes
  সেক্টর ১১, রোড ৭, উত্তরা |  |  | yes
  মসজিদের পাশে, উত্তর পাড়া, কালিয়াকৈর |  |  | yes
  হাজী বাড়ি, চেয়ারম্যান মোড়, সাভার |  |  | yes
Navana Tower, 45 Gulshan Ave, Dhaka 1212, Bangladesh | 45 | Gulshan Avenue
  house 47 -> Navana Tower, 47 Gulshan Ave, Dhaka 1212, Bangladesh | 47 | Gulshan Avenue |
30 Green Rd, Dhaka 1205, Bangladesh | 30 | Green Road
  32 Green Rd, Dhaka 1205, Bangladesh |  |  |
  32 Green Road, Dhaka |  |  |
5 Rd No. 11, Dhaka 1213, Bangladesh | 5 | Road No. 11
  H-12, R-5, Block C, Banani |  |  |
হাজী বাল্লু রোড, ঢাকা ১২১১, বাংলাদেশ |  | হাজী বাল্লু রোড
  ৪৫ হাজী বাল্লু রোড, লালবাগ |  |  |
  45/1 Haji Ballu Road, Lalbagh |  |  |
  10 Kailash Ghosh Lane |  |  |
84 Madani Ave, Dhaka 1212, Bangladesh | 84 | Madani Avenue
  100 ft Road, Vatara |  |  | yes
  ৩০০ ফিট রাস্তা, বসুন্ধরা |  |  | yes
Banani, Dhaka | 12/B | Road 5
  Banani, Dhaka, 2nd gate |  |  | yes
  Banani DOHS, Dhaka |  |  | yes
House 12, Road 5, Banani | 12 |
  House 3, Road 9, Mohakhali DOHS |  |  |
Sector 4, 4 Garib-e-Newaz Ave, Dhaka 1230 | 4 | Garib-e-Newaz Avenue
  house 7 -> Sector 4, 7 Garib-e-Newaz Ave, Dhaka 1230 | 7 | Garib-e-Newaz Avenue |
Rd No. 11, Dhaka 1213, Bangladesh | 12 | Road No. 11
  Rd No. 11, Dhaka 1213, Bangladesh, 5th floor | 12 | Road No. 11 |
  House 14, Rd No. 11, Dhaka 1213, Bangladesh |  |  |
Dhaka, Bangladesh | 31/B | Lake Road
  Mohakhali, Dhaka, Bangladesh |  |  | yes
`;

test('however people write their address, the provider reads one house and one road', async () => {
  // The form looks up its controller in the registry, so the app has to run first.
  await startApp();
  let known: readonly string[] = [];
  for (const row of table.trim().split('\n')) {
    const cells = row.split('|').map((cell) => cell.trim());
    // Looks at the row itself, because the cells have already lost their indent.
    if (!row.startsWith(' ')) {
      known = cells;
      continue;
    }
    // The defaults turn a missing cell into an empty text, so a short row still gives a complete
    // address.
    const [address = '', house = '', street = ''] = known;
    // The last cell is "yes", empty or missing; the last two both mean that nobody has to ask for
    // the house.
    const [written = '', ownHouse, ownStreet, asked] = cells;
    // "house 77 -> 77 Rd No. 11, Dhaka" gives the number 77 and the line after the arrow. Other
    // rows don't match, so `number` stays undefined and the line is the cell itself, or the known
    // address for "=".
    const [, number, line = written === '=' ? address : written] = /^house (\S+) -> (.+)/.exec(written) ?? [];
    const field = number ? 'house' : 'address';
    const form = openAddressForm(
      { address, house, street, lat: '23.79', lon: '90.41', zoneId: 'here' },
      false,
    );
    // Type as on a keyboard: delete the old text, then enter the new one letter by letter.
    const before = form.texts[field] ?? '';
    // With a number, only the house is typed. The line after the arrow is then what the form has
    // to make of its own line: "84 Rd No. 11" must turn into "77 Rd No. 11".
    const after = number ?? line;
    // For the house 84 this enters "84", "8" and "". The form must not take the 8 for a new house
    // and forget what it knew.
    for (let left = before.length; left >= 0; left--) form.change(field, before.slice(0, left));
    // For 77 this enters "7" and "77". Bengali vowel signs are separate steps too, because `slice`
    // counts code units. Only the finished text is checked, so what was emptied halfway has to
    // come back if the final line fits it.
    for (let come = 1; come <= after.length; come++) form.change(field, after.slice(0, come));
    const { texts } = form;
    // `soft` records a mismatch and carries on, so one run reports all failing rows, with the row
    // itself as the message.
    expect
      .soft([texts.address, texts.house, texts.street, namesHouse(texts)], row)
      .toEqual([line, ownHouse, ownStreet, !asked]);
  }
});
