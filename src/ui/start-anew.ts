/** After so long without an answer, in ms, the line counts as dead. */
export const responseTimeout = 10_000;

/**
 * Some browsers remember a failure or go on waiting at a dead line, and after a new release the old file is gone: then
 * only a fresh start helps. Without a connection it would leave an empty window. Tells whether it begins.
 */
export async function startAnew() {
  const answer = await fetch('/', { method: 'HEAD', signal: AbortSignal.timeout(responseTimeout) }).catch(
    () => undefined,
  );
  if (answer?.ok) location.reload();
  return answer?.ok ?? false;
}
