import { DialCode } from './dial-code';
import { TextField, type TextFieldProps } from './text-field';
import { cleanInput, westernDigits } from './western-digits';

export interface PhoneFieldProps extends Omit<TextFieldProps, 'type' | 'rows' | 'before' | 'onInput'> {
  /** With its plus sign. The form owns it. */
  dialCode: string;
  onDialCode: (dialCode: string) => void;
}

/** A phone number with its country's dial code in front. */
export function PhoneField({ dialCode, onDialCode, ...field }: PhoneFieldProps) {
  return (
    <TextField
      autoComplete="tel"
      {...field}
      type="tel"
      onInput={(event) => cleanInput(event.currentTarget, (text) => phoneText(text, dialCode))}
      before={<DialCode dialCode={dialCode} onChange={onDialCode} disabled={field.disabled} />}
    />
  );
}

/** A phone number or an e-mail address: the dial code stands in front while the text may become a number. */
export function IdentityField({ dialCode, onDialCode, ...field }: PhoneFieldProps) {
  const shown = looksLikePhone(field.value);
  return (
    <TextField
      autoComplete="username"
      autoCapitalize="none"
      spellCheck={false}
      {...field}
      onInput={(event) => cleanInput(event.currentTarget, (text) => identityText(text, dialCode))}
      // Hidden, not taken out: it remembers the country that was picked.
      before={
        <DialCode dialCode={dialCode} onChange={onDialCode} disabled={field.disabled} hidden={!shown} />
      }
    />
  );
}

/** True for an empty text too: it may still become a number. */
export function looksLikePhone(text: string) {
  return /^[0-9০-৯+\-\s()]*$/.test(text);
}

/** What a phone field admits of a text. */
export function phoneText(text: string, dialCode: string) {
  return withoutDialCode(westernDigits(text).replace(/[^0-9+]/g, ''), dialCode);
}

/** An address may begin with digits, blanks aside: only the dial code and Bengali digits are dealt with. */
function identityText(text: string, dialCode: string) {
  return looksLikePhone(text) ? withoutDialCode(westernDigits(text), dialCode) : text;
}

/** Phones fill in the whole number, but its dial code already stands in front. */
function withoutDialCode(text: string, dialCode: string) {
  return text.startsWith(dialCode) && text.length > dialCode.length
    ? text.slice(dialCode.length).trimStart()
    : text;
}
