import { navigator } from '#/ui/navigator';

/** Covers the app until the work is done, however it ends. */
export async function behindLoader<T>(work: Promise<T>, title?: string) {
  const loader = navigator.loader(title);
  try {
    return await work;
  } finally {
    loader.close();
  }
}

/** The same for a wait that may be long: the user can end it by a step back, and then there is no answer. */
export async function behindLoaderOrBack<T>(work: Promise<T>, title?: string): Promise<T | undefined> {
  const loader = navigator.loader(title, { dismissible: true });
  try {
    return await Promise.race([work, loader.result.then(() => undefined)]);
  } finally {
    loader.close();
  }
}
