import { navigator } from './navigator';

/** What the page that shows has asked for. Who leaves the page doesn't want it any more: then it never comes. */
export async function forThisPage<T>(asked: Promise<T>): Promise<T> {
  const page = navigator.topPage;
  const answer = await asked;
  return page?.open === false ? new Promise(() => {}) : answer;
}
