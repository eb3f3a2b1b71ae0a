import { readPhone } from '#/shared/phone/phone';
import { t, type TextKey, translate } from '#/ui/texts';

import { isEmail } from './email';
import { confirmationProblem, passwordProblem } from './password';

const filled = (text: string, message: TextKey) => (text.trim() ? undefined : t(message));

/** Checks single fields. Each function returns the error to show below the field, or undefined if it is valid. */
export const FormValidation = {
  isValidPassword: passwordProblem,
  isValidConfirmPassword: confirmationProblem,

  isValidPhone: (number: string, dialCode: string) =>
    filled(number, 'enter_phone_number') ??
    (readPhone(number, dialCode).isMobile ? undefined : t('enter_valid_phone_number')),

  isValidFirstName: (text: string) => filled(text, 'enter_your_first_name'),
  isValidLastName: (text: string) => filled(text, 'enter_your_last_name'),
  isValidLength: (text: string) => filled(text, 'enter_contact_person_name'),

  isValidEmail(text = '') {
    if (!text.trim()) return t('enter_email_address');
    return isEmail(text.trim()) ? undefined : t('enter_a_valid_email_address');
  },

  validateDynamicTextFiled: (text: string, label: string) =>
    text.trim() ? undefined : `${translate(label)} ${t('is_required')}`,
};
