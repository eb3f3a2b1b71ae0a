import { network } from './network';
import { pause } from './pause';

/**
 * Time without a response, in ms, after which a request is sent again: on a bad network it is probably lost.
 */
const retryAfter = 8_000;

/**
 * Sends a request that only reads data, and sends it again if the response takes long. Returns the response
 * that arrives first. If `request` has a body, pass the body in `details` as well, since the second request
 * can't read it from the first.
 */
export async function fetchWithRetry(request: Request, details: RequestInit = {}) {
  const first = network.fetch(request);
  const soon = await Promise.race([first, pause(retryAfter)]);
  if (soon) return soon;
  // Without "no-store", browsers would hold back this request until the first one has a response, to reuse
  // it.
  const again = network.fetch(new Request(request, { ...details, cache: 'no-store' }));
  const heard = await Promise.any([first, again]);
  // Cancels the slower response, which would take up the network.
  for (const asked of [first, again])
    asked.then((answer) => (answer === heard ? undefined : answer.body?.cancel())).catch(() => {});
  return heard;
}
