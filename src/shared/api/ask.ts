import { isOnline } from '#/platform/connectivity';
import { atStart } from '#/platform/process';
import { readAsOf } from '#/shared/records/when-asked';
import { side } from '#/shared/side/side';

import { Answer, succeeded } from './answer';
import { ApiChecker } from './api-checker';

/** The last error message and when it was shown, so that ten lists that fail show it only once. */
let told: { text: string; at: number };
/** Number of running `quietly` calls. While there are any, failed reads show no message. */
let quietRuns: number;
/** Time when a read last failed because of an outage, in ms by `performance.now()`. */
let failedAt: number;
atStart(() => {
  failedAt = -Infinity;
  told = { text: '', at: -Infinity };
  quietRuns = 0;
});

export const hasFailedSince = (time: number) => failedAt >= time;

export async function quietly<T>(run: () => Promise<T>) {
  quietRuns++;
  try {
    return await run();
  } finally {
    quietRuns--;
  }
}

/**
 * The result of a read that failed. If the page still shows an older value, call `tell` to show a message;
 * otherwise the page itself shows the failure.
 */
export class ReadFailure {
  constructor(readonly answer: Answer) {}

  /** The explanation of the failure for the user. */
  get reason() {
    return side().failures.textOf(this.answer);
  }

  /**
   * Tells the user why a refresh has failed. Some failures need no message, such as those while offline. If
   * the user is waiting for an action, use `orSayWhy`, which always shows a message.
   */
  tell() {
    const { statusCode } = this.answer;
    // There is no message after 429 (too many requests), because a later refresh will work, and none while
    // offline, because a strip above all pages says so.
    if (quietRuns > 0 || statusCode === 429 || (statusCode === 1 && !isOnline())) return;
    const [text, now] = [this.reason ?? '', performance.now()];
    if (text === told.text && now - told.at < 5000) return;
    told = { text, at: now };
    ApiChecker.checkApi(this.answer);
  }
}

/**
 * Awaits a response and reads a value from its content, for a `Load` or a `PagedList`. If `codes` are given,
 * only these count as success. Every request that reads goes through here.
 */
export async function ask<T>(
  request: Promise<Answer>,
  read: (content: unknown) => T | undefined,
  ...codes: string[]
): Promise<T | ReadFailure> {
  const asked = performance.now();
  const answer = await request;
  // Status 204 means success without content. `read` gets null then, and can return an empty list.
  const isNothing = answer.statusCode === 204 || succeeded(answer, 'default_204');
  if (isNothing || succeeded(answer, ...codes)) {
    const value = readAsOf(asked, () => read(isNothing ? null : answer.content));
    // If a successful response has no usable value, treat it as a server error: the response's own message
    // would tell the user of a success.
    return value === undefined ? new ReadFailure(new Answer(500, answer.body)) : value;
  }
  if (answer.isOutage) failedAt = performance.now();
  // An expired session concerns the whole app and not only this page, so `ApiChecker` handles it at once.
  if (answer.statusCode === 401) ApiChecker.checkApi(answer);
  return new ReadFailure(answer);
}

/**
 * Awaits a value that an action needs before it begins. If that fails, tells the user why and returns
 * undefined.
 */
export async function orSayWhy<T>(asked: Promise<T | ReadFailure>): Promise<T | undefined> {
  const value = await asked;
  if (!(value instanceof ReadFailure)) return value;
  ApiChecker.checkApi(value.answer);
  return undefined;
}

/** Like `ask`, for a single record: returns null if the record doesn't exist (any more). */
export async function askForOne<T>(
  request: Promise<Answer>,
  read: (content: unknown) => T | undefined,
  ...codes: string[]
): Promise<T | ReadFailure | null> {
  const value = await ask(request, read, ...codes);
  const { isOutage, statusCode } = await request;
  const isGone = value instanceof ReadFailure && !isOutage && [200, 404].includes(statusCode);
  return isGone ? null : value;
}
