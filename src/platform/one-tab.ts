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

/**
 * Holds something that only one tab may have at a time, until the function that it gives back is called. Nothing while
 * another one has it.
 */
export function holdAlone(name: string): Promise<(() => void) | undefined> {
  const { locks } = (globalThis.navigator ?? {}) as Partial<Navigator>;
  if (!locks) return Promise.resolve(() => {});
  const patience = new AbortController();
  // Whoever has just let go of it may be this tab itself.
  const timer = setTimeout(() => patience.abort(), 200);
  return new Promise((answer) => {
    const hold = () => {
      clearTimeout(timer);
      return new Promise<void>((release) => {
        answer(release);
      });
    };
    locks.request(name, { signal: patience.signal }, hold).catch(() => answer(undefined));
  });
}
