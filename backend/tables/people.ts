/*
 * Declares the rows for people and businesses: accounts, the businesses and servicemen that refer
 * to them by user id, and the zones that businesses belong to. This module and the money tables
 * import types from each other. That circle is harmless at run time, because type imports are
 * erased.
 */
import type { Weekday } from '../clock.ts';
import type { Text } from '../words.ts';
import type { BusinessAccount } from './money.ts';

/**
 * The numbers 0 and 1 work in a plain condition, but a comparison with true or false does not
 * match them.
 */
export type Flag = 0 | 1;
export type Place = { latitude: number; longitude: number };

export interface Zone {
  id: string;
  name: Text;
  formatted_coordinates: Place[];
  status: Flag;
  created_at: string;
  updated_at: string;
}

/**
 * An answer to an extra form field, stored with a copy of the field's title, type and options. The
 * id is that of the field, and the upload code uses it to find the earlier answer again.
 */
export interface AdditionalValue {
  id: string;
  type: string;
  title: Text;
  /** File names, texts, or the chosen options. */
  value: Text[];
  is_required: Flag;
  options: Text[];
  file_format: string[];
  quantity: number;
  placeholder: Text | null;
}

/** A person who can sign in. Pictures are paths on this server. */
export interface Account {
  id: string;
  first_name: Text;
  last_name: Text;
  email: string;
  phone: string;
  password: string;
  gender: string | null;
  date_of_birth: string | null;
  picture: string | null;
  identification_number: string | null;
  identification_type: 'passport' | 'nid' | 'trade_license' | 'driving_license' | null;
  identification_images: string[];
  phone_verified_at: string | null;
  email_verified_at: string | null;
  is_active: Flag;
  user_type: 'customer' | 'provider-admin' | 'provider-serviceman' | 'super-admin';
  created_at: string;
  updated_at: string;
  language: 'bn' | 'en';
  /** Tokens from before this timestamp are invalid, except `kept_token`. */
  signed_out: number;
  kept_token: string;
  social: string[];
  ref_code: string;
  referred_by: string | null;
  wallet_balance: number;
  loyalty_point: number;
  additional_data: AdditionalValue[];
  /**
   * Present for each account, private customers included, so a reader has to look at the customer
   * type before it uses the company's details.
   */
  corporate: Corporate;
  favourite_services: string[];
  favourite_providers: string[];
  /** Ids of the services that the customer has opened, newest first. */
  viewed_services: string[];
}

export interface Corporate {
  customer_type: 'normal' | 'corporate';
  corporate_status: 'none' | 'pending' | 'approved' | 'rejected';
  company_name: string | null;
  company_address: string | null;
  trade_license_no: string | null;
  bin_no: string | null;
  corporate_note: string | null;
}

/** A provider's business. */
export interface Business {
  id: string;
  /**
   * The account of the owner. It is a different id from that of the business, and payments of dues
   * accept either.
   */
  user_id: string;
  status: 'pending' | 'approved' | 'denied' | 'suspended';
  company_name: Text;
  company_phone: string;
  company_email: string;
  company_address: Text;
  contact_person_name: Text;
  contact_person_phone: string;
  contact_person_email: string;
  logo: string;
  cover: string;
  zone_id: string;
  place: Place;
  commission_status: Flag;
  commission_percentage: number;
  service_capacity_per_day: number;
  verified_badge: Flag;
  service_availability: Flag;
  time_schedule: { start_time: string; end_time: string };
  weekends: Weekday[];
  service_locations: ('customer' | 'provider')[];
  level: string | null;
  account_type: 'individual' | 'company';
  additional_data: AdditionalValue[];
  identification_images: string[];
  /** Whether the business lets its servicemen cancel and edit bookings. */
  serviceman_can_cancel: Flag;
  serviceman_can_edit: Flag;
  plan: 'commission_base' | 'subscription_base';
  /**
   * The values are the digits as strings, not flags. Beware that the string 0 counts as true in a
   * condition.
   */
  tutorial: Record<string, '0' | '1'>;
  /** Switches by notification topic and channel. */
  notification_settings: Record<string, Partial<Record<'notification' | 'sms' | 'email', Flag>>>;
  /**
   * Paying dues online lowers the payable amount in here.
   */
  account: BusinessAccount;
  /**
   * Adds the limit on servicemen to the same company fields that a customer's account has.
   */
  crm: Corporate & { serviceman_limit: number };
  created_at: string;
  updated_at: string;
}

export interface Serviceman {
  id: string;
  provider_id: string;
  user_id: string;
  created_at: string;
  updated_at: string;
  /**
   * Null while the row is in use. A deleted serviceman can stay in the table with a time here, so
   * lists have to check it.
   */
  deleted_at: string | null;
}
