/** Time without a response, in ms, after which a connection counts as broken. */
export const responseTimeout = 10_000;

/**
 * Reloads the app, and returns whether it does. This helps if a browser remembers a failed download or waits
 * on a broken connection, and if a new release has deleted the file. Without a network it doesn't reload: the
 * window would stay empty.
 */
export async function reloadIfOnline() {
  const answer = await fetch('/', { method: 'HEAD', signal: AbortSignal.timeout(responseTimeout) }).catch(
    () => undefined,
  );
  if (answer?.ok) location.reload();
  return answer?.ok ?? false;
}
