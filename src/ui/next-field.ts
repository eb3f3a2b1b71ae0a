import type { KeyboardEvent } from 'react';

/** For a list of small fields in a long form: Enter leads on to the next one, and sends nothing. */
export function enterLeadsOn(event: KeyboardEvent) {
  const { key, target } = event;
  if (key !== 'Enter' || !(target instanceof HTMLInputElement)) return;
  event.preventDefault();
  const fields = [...(target.form?.querySelectorAll<HTMLElement>('input:enabled, textarea:enabled') ?? [])];
  const shown = fields.filter((field) => field.getClientRects().length > 0);
  const next = shown[shown.indexOf(target) + 1];
  next?.focus();
  // As after Tab: what is typed takes the place of what stands there.
  if (next instanceof HTMLInputElement) next.select();
}
