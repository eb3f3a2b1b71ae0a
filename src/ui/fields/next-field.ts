import type { KeyboardEvent } from 'react';

/**
 * Selector for the fields that can get the focus. `button.text-box` is a `FieldButton`. Fields on a tab that
 * isn't shown are `inert`.
 */
const fieldsOfForm = ['input:not([type="checkbox"])', 'textarea', 'button.text-box']
  .map((field) => `${field}:enabled:not([inert] *)`)
  .join();

/** Moves the focus to the next field on Enter. Only Enter in the last field sends the form. */
export function enterLeadsOn(event: KeyboardEvent) {
  const { key, target, nativeEvent } = event;
  if (key !== 'Enter' || nativeEvent.isComposing || !(target instanceof HTMLInputElement)) return;
  const fields = [...(target.form?.querySelectorAll<HTMLElement>(fieldsOfForm) ?? [])];
  const shown = fields.filter((field) => field.getClientRects().length > 0);
  const next = shown[shown.indexOf(target) + 1];
  if (!next) return;
  event.preventDefault();
  next.focus();
  // Selects the field's text, as the Tab key does, so that typing replaces it.
  if (next instanceof HTMLInputElement) next.select();
}
