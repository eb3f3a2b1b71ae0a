/*
 * Describes the rows around a booking, from the address and the cart to extras, posts and bids.
 * One `Booking` shape serves for single bookings, series and their dates: a series has `repeat`,
 * and its dates are rows of their own that point back to it with `series_id`. Lines, histories and
 * partial payments are nested in the booking, while extras and bids are separate rows that refer
 * to their owner by id.
 */
import type { Text } from '../words.ts';
import type { Flag } from './people.ts';

export interface Address {
  id: number;
  /** Id of an account or a guest. */
  user_id: string | null;
  address_type: 'service' | 'others';
  address_label: 'home' | 'office' | 'others';
  contact_person_name: Text | null;
  contact_person_number: string | null;
  address: Text;
  city: Text | null;
  zip_code: string | null;
  country: Text | null;
  street: Text | null;
  house: Text | null;
  floor: Text | null;
  lat: string;
  lon: string;
  zone_id: string;
  created_at: string;
  updated_at: string;
}

/**
 * Has no name or price, unlike the booked `Line`, which holds its own figures.
 */
export interface CartLine {
  id: string;
  service_id: string;
  variant_key: string;
  quantity: number;
  created_at: string;
}

/**
 * Has no id of its own, as `State` keeps carts in a map by account or guest. There is room for one
 * provider and one coupon per cart.
 */
export interface Cart {
  provider_id: string | null;
  coupon_id: string | null;
  lines: CartLine[];
}

export type BookingStatus = 'pending' | 'accepted' | 'ongoing' | 'completed' | 'canceled';

export interface Line {
  id: number;
  service_id: string;
  service_name: Text;
  variant_key: string | null;
  quantity: number;
  service_cost: number;
  discount_amount: number;
  campaign_discount_amount: number;
  /**
   * Kept apart from the other two discounts, which the edit paths add up as
   * `total_discount_amount` without this one.
   */
  overall_coupon_discount_amount: number;
  tax_amount: number;
  total_cost: number;
  created_at: string;
  updated_at: string;
}

export interface ScheduleEntry {
  id: number;
  changed_by: string;
  schedule: string;
  created_at: string;
}

export interface StatusEntry extends ScheduleEntry {
  booking_status: BookingStatus;
}

export interface PartialPayment {
  id: string;
  paid_with: 'wallet' | 'digital' | 'cash_after_service';
  paid_amount: number;
  due_amount: number;
  created_at: string;
}

/**
 * One entry in the log of a series, written by `changeLines` for one date. The quantities and
 * totals cover all lines of that date, the totals as they are after the edit, while `lines` has
 * only those reported as changed.
 */
export interface RepeatChange {
  id: number;
  readable_id: string;
  booking_repeat_id: string;
  old_quantity: number;
  new_quantity: number;
  /**
   * 1 if the edit was meant for more than one date, even if only this one differed.
   */
  is_multiple: Flag;
  total_tax_amount: number;
  total_discount_amount: number;
  created_at: string;
  lines: Line[];
}

/** A single booking, a series, or one date of a series (whose id is then in `series_id`). */
export interface Booking {
  id: string;
  readable_id: number | string;
  series_id: string | null;
  /**
   * Null for a single booking and for a date of a series. `edit` relies on this to tell a series
   * from a booking whose own lines can change.
   */
  repeat: {
    time: string;
    startDate: string;
    endDate: string;
    bookingType: 'daily' | 'weekly' | 'custom';
    weekNames: string[] | null;
    changes: RepeatChange[];
  } | null;
  customer_id: string;
  is_guest: Flag;
  zone_id: string;
  category_id: string;
  sub_category_id: string;
  provider_id: string | null;
  serviceman_id: string | null;
  /** The provider that the customer has chosen. Only he gets the booking, until he ignores it. */
  asked_provider_id: string | null;
  ignored_by: string[];
  address: Address | null;
  service_location: 'customer' | 'provider';
  /**
   * Edits of a series and assignments need `accepted` or `ongoing`.
   */
  booking_status: BookingStatus;
  payment_method: string;
  is_paid: Flag;
  transaction_id: string | null;
  service_schedule: string;
  is_customize_booking: Flag;
  is_checked: Flag;
  lines: Line[];
  extra_fee: number;
  referral_discount: number;
  pro_discount: number;
  pro_benefit_type: 'discount' | 'coupon' | 'service_fee' | null;
  /** Total when the booking was placed, or when the customer last paid all of it or reported a transfer. */
  placed_total: number;
  coupon_id: string | null;
  status_histories: StatusEntry[];
  schedule_histories: ScheduleEntry[];
  partial_payments: PartialPayment[];
  offline_payment_id: string | null;
  offline_payment: { key: string; value: string }[] | null;
  offline_payment_denied_note: Text | null;
  /** Amount of a transfer that the office hasn't found yet. */
  transferred: number;
  /** Whether the customer had chosen a transfer before the provider entered a payment in cash. */
  was_transfer: boolean;
  /**
   * The code that the customer gives when the work is done. While it is null, the request to send
   * it is refused.
   */
  booking_otp: string | null;
  evidence_photos: string[];
  created_at: string;
  updated_at: string;
}

/**
 * Found by `booking_id`, since the booking itself doesn't list its extras.
 */
export interface Extra {
  id: string;
  booking_id: string;
  service_addon_id: string | null;
  name: Text;
  note: Text | null;
  quantity: number;
  unit_price: number;
  total: number;
  photo: string | null;
  status: 'pending' | 'approved' | 'rejected' | 'cancelled';
  requested_by_type: 'provider-admin' | 'provider-serviceman';
  created_at: string;
  responded_at: string | null;
}

/**
 * Offered for bookings with the same `category_id`. The price is a range, whereas an `Extra` has
 * one `unit_price`.
 */
export interface Addon {
  id: string;
  category_id: string;
  name: Text;
  unit: Text;
  price_min: number;
  price_max: number;
}

export interface Post {
  id: string;
  service_description: Text;
  customer_user_id: string;
  service_id: string;
  category_id: string;
  sub_category_id: string;
  zone_id: string;
  address: Address | null;
  booking_id: string | null;
  booking_schedule: string;
  instructions: { id: string; details: Text }[];
  declined_by: string[];
  created_at: string;
  updated_at: string;
}

/**
 * Belongs to a `Post` through `post_id`. The post doesn't list its bids, so they have to be looked
 * up by that id.
 */
export interface Bid {
  id: string;
  post_id: string;
  provider_id: string;
  provider_note: Text;
  offered_price: number;
  status: 'pending' | 'accepted' | 'denied';
  created_at: string;
  updated_at: string;
}
