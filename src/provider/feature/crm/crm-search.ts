import { usualDialCode } from '#/shared/phone/dial-code';
import { readPhone } from '#/shared/phone/phone';
import { looksLikePhone } from '#/ui/fields/phone-field';
import { searchText } from '#/ui/fields/search-text';
import { westernDigits } from '#/ui/fields/western-digits';

/** A search for a job or an invoice as it is sent: their numbers are kept in western digits. */
export function numberSearch(typed: string) {
  const text = searchText(typed);
  return looksLikePhone(text) || /^[a-z]+[-\d০-৯]+$/i.test(text) ? westernDigits(text) : text;
}

/**
 * A search for a customer as it is sent: of a phone number the digits that the server keeps, without the groups in which it is read. A whole
 * one goes without its dial code, with which it may be in the book or not.
 */
export function peopleSearch(typed: string) {
  const text = searchText(typed);
  if (!looksLikePhone(text)) return text;
  const { isMobile, national } = readPhone(text, usualDialCode());
  return isMobile ? national : westernDigits(text).replace(/[\s()-]/g, '');
}
