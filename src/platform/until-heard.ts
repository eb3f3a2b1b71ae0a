import { network } from './network';
import { pause } from './pause';

/** After so long without a sign a bad line has probably swallowed the question. */
const retryAfter = 8_000;

/**
 * For what only reads: asks once more where nothing comes. Whichever answer begins first counts. A request with a body
 * gives its `details`, since that can't be sent twice.
 */
export async function untilHeard(request: Request, details: RequestInit = {}) {
  const first = network.fetch(request);
  const soon = await Promise.race([first, pause(retryAfter)]);
  if (soon) return soon;
  // Otherwise browsers have it wait for the first one's answer, to share that.
  const again = network.fetch(new Request(request, { ...details, cache: 'no-store' }));
  const heard = await Promise.any([first, again]);
  // The other one would share the line with it.
  for (const asked of [first, again])
    asked.then((answer) => (answer === heard ? undefined : answer.body?.cancel())).catch(() => {});
  return heard;
}
