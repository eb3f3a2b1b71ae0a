/*
 * Checks the labels above messages, the joining of texts and the time shown after a tap. Where the
 * present matters, a fixed noon is passed instead of the clock. Tests that compare both sides read
 * the customer's result first and then enter the provider's side.
 */
import { beforeEach, expect, test } from 'vitest';

import { customerSide } from '#/customer/side';
import { enterSide } from '#/shared/side/side';
import { asRead, startApp } from '#/test-app';

import type { ConversationData } from './conversation-models';
import { areJoined, labelAbove, timeOf } from './message-times';

beforeEach(() => startApp());

/**
 * Parsed as local time, so the expected hours hold in any time zone. `more` comes last and can
 * replace the writer or drop the text.
 */
const at = (text: string, more?: object): ConversationData => ({
  userId: 'one',
  message: 'text',
  createdAt: new Date(`2027-01-${text}:00`).toISOString(),
  ...more,
});
/** A Wednesday. */
const now = new Date('2027-01-20T12:00:00');
/**
 * An older message is needed here, because without one the label is always the full date.
 */
const longAgo = at('01T08:00');

// The 15th at 13:00 is four whole days before `now`, so customers see the weekday. The provider's
// side counts calendar days including today, which makes six and gives the full date.
test.each<[string, string, string]>([
  ['20T11:00', 'Today at 11:00 AM', 'Today at 11:00 AM'],
  ['19T13:00', 'Yesterday at 01:00 PM', 'Yesterday at 01:00 PM'],
  ['16T13:00', 'Sat at 01:00 PM', 'Sat at 01:00 PM'],
  ['15T13:00', 'Fri at 01:00 PM', '15 Jan 2027 at 01:00 PM'],
  ['14T11:00', '14 Jan 2027 at 11:00 AM', '14 Jan 2027 at 11:00 AM'],
  ['13T13:00', '13 Jan 2027 at 01:00 PM', '13 Jan 2027 at 01:00 PM'],
])('a talk that began at %s is headed "%s", and at the provider\'s "%s"', (time, customers, providers) => {
  expect(asRead(labelAbove(at(time), longAgo, now))).toBe(customers);
  enterSide({ ...customerSide, role: 'provider' });
  expect(asRead(labelAbove(at(time), longAgo, now))).toBe(providers);
});

test.each<[string, ConversationData, ConversationData | undefined, boolean]>([
  ['29 minutes later', at('20T10:29'), at('20T10:00'), true],
  ['30 minutes later', at('20T10:30'), at('20T10:00'), false],
  ['across midnight', at('20T00:10'), at('19T23:50'), false],
  ['by somebody else', at('20T10:01', { userId: 'other' }), at('20T10:00'), false],
  ['without a text', at('20T10:01', { message: undefined }), at('20T10:00'), false],
  ['alone', at('20T10:00'), undefined, false],
])('a text %s', (_, message, older, joined) => {
  expect(areJoined(message, older)).toBe(joined);
});

test('a tap tells the time, with the day where it matters', () => {
  // A function, so that the times are worked out again after the side changes.
  const tapped = () => ['20T09:00', '17T09:00', '10T09:00'].map((time) => asRead(timeOf(at(time), now)));
  expect(tapped()).toEqual(['09:00 AM', '09:00 AM', '10 Jan 2027 at 09:00 AM']);
  enterSide({ ...customerSide, role: 'provider' });
  expect(tapped()).toEqual(['09:00 AM', 'Sun at 09:00 AM', '10 Jan 2027 at 09:00 AM']);
});
