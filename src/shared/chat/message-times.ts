import { clock } from '#/platform/clock';
import { readInstant } from '#/shared/time/read';
import { showTime } from '#/shared/time/show';

import { chatRules } from './chat-rules';
import type { ConversationData } from './conversation-models';

const dayLong = 24 * 3600 * 1000;
/** Messages that are further apart belong to different talks. */
const pause = 30 * 60 * 1000;

const inFull = (date: Date) => showTime(date, "dd MMM yyyy 'at' ");
const withWeekday = (date: Date) => showTime(date, "EEE 'at' ");

const midnight = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate()).getTime();

function daysSince(date: Date, now: Date) {
  if (chatRules().countsCalendarDays) return Math.round((midnight(now) - midnight(date)) / dayLong) + 1;
  return Math.trunc((now.getTime() - date.getTime()) / dayLong);
}

/** Stands above a message, unless it follows soon on the older one. */
export function labelAbove(message: ConversationData, older?: ConversationData, now = clock.instant) {
  const date = readInstant(message.createdAt);
  if (!date) return '';
  const before = readInstant(older?.createdAt);
  if (!before) return inFull(date);
  if (date.getTime() - before.getTime() < pause && date.getDay() === before.getDay()) return '';
  if (daysSince(date, now) >= 6) return inFull(date);
  if (date.getDay() === now.getDay()) return showTime(date, "'Today at' ");
  return date.getDay() === (now.getDay() + 6) % 7 ? showTime(date, "'Yesterday at' ") : withWeekday(date);
}

/** What a tap on a message tells. */
export function timeOf(message: ConversationData, now = clock.instant) {
  const date = readInstant(message.createdAt);
  if (!date) return '';
  if (daysSince(date, now) > 7) return inFull(date);
  return chatRules().countsCalendarDays && date.getDay() !== now.getDay()
    ? withWeekday(date)
    : showTime(date);
}

/** Whether two neighbours are drawn as parts of one: the same person wrote both texts, shortly after each other. */
export function areJoined(message?: ConversationData, older?: ConversationData) {
  if (!isText(message) || !isText(older) || message?.userId !== older?.userId) return false;
  return message !== undefined && labelAbove(message, older) === '';
}

/** Offers and requests are drawn as cards. */
const isText = (message?: ConversationData) =>
  Boolean(message?.message) && !message?.offer && !message?.extraRequest;
