import { westernDigits } from '#/ui/fields/western-digits';

/** "+880 1711-000001", "01711-000001": in the groups in which people say it. Other countries' numbers stay as they are. */
export const phoneText = (phone: string) =>
  phone.replace(/^(\+880(?=[19])|0(?=[19]))(\d{4})(\d{6})$/, (_, code: string, start: string, end: string) =>
    code === '0' ? `0${start}-${end}` : `${code} ${start}-${end}`,
  );

/** The same for one number however it is grouped, and with or without its country. */
export const phoneKey = (phone = '') => westernDigits(phone).replace(/\D/g, '').slice(-10);
