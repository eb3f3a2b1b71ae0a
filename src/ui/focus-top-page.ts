/** Moves the focus to the visible page if nothing else has it, so that keys scroll the page. */
export function focusTopPage() {
  if (document.activeElement !== document.body) return;
  const page = document.querySelector<HTMLElement>('[data-page]:not([inert])');
  // On a page with tabs, the tab scrolls instead of the page.
  const tab = page?.querySelector<HTMLElement>('[data-tab]');
  (tab ?? page)?.focus({ preventScroll: true });
}
