/** As long as nothing else has the focus, the page that shows takes it: keys scroll it then. */
export function focusTopPage() {
  if (document.activeElement !== document.body) return;
  const page = document.querySelector<HTMLElement>('[data-page]:not([inert])');
  // A page with tabs leaves the scrolling to them.
  const tab = page?.querySelector<HTMLElement>('[data-tab]');
  (tab ?? page)?.focus({ preventScroll: true });
}
