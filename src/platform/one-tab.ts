/** Runs a function in one tab at a time. `waited` is true if another tab has just run it. */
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
 * Takes a lock that only one tab can hold. Resolves to a function that releases it, or to nothing if another
 * tab holds it.
 */
export function holdAlone(name: string): Promise<(() => void) | undefined> {
  const { locks } = (globalThis.navigator ?? {}) as Partial<Navigator>;
  if (!locks) return Promise.resolve(() => {});
  return new Promise((answer) => {
    const hold = (lock: Lock | null) =>
      lock !== null && new Promise<boolean>((release) => answer(() => release(true)));
    const ask = async () => {
      // No time limit here: a slow phone may take long to answer.
      if (await locks.request(name, { ifAvailable: true }, hold)) return;
      // This tab itself may still be releasing the lock that it held before a reload.
      await locks.request(name, { signal: AbortSignal.timeout(lockTimeout) }, hold);
    };
    ask().catch(() => answer(undefined));
  });
}
