import { usualDialCode } from '#/shared/phone/dial-code';
import { readPhone } from '#/shared/phone/phone';
import { looksLikePhone } from '#/ui/fields/phone-field';
import { searchText } from '#/ui/fields/search-text';
import { westernDigits } from '#/ui/fields/western-digits';

/**
 * Returns the search text for jobs or invoices. Bengali digits in numbers are converted, because the server
 * stores Western digits.
 */
export function numberSearch(typed: string) {
  const text = searchText(typed);
  return looksLikePhone(text) || /^[a-z]+[-\d০-৯]+$/i.test(text) ? westernDigits(text) : text;
}

/**
 * Returns the search text for customers. Mobile numbers are sent without the dial code, because the stored
 * number may lack it.
 */
export function peopleSearch(typed: string) {
  const text = searchText(typed);
  if (!looksLikePhone(text)) return text;
  const { isMobile, national } = readPhone(text, usualDialCode());
  return isMobile ? national : westernDigits(text).replace(/[\s()-]/g, '');
}
