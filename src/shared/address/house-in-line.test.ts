import { expect, test } from 'vitest';

import { houseIn, houseWritten, withoutDoor } from './house-in-line';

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

test.each([
  ['৭৯/ক সাত মসজিদ রোড', '৭৯/ক'],
  ['84 Road 7', '84'],
  ['২৭ নং বাসা, রোড ৩', '২৭'],
  ['২৭ নম্বর রোড', undefined],
  ['৩য় তলা, মায়াকানন', undefined],
  ['১ম কলোনি, মাজার রোড', undefined],
  ['2nd Colony, Mazar Road', undefined],
  ['৫ মসজিদ রোড', '৫'],
  ['২ নং গেট', undefined],
  ['60 feet road, Mirpur', undefined],
  ['৩০০ফিট রাস্তা, বসুন্ধরা', undefined],
  ['১১ সেক্টর, উত্তরা', undefined],
  ['27 Road, Dhanmondi', undefined],
  ['8QF4+2V, Road 7, Dhaka', undefined],
])('whoever writes "%s" means the house %s', (line, house) => {
  expect(houseWritten(line)).toBe(house);
});
