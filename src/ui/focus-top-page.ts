/** As long as nothing else has the focus, the page that shows takes it: keys scroll it then. */
export function focusTopPage() {
  if (document.activeElement !== document.body) return;
  document.querySelector<HTMLElement>('[data-page]:not([inert])')?.focus({ preventScroll: true });
}
