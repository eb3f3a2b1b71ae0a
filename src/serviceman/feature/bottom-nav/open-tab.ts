import { pages } from '#/serviceman/pages';
import { navigator } from '#/ui/navigator';

/** The row of tabs by what they are for. */
export const places = { dashboard: 0, jobs: 1, history: 2, more: 3 } as const;

/** Shows one of the tabs, on the page that has them if that is the one that shows. */
export function openTab(tab: keyof typeof places) {
  const { topPage } = navigator;
  const address = pages.root({ pageIndex: places[tab] });
  if (topPage && pages.root.in(topPage.address ?? '')) navigator.rename(topPage, address);
  else navigator.to(address);
}
