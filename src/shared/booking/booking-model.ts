import { ProviderData } from '#/shared/provider/provider-model';
import { Customer, User } from '#/shared/records/person';
import {
  amount,
  as,
  flag01,
  integer,
  many,
  type Of,
  one,
  oneOf,
  type Reader,
  readOnly,
  record,
  text,
} from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';
import type { TextKey } from '#/ui/texts';

import { extraList } from './extra-model';

export const bookingStatuses = [
  'pending',
  'accepted',
  'ongoing',
  'completed',
  'canceled',
] as const satisfies readonly TextKey[];
export type BookingStatus = (typeof bookingStatuses)[number];
/** A newer server may send unknown statuses: the app shows them as they are, but offers no actions. */
const status = text as Reader<BookingStatus>;

/**
 * Booked service in one of its variations, such as "1–2 rooms". `serviceCost` is the price per unit, all
 * other amounts are for the whole quantity.
 */
export const ItemService = record({
  bookingId: text,
  serviceId: text,
  serviceName: text,
  variantKey: text,
  serviceCost: amount,
  quantity: integer,
  discountAmount: amount,
  taxAmount: amount,
  totalCost: amount,
  createdAt: text,
  updatedAt: text,
  campaignDiscountAmount: amount,
  overallCouponDiscountAmount: readOnly(amount),
  service: one(Service),
});
export type ItemService = Of<typeof ItemService>;

/** Address where the job is done, with the contact person there. */
export const ServiceAddress = record(
  {
    id: integer,
    userId: text,
    lat: amount,
    lon: amount,
    city: text,
    house: text,
    floor: text,
    street: text,
    zipCode: text,
    country: text,
    address: text,
    createdAt: text,
    updatedAt: text,
    addressType: text,
    contactPersonName: text,
    contactPersonNumber: text,
    addressLabel: text,
  },
  { whole: true },
);
export type ServiceAddress = Of<typeof ServiceAddress>;

export const Serviceman = record({
  id: text,
  providerId: text,
  userId: text,
  createdAt: text,
  updatedAt: text,
  user: one(User),
});
export type Serviceman = Of<typeof Serviceman>;

/** Fields that `StatusHistories` and `ScheduleHistories` share: a change, and the person who made it. */
const change = {
  id: integer,
  bookingId: text,
  changedBy: text,
  createdAt: text,
  updatedAt: text,
  user: one(User),
};

export const StatusHistories = record({ ...change, bookingStatus: status, schedule: text });
export type StatusHistories = Of<typeof StatusHistories>;

/** Entry in the history of a booking's date and time. The first entry has the originally booked time. */
export const ScheduleHistories = record({ ...change, schedule: text });
export type ScheduleHistories = Of<typeof ScheduleHistories>;

export const PartialPayment = record({
  id: text,
  bookingId: text,
  /** "wallet", "digital" or "cash_after_service". */
  paidWith: text,
  paidAmount: amount,
  dueAmount: amount,
  createdAt: text,
  updatedAt: text,
});
export type PartialPayment = Of<typeof PartialPayment>;

/** Detail of the customer's proof of a money transfer, such as the sender's number. */
export const BookingOfflinePayment = record({ key: text, value: text });
export type BookingOfflinePayment = Of<typeof BookingOfflinePayment>;

/** Fields of every booking, whether it is a single one, a series, or one visit of a series. */
const common = {
  id: text,
  /** Id of the whole repeated booking, if this is one of its visits. */
  bookingId: text,
  /** Booking number that users see. */
  readableId: text,
  customerId: text,
  providerId: text,
  zoneId: text,
  bookingStatus: status,
  isPaid: flag01,
  paymentMethod: text,
  transactionId: text,
  totalBookingAmount: amount,
  totalTaxAmount: amount,
  totalDiscountAmount: amount,
  totalCampaignDiscountAmount: amount,
  totalCouponDiscountAmount: amount,
  /** Time of the visit, as clocks in Dhaka show it. */
  serviceSchedule: text,
  serviceAddressId: text,
  serviceLocation: oneOf('customer', 'provider'),
  /** Time in UTC, like `updatedAt`. */
  createdAt: text,
  /** Time of the last change of any kind. `statusHistories` tells when the job was finished. */
  updatedAt: text,
  categoryId: text,
  subCategoryId: text,
  subCategory: readOnly(one(record({ name: text }))),
  servicemanId: text,
  isGuest: flag01,
  detail: many(ItemService),

  // Responses with a list of bookings don't contain the fields below, except in the visits of a repeated
  // booking (`repeats`).
  totalReferralDiscountAmount: amount,
  /** Platform fee that Morvane adds to the price of the services. */
  extraFee: amount,
  /**
   * How much the total has changed since the order, by edits of the booking and by extra work; negative for a
   * refund.
   */
  additionalCharge: amount,
  evidencePhotosFullPath: many(text),
  scheduleHistories: many(ScheduleHistories),
  statusHistories: many(StatusHistories),
  bookingPartialPayments: many(PartialPayment),
  serviceAddress: one(ServiceAddress),
};

/** Visit of a repeated booking, with a status of its own. */
export const RepeatBooking = record(common);
export type RepeatBooking = Of<typeof RepeatBooking>;

/** Quantity and price of a booked service after an edit of the repeated booking. */
export const RepeatHistoryLog = record({
  serviceId: text,
  quantity: integer,
  variantKey: text,
  serviceName: text,
  serviceCost: amount,
  discountAmount: amount,
  taxAmount: amount,
  totalCost: amount,
  repeatDetailsId: text,
});
export type RepeatHistoryLog = Of<typeof RepeatHistoryLog>;

/** Entry in the edit history of a repeated booking: a new quantity of a service. */
export const RepeatHistory = record({
  id: integer,
  bookingId: text,
  bookingRepeatId: text,
  bookingRepeatDetailsId: text,
  readableId: text,
  oldQuantity: integer,
  newQuantity: integer,
  /** Whether this edit changed several visits of the repeated booking. */
  isMultiple: flag01,
  totalTaxAmount: amount,
  totalDiscountAmount: amount,
  createdAt: text,
  updatedAt: text,
  logDetails: many(RepeatHistoryLog),
});
export type RepeatHistory = Of<typeof RepeatHistory>;

const booking = {
  ...common,

  // Lists of bookings don't contain the fields below, except `isRepeated` and `isCustomizeBooking`.
  customer: one(Customer),
  provider: one(ProviderData),
  serviceman: one(Serviceman),
  extras: extraList,
  /** True for a repeated booking and for each of its visits. */
  isRepeated: flag01,
  /** True if the booking comes from a provider's offer for a customer's job post. */
  isCustomizeBooking: flag01,
  proDiscountAmount: amount,
  /** Benefit that the customer's paid subscription has given on this booking. */
  proBenefitType: oneOf('discount', 'coupon', 'service_fee'),

  // Only the customer gets `bookingOtp` and `offlinePaymentDeniedNote`. After a rejected money transfer, only
  // the customer gets its details.
  /** Code that the customer hands over when the job is done. */
  bookingOtp: text,
  offlinePaymentId: text,
  offlinePaymentDeniedNote: text,
  bookingOfflinePaymentMethod: text,
  /**
   * Customer's proof of a money transfer; empty if the chosen method needs no proof. See `hasToldOfTransfer`.
   */
  bookingOfflinePayment: many(BookingOfflinePayment),

  // Only servicemen get these fields: what their provider allows them to do with the booking.
  providerServicemanCanCancelBooking: readOnly(flag01),
  providerServicemanCanEditBooking: readOnly(flag01),

  // Only a repeated booking has the fields below.
  time: text,
  startDate: as('startDate', text),
  endDate: as('endDate', text),
  bookingType: as('bookingType', oneOf('daily', 'weekly', 'custom')),
  weekNames: as('weekNames', many(text)),
  totalCount: as('totalCount', integer),
  completedCount: as('completedCount', integer),
  canceledCount: as('canceledCount', integer),
  repeats: many(RepeatBooking),
  repeatHistory: as('repeatHistory', many(RepeatHistory)),
};

const Series = record(booking);

/**
 * Details of a booking. For a visit of a repeated booking, `booking` is the whole repeated booking. For a
 * repeated booking, `nextService` is its next visit.
 */
export const BookingDetailsContent = record({
  ...booking,
  booking: one(Series),
  nextService: as('nextService', one(Series)),
});
export type BookingDetailsContent = Of<typeof BookingDetailsContent>;
