import { dialCodeOf, readPhone, splitPhone } from '#/shared/phone/phone';

import { configuration } from './configuration';

/** Mobile numbers of this business's customers. The form that asks owns its dial code. */
export const PhoneVerificationHelper = {
  /** With which a phone field starts. */
  configuredDialCode: () => dialCodeOf(configuration().countryCode),

  /** A stored number as a form opens with it. */
  forForm: (stored: string | undefined) => splitPhone(stored, dialCodeOf(configuration().countryCode)),

  /** "+8801712345678", as the server takes it; empty when it is no mobile number. */
  getValidPhoneNumber(text: string, dialCode: string) {
    const { isMobile, international } = readPhone(text, dialCode);
    return isMobile ? international : '';
  },
};
