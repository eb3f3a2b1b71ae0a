import { configuration } from '#/shared/side/side';

import { dialCodeOf, readPhone } from './phone';

/** With which a phone field starts: the code of the business's country. */
export const usualDialCode = () => dialCodeOf(configuration().countryCode);

/** "+8801712345678", as the server takes it; empty when it is no mobile number. */
export function mobileNumber(text: string, dialCode: string) {
  const { isMobile, international } = readPhone(text, dialCode);
  return isMobile ? international : '';
}
