/*
 * Declares the rows behind a chat between two accounts, with types and no logic. A message points
 * to its channel and can also point to an offer, while an offer names a channel along with the
 * provider and the customer that it concerns. Notifications have no link to a channel.
 */
import type { Text } from '../words.ts';
import type { Flag } from './people.ts';

export type Role = 'customer' | 'provider-admin' | 'provider-serviceman' | 'super-admin';

export interface ChannelMember {
  id: string;
  user_id: string;
  /** Role in which the account takes part in the chat. */
  role: Role;
  is_read: Flag;
  updated_at: string;
}

export interface Channel {
  id: string;
  reference_id: string | null;
  reference_type: string | null;
  /**
   * The tuple type fixes a channel at two members, each with a role and a read flag of its own.
   */
  members: [ChannelMember, ChannelMember];
  created_at: string;
  updated_at: string;
}

export interface StoredFile {
  id: string;
  path: string;
  name: string;
  size: number;
}

export interface Message {
  id: string;
  channel_id: string;
  user_id: string;
  message: Text | null;
  files: StoredFile[];
  offer_id: string | null;
  extra_ids: string[];
  created_at: string;
}

export interface Offer {
  id: string;
  channel_id: string;
  provider_id: string;
  customer_id: string;
  title: Text;
  description: Text | null;
  /**
   * Items carry their own name and price, not the id of a service.
   */
  items: { name: Text; quantity: number; unit_price: number }[];
  total: number;
  scheduled_at: string | null;
  valid_until: string | null;
  status: 'pending' | 'accepted' | 'declined' | 'withdrawn' | 'expired';
  crm_job_id: string | null;
  created_at: string;
}

export interface Notification {
  id: string;
  /** Receivers: the id of an account, or a push topic. */
  to: string;
  role: Role;
  title: Text;
  description: Text;
  picture: string | null;
  created_at: string;
}
