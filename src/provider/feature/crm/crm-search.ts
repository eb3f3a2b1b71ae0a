import { usualDialCode } from '#/shared/phone/dial-code';
import { readPhone } from '#/shared/phone/phone';
import { looksLikePhone } from '#/ui/fields/phone-field';
import { searchText } from '#/ui/fields/search-text';
import { westernDigits } from '#/ui/fields/western-digits';

/** Returns a search for jobs or invoices as it is sent. Their numbers are stored with Western digits. */
export function numberSearch(typed: string) {
  const text = searchText(typed);
  return looksLikePhone(text) || /^[a-z]+[-\d০-৯]+$/i.test(text) ? westernDigits(text) : text;
}

/**
 * Returns a search for customers as it is sent. A phone number is reduced to digits, as the server stores it.
 * A complete one loses its dial code, since the stored number may lack it.
 */
export function peopleSearch(typed: string) {
  const text = searchText(typed);
  if (!looksLikePhone(text)) return text;
  const { isMobile, national } = readPhone(text, usualDialCode());
  return isMobile ? national : westernDigits(text).replace(/[\s()-]/g, '');
}
