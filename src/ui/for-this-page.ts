import { Left } from './left';
import { navigator } from './navigator';

/** What the page that shows has asked for. Who has left the page doesn't want it any more: then it throws `Left`. */
export async function forThisPage<T>(asked: Promise<T>): Promise<T> {
  const page = navigator.topPage;
  const answer = await asked;
  if (page?.open === false) throw new Left();
  return answer;
}
