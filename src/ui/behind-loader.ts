import { navigator } from './navigator';

/** Covers the app until the work is done, however it ends. */
export async function behindLoader<T>(work: Promise<T>, title?: string) {
  const loader = navigator.loader(title);
  try {
    return await work;
  } finally {
    loader.close();
  }
}
