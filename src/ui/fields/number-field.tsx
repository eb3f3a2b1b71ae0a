import { TextField, type TextFieldProps } from './text-field';
import { cleanInput } from './western-digits';

/** Removes everything except digits and the decimal point. The dot of "Tk." is removed too. */
const onlyNumber = (text: string) => text.replace(/[\p{L}\p{M}]\.|[^\d০-৯.]/gu, '');

/**
 * Cuts the cleaned text to `length`. The attribute `maxLength` would cut a pasted "BDT 125,000.00" before it
 * is cleaned.
 */
function cut(field: HTMLInputElement, length: number) {
  const end = field.selectionStart ?? field.value.length;
  const start = end - (field.value.length - length);
  if (start < end) field.setRangeText('', Math.max(0, start), end, 'end');
}

/** Field for a number that isn't negative, typed in Western or Bengali digits. */
export const NumberField = ({ maxLength = 10, ...props }: TextFieldProps) => (
  <TextField
    inputMode="decimal"
    autoComplete="off"
    {...props}
    onInput={({ currentTarget: field }) => {
      cleanInput(field, onlyNumber);
      cut(field, maxLength);
    }}
  />
);
