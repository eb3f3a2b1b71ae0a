import { flag01, type Of, oneOf, record, text } from '#/shared/records/record';

/**
 * What a code is for: to sign in without a password, to prove the phone or e-mail address of an account, the changed one
 * of a profile, or to set a new password.
 */
export const codeUses = ['otp-login', 'verification', 'profile', 'forget-password'] as const;
export type CodeUse = (typeof codeUses)[number];

/** What a new password is set with: an identity and the code that proved it. */
export const ForgetPasswordBody = record({
  identity: text,
  identityType: oneOf('phone', 'email'),
  otp: text,
  /** The phone service sent the code. */
  isFirebaseOtp: flag01,
  /** It came by a link from outside, so nobody has checked the code yet. */
  fromUrl: flag01,
});
export type ForgetPasswordBody = Of<typeof ForgetPasswordBody>;
