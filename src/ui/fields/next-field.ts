import type { KeyboardEvent } from 'react';

/** The fields that can be reached: `button.text-box` is a `FieldButton`, and `inert` a tab page beside the shown one. */
const fieldsOfForm = ['input:not([type="checkbox"])', 'textarea', 'button.text-box']
  .map((field) => `${field}:enabled:not([inert] *)`)
  .join();

/** For fields that are filled in one after the other: Enter leads on to the next one, and only the last one sends. */
export function enterLeadsOn(event: KeyboardEvent) {
  const { key, target, nativeEvent } = event;
  if (key !== 'Enter' || nativeEvent.isComposing || !(target instanceof HTMLInputElement)) return;
  const fields = [...(target.form?.querySelectorAll<HTMLElement>(fieldsOfForm) ?? [])];
  const shown = fields.filter((field) => field.getClientRects().length > 0);
  const next = shown[shown.indexOf(target) + 1];
  if (!next) return;
  event.preventDefault();
  next.focus();
  // As after Tab: what is typed takes the place of what stands there.
  if (next instanceof HTMLInputElement) next.select();
}
