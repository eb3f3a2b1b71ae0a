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
/** A newer server may know more of them: those show in its own words, and nobody can do anything with them here. */
const status = text as Reader<BookingStatus>;

/** One booked service in one variation. All amounts but the cost are those of the whole line. */
export const ItemService = record({
  bookingId: text,
  serviceId: text,
  serviceName: text,
  variantKey: text,
  /** Of one unit. */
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

/** Where the service takes place, and who opens the door. */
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

/** Who does the job. */
export const Serviceman = record({
  id: text,
  providerId: text,
  userId: text,
  createdAt: text,
  updatedAt: text,
  user: one(User),
});
export type Serviceman = Of<typeof Serviceman>;

/** A change, and who made it. */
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

/** The first one is the placement. */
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

/** An entry of the proof that the customer sent of a payment made elsewhere. */
export const BookingOfflinePayment = record({ key: text, value: text });
export type BookingOfflinePayment = Of<typeof BookingOfflinePayment>;

/** What every booking has, alone, as a series or as one occurrence of it. */
const common = {
  id: text,
  /** Of an occurrence: its series. */
  bookingId: text,
  /** The number that people know it by. */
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
  /** A time on the wall clock. */
  serviceSchedule: text,
  serviceAddressId: text,
  /** At the customer's or at the provider's place. */
  serviceLocation: oneOf('customer', 'provider'),
  /** Instants. */
  createdAt: text,
  /** Of its last change, whatever that was. When a job was finished stands in `statusHistories`. */
  updatedAt: text,
  categoryId: text,
  subCategoryId: text,
  subCategory: readOnly(one(record({ name: text }))),
  servicemanId: text,
  isGuest: flag01,
  detail: many(ItemService),

  // Lists lack these, but for the dates of a series
  totalReferralDiscountAmount: amount,
  /** What was charged for the booking itself. */
  extraFee: amount,
  /** By how much edits and extras have changed the total since it was placed; negative for a refund. */
  additionalCharge: amount,
  evidencePhotosFullPath: many(text),
  scheduleHistories: many(ScheduleHistories),
  statusHistories: many(StatusHistories),
  bookingPartialPayments: many(PartialPayment),
  serviceAddress: one(ServiceAddress),
};

/** One date of a series. */
export const RepeatBooking = record(common);
export type RepeatBooking = Of<typeof RepeatBooking>;

/** A service line after an edit of a series. */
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

/** An edit of a series. */
export const RepeatHistory = record({
  id: integer,
  bookingId: text,
  bookingRepeatId: text,
  bookingRepeatDetailsId: text,
  readableId: text,
  oldQuantity: integer,
  newQuantity: integer,
  /** It changed several dates. */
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

  // Lists lack these too
  customer: one(Customer),
  provider: one(ProviderData),
  serviceman: one(Serviceman),
  extras: extraList,
  /** A series, or one of its dates. */
  isRepeated: flag01,
  /** Made from a provider's offer for a post. */
  isCustomizeBooking: flag01,
  proDiscountAmount: amount,
  /** What the customer's plan makes cheaper. */
  proBenefitType: oneOf('discount', 'coupon', 'service_fee'),

  // Only the customer's side
  /** Which the customer hands over when the job is done. */
  bookingOtp: text,
  offlinePaymentId: text,
  offlinePaymentDeniedNote: text,
  bookingOfflinePaymentMethod: text,
  /** What proves a transfer; empty where the way to transfer wants no proof. See `hasToldOfTransfer`. */
  bookingOfflinePayment: many(BookingOfflinePayment),

  // Only the serviceman's side: what his business lets him do with it.
  providerServicemanCanCancelBooking: readOnly(flag01),
  providerServicemanCanEditBooking: readOnly(flag01),

  // Only a series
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

/** A booking as all three sides get it, with the series of an occurrence, and the next occurrence of a series. */
export const BookingDetailsContent = record({
  ...booking,
  booking: one(Series),
  nextService: as('nextService', one(Series)),
});
export type BookingDetailsContent = Of<typeof BookingDetailsContent>;
