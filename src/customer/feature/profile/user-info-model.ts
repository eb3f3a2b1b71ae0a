import { BookingDetailsContent } from '#/shared/booking/booking-model';
import { ProfileAdditionalData } from '#/shared/configuration/additional-field-model';
import { amount, flag01, integer, many, type Of, one, readOnly, record, text } from '#/shared/records/record';

/** The paid plan that makes a customer a pro member. */
export const SubscribedPlan = record({
  id: text,
  customerUserId: text,
  subscriptionPlanId: text,
  planName: text,
  planType: text,
  price: amount,
  durationDays: integer,
  startDate: text,
  expireDate: text,
  status: text,
  transactionId: text,
  paidBy: text,
  isCurrent: flag01,
  expireReminderSent: flag01,
  createdAt: text,
  updatedAt: text,
});
export type SubscribedPlan = Of<typeof SubscribedPlan>;

/** The customer who is signed in. */
export const UserInfoModel = record({
  id: text,
  firstName: text,
  lastName: text,
  email: text,
  phone: text,
  profileImage: text,
  profileImageFullPath: text,
  createdAt: readOnly(text),
  /** The customer's own code for inviting others, and the one that they came with. */
  refCode: text,
  referredBy: text,
  bookingsCount: readOnly(integer),
  isEmailVerified: readOnly(flag01),
  isPhoneVerified: readOnly(flag01),
  walletBalance: readOnly(amount),
  additionalData: readOnly(many(ProfileAdditionalData)),
  /** Placed to be paid outside the app, without any word of a payment yet. */
  lastIncompleteOfflineBooking: readOnly(one(BookingDetailsContent)),
  subscribedPlan: readOnly(one(SubscribedPlan)),
  currentPlanTotalSaved: readOnly(amount),
  currentPlanTotalOrders: readOnly(integer),
  currentPlanRemainingDays: readOnly(integer),
});
export type UserInfoModel = Of<typeof UserInfoModel>;

export const fullName = ({ firstName = '', lastName = '' }: UserInfoModel) =>
  `${firstName} ${lastName}`.trim();
