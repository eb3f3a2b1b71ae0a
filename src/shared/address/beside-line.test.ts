/*
 * Checks on mixed English and Bangla address lines that the same line is judged consistently in
 * two ways: whether it names a house, and what remains once house, flat and floor are removed.
 */
import { expect, test } from 'vitest';

import { namesHouse, withoutDoor } from './beside-line';

// "1104/2" counts as a house number because of its slash, but "১৭৫০" has four digits alone, like a
// postcode, and stays. A floor is removed even where no house is named.
test.each([
  ['House 84, Road 7, Dhanmondi', true, 'Road 7, Dhanmondi'],
  ['ফ্ল্যাট ৫বি, বাড়ি নং ১২/ক, রোড ৭, ধানমন্ডি', true, 'রোড ৭, ধানমন্ডি'],
  ['Holding No. 12/A, 5th floor, Agrabad', true, 'Agrabad'],
  ['বাসার নম্বর ৯ রোড ৭ ধানমন্ডি', true, 'রোড ৭ ধানমন্ডি'],
  ['রোড ৩, ২৭ নং বাসা, ধানমন্ডি', true, 'রোড ৩, ধানমন্ডি'],
  ['৫নং রোড, ১২নং বাসা, ধানমন্ডি', true, '৫নং রোড, ধানমন্ডি'],
  ['বাসা ১২নং, রোড ৫', true, 'রোড ৫'],
  ['Basha no12, Road 5, Mirpur', true, 'Road 5, Mirpur'],
  ['৭৯/ক সাত মসজিদ রোড, ঢাকা', true, 'সাত মসজিদ রোড, ঢাকা'],
  ['Flat H-4, Navana Tower, 1104/2 Gulshan Ave', true, 'Navana Tower, Gulshan Ave'],
  ['বাসাবো ৭ নম্বর গলি, বটতলা', false, 'বাসাবো ৭ নম্বর গলি, বটতলা'],
  ['মিয়া বাড়ি ৩ নং ওয়ার্ড, ১৭৫০ কালিয়াকৈর', false, 'মিয়া বাড়ি ৩ নং ওয়ার্ড, ১৭৫০ কালিয়াকৈর'],
  ['রহমানের বাসা ৫ম তলা, মালিবাগ', false, 'রহমানের বাসা, মালিবাগ'],
  ['23.79371, 90.40661', false, '23.79371, 90.40661'],
  ['82F4+2V, Road 7, 01711000001', false, '82F4+2V, Road 7, 01711000001'],
])('%s: whether it may name a house, and what is left of it for the next customer', (line, names, rest) => {
  for (const form of ['NFC', 'NFD']) {
    const address = line.normalize(form);
    // Vowel signs such as ো are one code point in NFC but two in NFD, so the expected text needs
    // the same form as the input.
    expect([namesHouse({ address }), withoutDoor(address)]).toEqual([names, rest.normalize(form)]);
  }
});
