/** Runs what only one tab of the app may do at a time. `waited` says that another one has just done it. */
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
 * Holds something that only one tab may have at a time, until the function that it gives back is called. Nothing while
 * another one has it.
 */
export function holdAlone(name: string): Promise<(() => void) | undefined> {
  const { locks } = (globalThis.navigator ?? {}) as Partial<Navigator>;
  if (!locks) return Promise.resolve(() => {});
  return new Promise((answer) => {
    const hold = (lock: Lock | null) =>
      lock !== null && new Promise<boolean>((release) => answer(() => release(true)));
    const ask = async () => {
      // However long a slow phone takes to say so.
      if (await locks.request(name, { ifAvailable: true }, hold)) return;
      // Whoever is just letting go of it may be this tab itself, before a reload.
      await locks.request(name, { signal: AbortSignal.timeout(lockTimeout) }, hold);
    };
    ask().catch(() => answer(undefined));
  });
}
