import { looksLikePhone } from '#/ui/phone-field';
import { searchText } from '#/ui/search-text';
import { westernDigits } from '#/ui/western-digits';

/** A search as it is sent: of a phone number the digits that the server keeps, without the groups in which it is read. */
export function crmSearch(typed: string) {
  const text = searchText(typed);
  return looksLikePhone(text) ? westernDigits(text).replace(/[\s()-]/g, '') : text;
}
