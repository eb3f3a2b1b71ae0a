import { expect, test } from 'vitest';

import { isEmail } from './email';
import { StringParser, titleFormatedName } from './string-parser';

test.each([
  ['rahim@example.com', true],
  ['rahim.uddin+work@mail.example.com.bd', true],
  ['"rahim uddin"@example.com', true],
  ['rahim@[192.168.1.1]', true],
  ['rahim@example.c', false],
  ['rahim@example', false],
  ['rahim..uddin@example.com', false],
  ['rahim uddin@example.com', false],
  ['@example.com', false],
  ['a@b.com\nb@c.com', false],
])('%j is an e-mail address: %s', (text, answer) => {
  expect(isEmail(text)).toBe(answer);
});

test.each([
  ['token=abc&&booking_repeat_id=7', 'booking_repeat_id', '7'],
  ['booking_repeat_id=7', 'booking_repeat_id', '7'],
  ['access_token=no&&token=abc==', 'token', 'abc=='],
  ['access_token=no', 'token', ''],
  ['', 'token', ''],
])('%j holds %s: %j', (text, key, value) => {
  expect(StringParser.parseString(text, key)).toBe(value);
});

test('the middle of an identity is hidden', () => {
  expect(StringParser.obfuscateMiddle('01712345678')).toBe('0171****678');
  expect(StringParser.obfuscateMiddle('1234567')).toBe('1234567');
});

test('a key becomes a label', () => {
  expect(titleFormatedName('tax__id_NUMBER')).toBe('Tax Id Number');
});
