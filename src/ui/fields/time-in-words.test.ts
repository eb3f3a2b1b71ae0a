/*
 * Checks the wording of times in both languages, and that a changed time zone takes effect on the
 * formatter made at import.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { texts } from '#/ui/texts';

import { timeInWords } from './time-in-words';

// The table's cases end in English, so without this the next one would fail its Bengali check.
afterEach(() => texts.use('bn', {}));

test.each([
  [0, 0, 'রাত ১২টা', '12 midnight'],
  [12, 0, 'দুপুর ১২টা', '12 noon'],
  [16, 30, 'বিকাল ৪:৩০টা', undefined],
])('%i:%i in words', (hour, minute, bengali, english) => {
  const moment = new Date(2027, 0, 1, hour, minute);
  expect(timeInWords(moment)).toBe(bengali);
  texts.use('en', {});
  // Sixteen thirty gives `undefined`, which `?.` passes on to the comparison.
  expect(timeInWords(moment)?.replace('\u00a0', ' ')).toBe(english);
});

test('whoever comes home from abroad reads the hours of home, without a new start', () => {
  for (const zone of ['Asia/Dubai', 'Asia/Dhaka']) {
    vi.stubEnv('TZ', zone);
    expect(timeInWords(new Date(2027, 0, 1, 10))).toBe('সকাল ১০টা');
  }
  vi.unstubAllEnvs();
});
