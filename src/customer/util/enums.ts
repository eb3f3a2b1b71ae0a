/**
 * Unions of permitted strings for discounts, repeated bookings and tabs, without any run-time
 * code.
 */
export type DiscountType = 'general' | 'coupon' | 'campaign';

export type RepeatBookingType = 'daily' | 'weekly' | 'custom';

export type BookingDetailsTabs = 'bookingDetails' | 'status';
