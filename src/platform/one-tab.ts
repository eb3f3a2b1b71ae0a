/**
 * Calls `run` in one tab at a time. If another tab is running it, waits for that tab, then calls `run` with
 * `waited` set to `true`.
 */
export async function inOneTab(name: string, run: (waited: boolean) => Promise<void>) {
  const { locks } = (globalThis.navigator ?? {}) as Partial<Navigator>;
  if (!locks) return run(false);
  const isDone = await locks.request(name, { ifAvailable: true }, async (lock) => {
    if (lock) await run(false);
    return lock !== null;
  });
  return isDone ? undefined : locks.request(name, () => run(true));
}

const lockTimeout = 1000;

/**
 * Takes a lock that only one tab can hold. Resolves to a function that releases it, or to `undefined` if
 * another tab holds it.
 */
export function holdAlone(name: string): Promise<(() => void) | undefined> {
  const { locks } = (globalThis.navigator ?? {}) as Partial<Navigator>;
  if (!locks) return Promise.resolve(() => {});
  return new Promise((answer) => {
    const hold = (lock: Lock | null) =>
      lock !== null && new Promise<boolean>((release) => answer(() => release(true)));
    const ask = async () => {
      // No time limit here: on a slow phone, even a free lock may take long.
      if (await locks.request(name, { ifAvailable: true }, hold)) return;
      // Wait up to a second for the lock: after a reload, this tab's own lock may not be released yet.
      await locks.request(name, { signal: AbortSignal.timeout(lockTimeout) }, hold);
    };
    ask().catch(() => answer(undefined));
  });
}
