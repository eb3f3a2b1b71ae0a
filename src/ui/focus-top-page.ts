/** Focuses the visible page if nothing has the focus, so that the arrow keys scroll the page. */
export function focusTopPage() {
  if (document.activeElement !== document.body) return;
  const page = document.querySelector<HTMLElement>('[data-page]:not([inert])');
  // On a page with tabs, focuses the open tab, because the tab is the scroll container and not the page.
  const tab = page?.querySelector<HTMLElement>('[data-tab]');
  (tab ?? page)?.focus({ preventScroll: true });
}
