import { isOnline } from '#/platform/connectivity';
import { atStart } from '#/platform/process';
import { readAsOf } from '#/shared/records/when-asked';
import { side } from '#/shared/side/side';

import { Answer, succeeded } from './answer';
import { ApiChecker } from './api-checker';

/** When the user was told which sentence last: ten lists that fail say it once. */
let told: { text: string; at: number };
/** How many changes look after a lost answer. What fails meanwhile they tell themselves, in one sentence at their end. */
let quietRuns: number;
/** When a read last ended without a verdict. */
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

/** Stands where an answer held no value. The page that waits for the value says so itself; else `tell` does. */
export class ReadFailure {
  constructor(readonly answer: Answer) {}

  /** What the user reads. */
  get reason() {
    return side().failures.textOf(this.answer);
  }

  /** Says in a message why a refresh has failed. For an action that the user has begun there is `orSayWhy`. */
  tell() {
    const { statusCode } = this.answer;
    // The next refresh will do; and that there is no connection is said once, above the whole app.
    if (quietRuns > 0 || statusCode === 429 || (statusCode === 1 && !isOnline())) return;
    const [text, now] = [this.reason ?? '', performance.now()];
    if (text === told.text && now - told.at < 5000) return;
    told = { text, at: now };
    ApiChecker.checkApi(this.answer);
  }
}

/**
 * The one road from a request to a value: what a `Load` or a `PagedList` is asked with. `read` takes the answer's content;
 * with codes named, only these count as success.
 */
export async function ask<T>(
  request: Promise<Answer>,
  read: (content: unknown) => T | undefined,
  ...codes: string[]
): Promise<T | ReadFailure> {
  const asked = performance.now();
  const answer = await request;
  // That there is nothing is an answer too: an empty list.
  const isNothing = answer.statusCode === 204 || succeeded(answer, 'default_204');
  if (isNothing || succeeded(answer, ...codes)) {
    const value = readAsOf(asked, () => read(isNothing ? null : answer.content));
    // A success without what was asked for is the server's fault, and its sentence would say that all went well.
    return value === undefined ? new ReadFailure(new Answer(500, answer.body)) : value;
  }
  if (answer.isOutage) failedAt = performance.now();
  // This concerns more than the one page that asked.
  if (answer.statusCode === 401 || side().failures.startsOver?.(answer)) ApiChecker.checkApi(answer);
  return new ReadFailure(answer);
}

/**
 * Awaits what an action has to know before it begins. If that can't be read, it tells the user why and returns undefined.
 */
export async function orSayWhy<T>(asked: Promise<T | ReadFailure>): Promise<T | undefined> {
  const value = await asked;
  if (!(value instanceof ReadFailure)) return value;
  ApiChecker.checkApi(value.answer);
  return undefined;
}

/** The same for one thing, which may be gone: null says that there is none, or none any more. */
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
