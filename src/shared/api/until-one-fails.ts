import { Answer, succeeded } from './answer';

/** Makes one request after the other, for one `change` of several parts. Gives the answer that says how it ended. */
export async function untilOneFails(requests: Iterable<Promise<Answer>>) {
  let answer = new Answer(200, {});
  for (const request of requests) {
    // The next one is only made when this one is through.
    // oxlint-disable-next-line no-await-in-loop
    answer = await request;
    if (!succeeded(answer)) break;
  }
  return answer;
}
