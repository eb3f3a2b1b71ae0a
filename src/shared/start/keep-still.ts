import { preferences } from '#/platform/preferences';

import { markNow, stillKey } from './home-snapshot';

/** Saves the page's HTML to show at the next start. */
export function keepStill(page: Element) {
  const mark = markNow();
  if (!mark) return;
  const copy = page.cloneNode(true) as Element;
  copy.removeAttribute('data-page');
  copy.toggleAttribute('data-large-letters', document.documentElement.hasAttribute('data-large-letters'));
  const copies = [...copy.querySelectorAll('*')];
  for (const [index, element] of [...page.querySelectorAll('*')].entries()) {
    const { left, top } = element.getBoundingClientRect();
    if (left > innerWidth || top > innerHeight) copies[index]?.remove();
  }
  // At the next start, the app's own files must load before these images.
  for (const image of copy.querySelectorAll('img')) {
    image.loading = 'lazy';
    image.setAttribute('fetchpriority', 'low');
  }
  preferences.set(stillKey, [mark, copy.outerHTML]);
}
