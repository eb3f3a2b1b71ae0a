import { expect, test } from 'vitest';

import { FormValidation } from './form-validation';

// No language file is loaded here, so each text is its key.
test.each([
  ['a password of 7 letters and a blank', FormValidation.isValidPassword('1234567 '), 'password_should_be'],
  ['a password of 8 letters', FormValidation.isValidPassword('12345678'), undefined],
  ['a blank password', FormValidation.isValidPassword('  '), 'this_field_can_not_empty'],
  ['the same password', FormValidation.isValidConfirmPassword('12345678', '12345678 '), undefined],
  ['another', FormValidation.isValidConfirmPassword('12345678', '1234567'), 'confirm_password_not_matched'],
  ['a British number beside +44', FormValidation.isValidPhone('7911123456', '+44'), undefined],
  ['the same beside +880', FormValidation.isValidPhone('7911123456', '+880'), 'enter_valid_phone_number'],
  ['no address', FormValidation.isValidEmail(undefined), 'enter_email_address'],
  ['half an address', FormValidation.isValidEmail('rahim@'), 'enter_a_valid_email_address'],
  ['an address pasted with a blank', FormValidation.isValidEmail(' rahim@example.com'), undefined],
  [
    'an empty field of its own',
    FormValidation.validateDynamicTextFiled('', 'nid_number'),
    'nid_number is_required',
  ],
])('%s', (_, said, wanted) => {
  expect(said).toBe(wanted);
});
