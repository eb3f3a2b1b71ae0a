import { flag01, type Of, record, text } from './record';

export const person = {
  id: text,
  firstName: text,
  lastName: text,
  email: text,
  phone: text,
  identificationNumber: text,
  identificationType: text,
  gender: text,
  profileImage: text,
  profileImageFullPath: text,
  isPhoneVerified: flag01,
  isEmailVerified: flag01,
  isActive: flag01,
  /** "customer", "provider-admin", "provider-serviceman" or "super-admin". */
  userType: text,
  createdAt: text,
  updatedAt: text,
};

export const Customer = record({ ...person, roleId: text });
export type Customer = Of<typeof Customer>;

/**
 * A serviceman, or somebody who has changed a booking. The server also sends access tokens, which aren't
 * read.
 */
export const User = record({
  ...person,
  dateOfBirth: text,
  phoneVerifiedAt: text,
  emailVerifiedAt: text,
  deletedAt: text,
});
export type User = Of<typeof User>;
