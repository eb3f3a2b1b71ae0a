/*
 * Checks how typed or pasted phone texts are understood, with tables of texts and expected
 * results. `readPhone` and `readIdentity` get a dial code as well, which counts only if the text
 * contains none. `firstNumber` knows no dial code: it cuts one number out of a text that may hold
 * several.
 */
import { expect, test } from 'vitest';

import { firstNumber } from './call';
import { readIdentity, readPhone } from './phone';

const dhaka = {
  international: '+8801712345678',
  dialCode: '+880',
  national: '1712345678',
  isValid: true,
  isMobile: true,
};
const london = {
  international: '+447911123456',
  dialCode: '+44',
  national: '7911123456',
  isValid: true,
  isMobile: true,
};

// A leading space is first tried as "+". For " 1712345678" this gives "+1712345678", which isn't
// valid under +1, so the text is read again beside +880. The London rows show that a dial code in
// the text wins over the chosen one.
test.each([
  ['01712345678', dhaka],
  ['1712345678', dhaka],
  ['০১৭১২-৩৪৫৬৭৮', dhaka],
  ['8801712345678', dhaka],
  ['+8801712345678', dhaka],
  ['+88001712345678', dhaka],
  ['008801712345678', dhaka],
  [' 8801712345678', dhaka],
  [' 01712 345 678 ', dhaka],
  [' 1712345678', dhaka],
  ['\u202A+880 1712-345678\u202C', dhaka],
  ['+44 (0)7911 123456', london],
  [' 447911123456', london],
])('"%s" typed beside +880 is one number', (text, phone) => {
  expect(readPhone(text, '+880')).toEqual(phone);
});

// The area 876 is put in front only if it is missing: "555 1234" gets it, "876 555 1234" has it
// already, and a text with "+" is left as it is.
test.each(['555 1234', '876 555 1234', '+1 876 555 1234'])('"%s" beside +1876 is in Jamaica', (text) => {
  expect(readPhone(text, '+1876')).toMatchObject({ international: '+18765551234', isMobile: true });
  // A half-typed area doesn't count as one: "87" becomes "87687", which is too short.
  expect(readPhone('87', '+1876').isMobile).toBe(false);
});

test('a landline is a number, but no mobile one', () => {
  expect(readPhone('02 9123456', '+880')).toMatchObject({
    international: '+88029123456',
    isValid: true,
    isMobile: false,
  });
});

test.each(['', '+', '0171', '017123456789', '017abc', '+999 12345', 'null'])('"%s" is no number', (text) => {
  expect(readPhone(text, '+880')).toMatchObject({ isValid: false, isMobile: false });
  expect(readPhone(text, '')).toMatchObject({ isValid: false, isMobile: false });
});

// The e-mail check comes first, so digits before an "@" don't turn an address into a phone number.
test.each([
  ['01712345678', '+880', { kind: 'phone', value: '+8801712345678' }],
  ['07911 123456', '+44', { kind: 'phone', value: '+447911123456' }],
  [' rahim@example.com ', '+880', { kind: 'email', value: 'rahim@example.com' }],
  ['rahim@example.com\u200B', '+880', { kind: 'email', value: 'rahim@example.com' }],
  ['01712345678@example.com', '+880', { kind: 'email', value: '01712345678@example.com' }],
  ['0171234', '+880', undefined],
  ['rahim@example', '+880', undefined],
  ['', '+880', undefined],
])('"%s" beside %s names an account', (text, dialCode, identity) => {
  expect(readIdentity(text, dialCode)).toEqual(identity);
});

// A space or dash separates only if complete numbers of 10 or 11 digits follow. In
// "01711-000-001-01811-000-002", 17 digits follow the first dash and 14 the second, which can't be
// divided that way; 11 follow the third, so the text is split there. Pieces with fewer than 6
// digits, such as "+88", are skipped. If no piece is left, as for "999", the whole text is
// returned.
test.each([
  ['01711000001, 01811000002', '01711000001'],
  ['01711-000001/02', '01711-000001'],
  ['০১৭১১-০০০০০১, ০১৮১১-০০০০০২', '01711-000001'],
  ['01711-000001 01811-000002', '01711-000001'],
  ['বাসা ২: +880 1711-000001', '+880 1711-000001'],
  ['+88 01711000001', '01711000001'],
  ['(02) 9876543', '(02) 9876543'],
  ['+880 1755\u2011000123', '+880 1755-000123'],
  ['\u202A+880 1755\u2013000\u200B123\u202C', '+880 1755-000123'],
  ['01711 000001 01811 000002', '01711 000001'],
  ['01711-000001 – 01811-000002', '01711-000001'],
  ['01711000001–01811000002–01911000003', '01711000001'],
  ['01711-000-001-01811-000-002', '01711-000-001'],
  ['+8801711000001-+8801811000002', '+8801711000001'],
  ['999', '999'],
])('of "%s" %s is rung up', (text, first) => {
  expect(firstNumber(text)).toBe(first);
});
