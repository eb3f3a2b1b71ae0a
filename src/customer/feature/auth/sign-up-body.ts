/*
 * Texts of a registration; the repository sends a missing one as an empty string.
 */
import { type Of, record, text } from '#/shared/records/record';

export const SignUpBody = record({
  firstName: text,
  lastName: text,
  phone: text,
  email: text,
  password: text,
  confirmPassword: text,
  referralCode: text,
});
export type SignUpBody = Of<typeof SignUpBody>;
