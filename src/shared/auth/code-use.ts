import { flag01, type Of, oneOf, record, text } from '#/shared/records/record';

/**
 * Purposes of a one-time code: signing in, confirming an account's phone number or e-mail address, confirming
 * a changed one in the profile, and setting a new password.
 */
export const codeUses = ['otp-login', 'verification', 'profile', 'forget-password'] as const;
export type CodeUse = (typeof codeUses)[number];

/** Data to set a new password: a phone number or e-mail address, and the code that was sent to it. */
export const ForgetPasswordBody = record({
  identity: text,
  identityType: oneOf('phone', 'email'),
  otp: text,
  /** Whether the code was sent by the phone service instead of the server. */
  isFirebaseOtp: flag01,
  /** Whether the data comes from a link in a message, so that its code must still be checked. */
  fromUrl: flag01,
});
export type ForgetPasswordBody = Of<typeof ForgetPasswordBody>;
