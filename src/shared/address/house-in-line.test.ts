/*
 * Pins down which number in an address line is the house, and what the line says without it. The
 * cases cover lines read alone, lines with a separately known house number, and lines read against
 * an earlier address.
 */
import { expect, test } from 'vitest';

import { houseIn } from './beside-line';
import { withoutDoor } from './house-in-line';

test.each([
  ['House 84, Road 7, Dhanmondi', '84', 'Road 7, Dhanmondi'],
  ['ফ্ল্যাট ৫বি, বাড়ি নং ১২/ক, রোড ৭, ধানমন্ডি', '১২/ক', 'রোড ৭, ধানমন্ডি'],
  ['Holding No. 12/A, 5th floor, Agrabad', '12/A', 'Agrabad'],
  ['বাসার নম্বর ৯ রোড ৭ ধানমন্ডি', '৯', 'রোড ৭ ধানমন্ডি'],
  ['বারিধারা রোড ৫, ঢাকা', undefined, 'বারিধারা রোড ৫, ঢাকা'],
  ['বাসাবো ৭ নম্বর গলি, বটতলা', undefined, 'বাসাবো ৭ নম্বর গলি, বটতলা'],
])('%s: its house, and what is left of it for the next customer', (line, house, rest) => {
  expect(houseIn(line)).toBe(house);
  expect(houseIn(line.normalize('NFD'))).toBe(house?.normalize('NFD'));
  expect(withoutDoor(line)).toBe(rest);
});

// With house "84", the piece "84 Road 7" loses its first three characters, and a piece that equals
// the house, such as "12/5", is dropped whole. "32 Dhanmondi" stays, since 32 isn't the given
// house.
test.each([
  ['৭৯/ক সাত মসজিদ রোড, ঢাকা', '৭৯/ক', 'সাত মসজিদ রোড, ঢাকা'],
  ['84 Road 7, Dhanmondi', '84', 'Road 7, Dhanmondi'],
  ['12/5, Block C, Mohammadpur', '12/5', 'Block C, Mohammadpur'],
  ['Navana Tower, 45 Gulshan Ave', '45', 'Navana Tower, Gulshan Ave'],
  ['32 Dhanmondi', '84', '32 Dhanmondi'],
])('%s with house %s is %s to the next customer', (address, house, rest) => {
  expect(withoutDoor(address, house)).toBe(rest);
});

test.each([
  ['২৭ নং বাসা, রোড ৩', '২৭'],
  ['বাসা নং ঃ ২৭', '২৭'],
  ['২৭ নম্বর রোড', undefined],
  ['৩য় তলা, মায়াকানন', undefined],
  ['Star House 5th floor', undefined],
  ['60 feet road, Mirpur', undefined],
  ['27 Road, Dhanmondi', undefined],
  ['8QF4+2V, Road 7, Dhaka', undefined],
])('whoever writes "%s" means the house %s', (line, house) => {
  // The earlier house 84 must not be returned for a line that names none.
  expect(houseIn(line, { address: '84 Road 7, Dhanmondi', house: '84', street: 'Road 7' })).toBe(house);
});
