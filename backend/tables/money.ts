import type { Text } from '../words.ts';
import type { Flag } from './people.ts';

/** A change of a customer's wallet or points, or of a business's balance. */
export interface Movement {
  id: string;
  kind: 'wallet' | 'point' | 'business';
  owner: string;
  trx_type: string;
  debit: number;
  credit: number;
  balance: number;
  from_user_id: string | null;
  to_user_id: string | null;
  from_user_account: string | null;
  to_user_account: string | null;
  created_at: string;
}

export interface Bonus {
  id: string;
  bonus_title: Text;
  short_description: Text;
  bonus_amount_type: 'percent' | 'amount';
  bonus_amount: string;
  minimum_add_amount: string;
  maximum_bonus_amount: string;
  start_date: string;
  end_date: string;
  is_active: Flag;
  created_at: string;
  updated_at: string;
}

export interface CustomerPlan {
  id: string;
  plan_name: Text;
  type: 'paid' | 'trial';
  duration_days: number;
  price: number;
  is_active: Flag;
}

/** A customer's plan, paid or as a trial. */
export interface CustomerSubscription {
  id: string;
  customer_user_id: string;
  subscription_plan_id: string;
  status: 'active' | 'expired' | 'canceled';
  paid_by: string;
  transaction_id: string | null;
  price: number;
  start_date: string;
  expire_date: string;
  expire_reminder_sent: Flag;
  created_at: string;
  updated_at: string;
}

export type Feature =
  | 'booking'
  | 'category'
  | 'bidding'
  | 'chat'
  | 'review'
  | 'service_request'
  | 'advertisement'
  | 'reports_&_analytics';

/** A plan for businesses. */
export interface Package {
  id: string;
  name: Text;
  description: Text;
  price: number;
  duration: number;
  is_active: Flag;
  feature_list: Feature[];
  feature_limit: { booking: string; category: string };
  created_at: string;
  updated_at: string;
}

export interface PackageSubscription {
  id: string;
  provider_id: string;
  subscription_package_id: string;
  payment_method: string | null;
  trial_duration: number;
  package_start_date: string;
  package_end_date: string;
  bookings_taken: number;
  is_canceled: Flag;
  is_paid: Flag;
  created_at: string;
  updated_at: string;
}

export interface PackageTransaction {
  id: string;
  provider_id: string;
  subscription_package_id: string;
  trx_type: 'subscription_purchase' | 'subscription_renew' | 'subscription_shift' | 'subscription_refund';
  debit: number;
  credit: number;
  payment_method: string;
  start_date: string;
  end_date: string;
  created_at: string;
}

export interface BusinessAccount {
  balance_pending: number;
  received_balance: number;
  account_payable: number;
  account_receivable: number;
  total_withdrawn: number;
}

export interface WithdrawMethod {
  id: string;
  method_name: Text;
  is_default: Flag;
  is_active: Flag;
  method_fields: {
    input_type: 'number' | 'date' | 'password' | 'email' | 'phone' | 'text';
    input_name: string;
    placeholder: Text;
    is_required: Flag;
  }[];
}

export interface SavedAccount {
  id: string;
  provider_id: string;
  withdrawal_method_id: string;
  method_field_data: Record<string, string | null>;
  is_default: boolean;
  is_active: boolean;
  created_at: string;
  updated_at: string;
}

export interface Withdrawal {
  id: string;
  provider_id: string;
  user_id: string;
  amount: number;
  request_status: 'pending' | 'approved' | 'denied' | 'settled';
  note: string | null;
  admin_note: Text | null;
  request_updated_by: string | null;
  fields: Record<string, string>;
  created_at: string;
  updated_at: string;
}

export interface BankDetails {
  id: string;
  provider_id: string;
  bank_name: string;
  branch_name: string;
  acc_no: string;
  acc_holder_name: string;
  routing_number: string;
  created_at: string;
  updated_at: string;
}

/** Shares of Morvane and the provider in the money of a completed booking. */
export interface Split {
  id: string;
  booking_id: string;
  provider_id: string;
  service_unit_cost: number;
  discount_by_admin: number;
  discount_by_provider: number;
  coupon_discount_by_admin: number;
  coupon_discount_by_provider: number;
  campaign_discount_by_admin: number;
  campaign_discount_by_provider: number;
  admin_commission: number;
  provider_earning: number;
  service_tax: number;
  created_at: string;
}

/** A payment for a plan, which the owner has begun but not finished. Its id is in the payment page's URL. */
export interface PaymentOrder {
  id: string;
  owner: string;
  kind: 'customer_plan' | 'subscription_purchase' | 'subscription_renew' | 'subscription_shift';
  item_id: string;
  payment_method: string;
  /**
   * Id of the owner's latest subscription when the payment began. If there is a newer one, the payment is
   * refused, or the owner would pay twice.
   */
  after: string | undefined;
}

/** A way to pay outside the app, with the details that the customer has to send as proof. */
export interface OfflineMethod {
  id: string;
  method_name: Text;
  payment_information: { title: Text; data: string }[];
  customer_information: { field_name: string; placeholder: Text; payment_note: Text; is_required: Flag }[];
}

/** Benefits that every customer with a plan has. */
export interface PlanBenefits {
  discount: {
    status: Flag;
    discount: number;
    up_to_amount: number;
    min_order_status: Flag;
    min_order_amount: number;
  };
  coupon: { status: Flag };
  service_fee: {
    status: Flag;
    type: Text;
    label: Text;
    discount_percent: number;
    min_booking_status: Flag;
    min_booking_amount: number;
  };
}
