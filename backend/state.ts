import { randomUUID } from 'node:crypto';

import type { Weekday } from './clock.ts';
import type { Text } from './words.ts';

export type Flag = 0 | 1;
export type Place = { latitude: number; longitude: number };

/** Rows by their id. */
export class Table<Row extends { id: string | number }> extends Map<Row['id'], Row> {
  add(row: Row): Row {
    this.set(row.id, row);
    return row;
  }

  all(test: (row: Row) => boolean = () => true): Row[] {
    return [...this.values()].filter(test);
  }

  first(test: (row: Row) => boolean): Row | undefined {
    for (const row of this.values()) if (test(row)) return row;
    return undefined;
  }
}

export const newId = () => randomUUID();

export interface Zone {
  id: string;
  name: Text;
  formatted_coordinates: Place[];
  status: Flag;
  created_at: string;
  updated_at: string;
}

export interface AdditionalValue {
  id: string;
  type: string;
  title: Text;
  value: string[];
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
  /** The device that pushes go to; "@" is none. */
  fcm_token: string;
  language: 'bn' | 'en';
  /** Tokens issued up to this moment are no longer valid. */
  signed_out: number;
  social: string[];
  ref_code: string;
  referred_by: string | null;
  wallet_balance: number;
  loyalty_point: number;
  additional_data: AdditionalValue[];
  corporate: Corporate;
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
  user_id: string;
  status: 'pending' | 'approved' | 'suspended';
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
  created_at: string;
  updated_at: string;
}

export interface Serviceman {
  id: string;
  provider_id: string;
  user_id: string;
  created_at: string;
  updated_at: string;
  deleted_at: string | null;
}

/** Everything the marketplace knows, in memory. */
export class State {
  readonly zones = new Table<Zone>();
  readonly accounts = new Table<Account>();
  readonly businesses = new Table<Business>();
  readonly servicemen = new Table<Serviceman>();
  /** Tokens that were signed out one by one. */
  readonly endedTokens = new Set<string>();

  accountBy(identity: string): Account | undefined {
    const phone = phoneDigits(identity);
    return this.accounts.first((account) =>
      identity.includes('@')
        ? account.email.toLowerCase() === identity.trim().toLowerCase()
        : phone !== '' && phoneDigits(account.phone) === phone,
    );
  }

  businessOf(account: Account): Business | undefined {
    return this.businesses.first((business) => business.user_id === account.id);
  }

  servicemanOf(account: Account): Serviceman | undefined {
    return this.servicemen.first((serviceman) => serviceman.user_id === account.id && !serviceman.deleted_at);
  }
}

/** The digits of a number with country code, however it was typed. */
export function phoneDigits(phone: string) {
  const digits = phone.replace(/\D/g, '');
  return /^01\d{9}$/.test(digits) ? `88${digits}` : digits;
}
