/*
 * Checks which languages each role may choose from, by starting a test app with given settings.
 */
import { expect, test } from 'vitest';

import { customerApp, servicemanApp } from '#/test-app';

import { offeredLanguages } from './languages';

const offered = () => offeredLanguages().map(({ languageCode }) => languageCode);
const naming = (...codes: string[]) => ({ settings: { system_language: codes.map((code) => ({ code })) } });

// One unknown code, such as 'ar', lifts the whole restriction. Otherwise the order of the settings
// counts, not that of `languages`.
test.each([
  [['en'], ['en']],
  [
    ['en', 'bn'],
    ['en', 'bn'],
  ],
  [
    ['en', 'ar'],
    ['bn', 'en'],
  ],
  [[], ['bn', 'en']],
])('where the business names %j, servicemen choose among %j', async (codes, languages) => {
  await servicemanApp(naming(...codes));
  expect(offered()).toEqual(languages);
});

test('customers choose among all', async () => {
  await customerApp(naming('en'));
  expect(offered()).toEqual(['bn', 'en']);
});
