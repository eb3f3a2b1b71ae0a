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
