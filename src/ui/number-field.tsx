import { TextField, type TextFieldProps } from './text-field';
import { cleanInput } from './western-digits';

const onlyNumber = (text: string) => text.replace(/[^\d০-৯.]/g, '');

/** A field for a number that isn't below 0, in digits of either kind. */
export const NumberField = (props: TextFieldProps) => (
  <TextField
    inputMode="decimal"
    maxLength={10}
    autoComplete="off"
    {...props}
    onInput={({ currentTarget }) => cleanInput(currentTarget, onlyNumber)}
  />
);
