import { westernDigits } from '#/ui/fields/western-digits';

/** Formats a number from Bangladesh as people say it: "+880 1711-000001", "01711-000001". Others stay unchanged. */
export const phoneText = (phone: string) =>
  phone.replace(/^(\+880(?=[19])|0(?=[19]))(\d{4})(\d{6})$/, (_, code: string, start: string, end: string) =>
    code === '0' ? `0${start}-${end}` : `${code} ${start}-${end}`,
  );

/** Returns a key to compare phone numbers by: their last 10 digits, without spaces and country code. */
export const phoneKey = (phone = '') => westernDigits(phone).replace(/\D/g, '').slice(-10);
