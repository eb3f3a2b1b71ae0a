/*
 * Declares the rows of a business's own CRM, from customers and their notes to jobs and invoices.
 * The rows share the owner fields and refer to each other by id. Jobs and invoices also share one
 * shape for their lines, discount and tax, so both can be priced in the same way.
 */
import type { Text } from '../words.ts';

/** Fields of every row in a business's CRM. */
interface Owned {
  id: string;
  provider_id: string;
  created_at: string;
}

export interface CrmCustomer extends Owned {
  name: Text;
  phone: string;
  email: string | null;
  address: Text | null;
  area: Text | null;
  company_name: Text | null;
  customer_type: 'normal' | 'corporate';
  stage: 'lead' | 'customer' | 'inactive';
  source: 'manual' | 'marketplace' | 'chat' | 'referral' | 'phone' | 'walk_in' | 'facebook' | 'other';
  lead_status: 'new' | 'contacted' | 'quoted' | 'won' | 'lost' | null;
  tag_ids: string[];
  user_id: string | null;
}

export interface CrmTag extends Owned {
  name: Text;
  color: string;
  is_default: boolean;
}

export interface CrmNote extends Owned {
  customer_id: string;
  body: Text;
  type: 'note' | 'instruction' | 'call' | 'follow_up';
  is_pinned: boolean;
}

export interface FollowUp extends Owned {
  customer_id: string;
  due_at: string;
  channel: 'call' | 'visit' | 'message' | 'other';
  note: Text | null;
  done_at: string | null;
}

export interface CrmLine {
  /**
   * Both ids can be null, as in a line typed by hand, so the line keeps its own name and price.
   */
  crm_service_id: string | null;
  crm_package_id: string | null;
  name: Text;
  quantity: number;
  unit_price: number;
}

export interface Priced {
  items: CrmLine[];
  /**
   * Code that reads a discount has to accept both none and null, besides the two kinds that have a
   * value.
   */
  discount_type: 'none' | 'flat' | 'percent' | null;
  discount_value: number;
  tax_percent: number;
}

/**
 * The steps are a constant array so that the status type can be derived from it: a new step added
 * here becomes a valid status too. The canceled status is outside the array, so code that looks up
 * its position gets -1.
 */
export const jobSteps = ['pending', 'processing', 'on_the_way', 'ongoing', 'completed'] as const;
export type JobStatus = (typeof jobSteps)[number] | 'canceled';

export interface CrmJob extends Owned, Priced {
  job_no: string;
  title: Text;
  status: JobStatus;
  customer_id: string;
  scheduled_at: string;
  duration_minutes: number | null;
  address: Text | null;
  serviceman_id: string | null;
  source: 'manual' | 'offer';
  note: Text | null;
  customer_note: Text | null;
  status_logs: { status: JobStatus; changed_by_type: string; note: Text | null; created_at: string }[];
}

export interface CrmPayment {
  id: string;
  amount: number;
  method: 'cash' | 'bkash' | 'nagad' | 'rocket' | 'bank' | 'card' | 'other';
  reference: string | null;
  paid_at: string;
}

export interface CrmInvoice extends Owned, Priced {
  invoice_no: string;
  customer_id: string;
  /**
   * An invoice can exist without a job.
   */
  job_id: string | null;
  issue_date: string;
  due_date: string | null;
  /** Stored state. Whether an open invoice is paid is calculated from its payments. */
  state: 'draft' | 'open' | 'void';
  notes: Text | null;
  payments: CrmPayment[];
}

export interface CrmService extends Owned {
  name: Text;
  description: Text | null;
  unit: Text | null;
  price: number;
  tax_percent: number;
  is_active: boolean;
}

export interface CrmPackage extends Owned {
  name: Text;
  description: Text | null;
  price: number;
  is_active: boolean;
  items: { crm_service_id: string; quantity: number }[];
}
