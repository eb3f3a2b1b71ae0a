/** How a customer signs in: with a password or with a code. */
export type LoginMedium = 'manual' | 'otp';

export type DiscountType = 'general' | 'coupon' | 'campaign';

export type RepeatBookingType = 'daily' | 'weekly' | 'custom';

export type BookingDetailsTabs = 'bookingDetails' | 'status';
