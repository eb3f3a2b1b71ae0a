import { flag01, type Of, oneOf, record, text } from '#/shared/records/record';

/**
 * Purposes of a one-time code: signing in without a password, confirming the phone number or e-mail address
 * of an account, confirming a changed one in the profile, and setting a new password.
 */
export const codeUses = ['otp-login', 'verification', 'profile', 'forget-password'] as const;
export type CodeUse = (typeof codeUses)[number];

/** Data to set a new password with: a phone number or e-mail address, and the code that has confirmed it. */
export const ForgetPasswordBody = record({
  identity: text,
  identityType: oneOf('phone', 'email'),
  otp: text,
  /** Whether the phone service has sent the code, and not the server. */
  isFirebaseOtp: flag01,
  /** Whether the data comes from a link in a message. Its code hasn't been checked yet. */
  fromUrl: flag01,
});
export type ForgetPasswordBody = Of<typeof ForgetPasswordBody>;
