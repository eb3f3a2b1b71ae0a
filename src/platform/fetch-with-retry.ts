import { network } from './network';
import { pause } from './pause';

/** Time without a response, in ms, after which a request on a bad network is probably lost. */
const retryAfter = 8_000;

/**
 * Sends a request that only reads, and sends it again if no response comes. Returns the first response. For a
 * request with a body, `details` has to contain the body again, since a body can't be read twice.
 */
export async function fetchWithRetry(request: Request, details: RequestInit = {}) {
  const first = network.fetch(request);
  const soon = await Promise.race([first, pause(retryAfter)]);
  if (soon) return soon;
  // Without "no-store", browsers would make this request wait for the first one's response, to reuse it.
  const again = network.fetch(new Request(request, { ...details, cache: 'no-store' }));
  const heard = await Promise.any([first, again]);
  // Cancels the slower response, which would take up the network.
  for (const asked of [first, again])
    asked.then((answer) => (answer === heard ? undefined : answer.body?.cancel())).catch(() => {});
  return heard;
}
