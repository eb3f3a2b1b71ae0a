import { configuration } from '#/shared/side/side';

import { dialCodeOf, readPhone } from './phone';

/** Returns the dial code that phone fields start with: the one of Morvane's country. */
export const usualDialCode = () => dialCodeOf(configuration().countryCode);

/**
 * Returns a mobile number as the server expects it, such as "+8801712345678", or an empty text if it isn't
 * one.
 */
export function mobileNumber(text: string, dialCode: string) {
  const { isMobile, international } = readPhone(text, dialCode);
  return isMobile ? international : '';
}
