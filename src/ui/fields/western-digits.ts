/** Replaces Bengali digits by Western ones, which the server and the browser's own fields use. */
export function westernDigits(text: string) {
  return text.replace(/[০-৯]/g, (digit) => String(digit.charCodeAt(0) - 0x09e6));
}

/**
 * Cleans the text of a field and keeps the caret in its place. Call this in `onInput`, which runs before
 * `onChange`.
 */
export function cleanInput(field: HTMLInputElement, clean: (text: string) => string) {
  const text = clean(field.value);
  if (text === field.value) return;
  const caret = clean(field.value.slice(0, field.selectionStart ?? field.value.length)).length;
  field.value = text;
  field.setSelectionRange(caret, caret);
}
