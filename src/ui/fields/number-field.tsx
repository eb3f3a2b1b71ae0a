import { TextField, type TextFieldProps } from './text-field';
import { cleanInput } from './western-digits';

/** The dot of "Tk." isn't the number's. */
const onlyNumber = (text: string) => text.replace(/[\p{L}\p{M}]\.|[^\d০-৯.]/gu, '');

/** As browsers cut what doesn't fit any more. They would do so before a pasted "BDT 125,000.00" is clean. */
function cut(field: HTMLInputElement, length: number) {
  const end = field.selectionStart ?? field.value.length;
  const start = end - (field.value.length - length);
  if (start < end) field.setRangeText('', Math.max(0, start), end, 'end');
}

/** A field for a number that isn't below 0, in digits of either kind. */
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
