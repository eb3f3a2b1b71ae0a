import { DialCode } from './dial-code';
import { TextField, type TextFieldProps } from './text-field';
import { cleanInput, westernDigits } from './western-digits';

export interface PhoneFieldProps extends Omit<TextFieldProps, 'type' | 'rows' | 'before' | 'onInput'> {
  /** Dial code with its plus sign, such as "+880". */
  dialCode: string;
  onDialCode: (dialCode: string) => void;
}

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

/**
 * Field for a phone number or an e-mail address. The dial code is shown while the text can be a phone number.
 */
export function IdentityField({ dialCode, onDialCode, ...field }: PhoneFieldProps) {
  const shown = looksLikePhone(field.value);
  return (
    <TextField
      autoComplete="username"
      autoCapitalize="none"
      spellCheck={false}
      {...field}
      onInput={(event) => cleanInput(event.currentTarget, (text) => identityText(text, dialCode))}
      // Hides `DialCode` instead of removing it, so that it remembers the country that the user has picked.
      before={
        <DialCode dialCode={dialCode} onChange={onDialCode} disabled={field.disabled} hidden={!shown} />
      }
    />
  );
}

/** Returns whether the text can be a phone number, or the beginning of one. An empty text can. */
export function looksLikePhone(text: string) {
  return /^[0-9০-৯+\-\s()]*$/.test(text);
}

/** Returns the phone number in a typed text, such as "1712345678" for "+880 1712-345678". */
export function phoneText(text: string, dialCode: string) {
  return withoutDialCode(westernDigits(text).replace(/[^0-9+]/g, ''), dialCode);
}

/**
 * Removes the dial code and converts Bengali digits if the text can be a phone number. Keeps all other
 * characters, since it may become an e-mail address.
 */
function identityText(text: string, dialCode: string) {
  return looksLikePhone(text) ? withoutDialCode(westernDigits(text), dialCode) : text;
}

/**
 * Removes the dial code, which is shown in front of the field. Autofill enters the whole number, with its
 * dial code.
 */
function withoutDialCode(text: string, dialCode: string) {
  return text.startsWith(dialCode) && text.length > dialCode.length
    ? text.slice(dialCode.length).trimStart()
    : text;
}
