import { pages } from '#/provider/pages';
import { type Layer, navigator } from '#/ui/navigator';

/** Closes a page that is done with. One that was opened by a link or a message has none below it. */
export function leaveForList<Result>(page: Layer<Result>, result?: Result) {
  if (navigator.canGoBack) page.close(result);
  else if (page.open) navigator.replaceAll(pages.advertisements({}));
}
