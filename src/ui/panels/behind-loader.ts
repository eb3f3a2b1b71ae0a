import { navigator } from '#/ui/navigator';

/** Covers the app with a loader until the work succeeds or fails. */
export async function behindLoader<T>(work: Promise<T>, title?: string) {
  const loader = navigator.loader(title);
  try {
    return await work;
  } finally {
    loader.close();
  }
}

/**
 * Covers the app with a loader that the user can close. If the user does, the work goes on, but this returns
 * `undefined`.
 */
export async function behindLoaderOrBack<T>(work: Promise<T>, title?: string): Promise<T | undefined> {
  const loader = navigator.loader(title, { dismissible: true });
  try {
    return await Promise.race([work, loader.result.then(() => undefined)]);
  } finally {
    loader.close();
  }
}
