import { Answer, succeeded } from './answer';

/** Sends requests one after the other, until one fails. Returns the last response. */
export async function untilOneFails(requests: Iterable<Promise<Answer>>) {
  let answer = new Answer(200, {});
  for (const request of requests) {
    // The next request is only sent when this one has succeeded.
    // oxlint-disable-next-line no-await-in-loop
    answer = await request;
    if (!succeeded(answer)) break;
  }
  return answer;
}
