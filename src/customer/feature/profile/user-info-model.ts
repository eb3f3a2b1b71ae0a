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

/** Profile of the signed-in customer. */
export const UserInfoModel = record({
  id: text,
  firstName: text,
  lastName: text,
  email: text,
  phone: text,
  profileImage: text,
  profileImageFullPath: text,
  createdAt: readOnly(text),
  /** Code with which this customer invites others. `referredBy` says who has invited this customer. */
  refCode: text,
  referredBy: text,
  bookingsCount: readOnly(integer),
  isEmailVerified: readOnly(flag01),
  isPhoneVerified: readOnly(flag01),
  walletBalance: readOnly(amount),
  additionalData: readOnly(many(ProfileAdditionalData)),
  /**
   * Latest booking that the customer wants to pay by money transfer, but for which the details of the
   * transfer are missing.
   */
  lastIncompleteOfflineBooking: readOnly(one(BookingDetailsContent)),
  subscribedPlan: readOnly(one(SubscribedPlan)),
  currentPlanTotalSaved: readOnly(amount),
  currentPlanTotalOrders: readOnly(integer),
  currentPlanRemainingDays: readOnly(integer),
});
export type UserInfoModel = Of<typeof UserInfoModel>;

export const fullName = ({ firstName = '', lastName = '' }: UserInfoModel) =>
  `${firstName} ${lastName}`.trim();
