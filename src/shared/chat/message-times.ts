import { clock } from '#/platform/clock';
import { readInstant } from '#/shared/time/read';
import { showTime } from '#/shared/time/show';

import { chatRules } from './chat-rules';
import type { ConversationData } from './conversation-models';

const dayLong = 24 * 3600 * 1000;
/** Pause between two messages, in ms, after which a new time label is shown. */
const labelGap = 30 * 60 * 1000;

const inFull = (date: Date) => showTime(date, "dd MMM yyyy 'at' ");
const withWeekday = (date: Date) => showTime(date, "EEE 'at' ");

const midnight = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate()).getTime();

function daysSince(date: Date, now: Date) {
  if (chatRules().countsCalendarDays) return Math.round((midnight(now) - midnight(date)) / dayLong) + 1;
  return Math.trunc((now.getTime() - date.getTime()) / dayLong);
}

/**
 * Returns the time label above a message, or an empty text if the message follows soon after the older one.
 */
export function labelAbove(message: ConversationData, older?: ConversationData, now = clock.instant) {
  const date = readInstant(message.createdAt);
  if (!date) return '';
  const before = readInstant(older?.createdAt);
  if (!before) return inFull(date);
  if (date.getTime() - before.getTime() < labelGap && date.getDay() === before.getDay()) return '';
  if (daysSince(date, now) >= 6) return inFull(date);
  if (date.getDay() === now.getDay()) return showTime(date, "'Today at' ");
  return date.getDay() === (now.getDay() + 6) % 7 ? showTime(date, "'Yesterday at' ") : withWeekday(date);
}

/** Returns the time of a message, which appears after a tap on the message. */
export function timeOf(message: ConversationData, now = clock.instant) {
  const date = readInstant(message.createdAt);
  if (!date) return '';
  if (daysSince(date, now) > 7) return inFull(date);
  return chatRules().countsCalendarDays && date.getDay() !== now.getDay()
    ? withWeekday(date)
    : showTime(date);
}

/** Returns whether two messages are drawn as one block: texts of the same person, shortly after each other. */
export function areJoined(message?: ConversationData, older?: ConversationData) {
  if (!isText(message) || !isText(older) || message?.userId !== older?.userId) return false;
  return message !== undefined && labelAbove(message, older) === '';
}

/** Returns whether the message is drawn as text. Price offers and requests for extra work are cards. */
const isText = (message?: ConversationData) =>
  Boolean(message?.message) && !message?.offer && !message?.extraRequest;
