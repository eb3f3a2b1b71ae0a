/** Time without a response, in ms, after which a connection counts as broken. */
export const responseTimeout = 10_000;

/**
 * Reloads the app after a file couldn't be loaded, and returns whether it does. Without a network it doesn't
 * reload, because the window would stay empty.
 */
export async function reloadIfOnline() {
  const answer = await fetch('/', { method: 'HEAD', signal: AbortSignal.timeout(responseTimeout) }).catch(
    () => undefined,
  );
  if (answer?.ok) location.reload();
  return answer?.ok ?? false;
}
