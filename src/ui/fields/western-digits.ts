/** Bengali digits as the server and the keyboard's own fields write them. */
export function westernDigits(text: string) {
  return text.replace(/[০-৯]/g, (digit) => String(digit.charCodeAt(0) - 0x09e6));
}

/**
 * Cleans what was typed into a field, before its `onChange` hears of it, and leaves the caret where it was. For `onInput`.
 */
export function cleanInput(field: HTMLInputElement, clean: (text: string) => string) {
  const text = clean(field.value);
  if (text === field.value) return;
  const caret = clean(field.value.slice(0, field.selectionStart ?? field.value.length)).length;
  field.value = text;
  field.setSelectionRange(caret, caret);
}
