import type { Text } from '../words.ts';
import type { Flag } from './people.ts';

/** A category, or a sub-category, which has a parent. */
export interface Category {
  id: string;
  slug: string;
  name: Text;
  description: Text;
  picture: string;
  parent_id: string | null;
  position: number;
  is_active: Flag;
  is_featured: Flag;
  /** Zones in which the category is offered. A sub-category has those of its parent. */
  zone_ids: string[];
  created_at: string;
  updated_at: string;
}

export interface Variant {
  key: string;
  name: Text;
  /** Price in taka by zone. */
  prices: Record<string, number>;
}

export interface Service {
  id: string;
  slug: string;
  name: Text;
  short_description: Text;
  description: Text;
  picture: string;
  cover: string;
  category_id: string;
  sub_category_id: string;
  /** Other words by which the search finds the service. */
  also: Text;
  tax: number;
  min_bidding_price: number;
  variants: Variant[];
  faqs: { id: string; question: Text; answer: Text }[];
  is_active: Flag;
  /** Number of bookings before those in the sample data. */
  earlier_orders: number;
  created_at: string;
  updated_at: string;
}

/** A discount, campaign or coupon, with the services and categories that get it. */
export interface Discount {
  id: string;
  discount_title: Text;
  discount_type: 'service' | 'category' | 'mixed' | 'zone';
  discount_amount: number;
  discount_amount_type: 'percent' | 'amount';
  min_purchase: number;
  max_discount_amount: number;
  limit_per_user: number;
  promotion_type: 'discount' | 'campaign' | 'coupon';
  is_active: Flag;
  start_date: string;
  end_date: string;
  service_ids: string[];
  category_ids: string[];
  created_at: string;
  updated_at: string;
}

export interface Coupon {
  id: string;
  coupon_type: 'default' | 'first_booking' | 'customer_wise' | 'pro_member';
  coupon_code: string;
  discount_id: string;
  created_at: string;
  updated_at: string;
}

export interface Campaign {
  id: string;
  campaign_name: Text;
  cover: string;
  thumbnail: string;
  discount_id: string;
  created_at: string;
  updated_at: string;
}

export interface Banner {
  id: string;
  banner_title: Text;
  resource_type: 'category' | 'link' | 'service';
  resource_id: string | null;
  redirect_link: string | null;
  picture: string;
  created_at: string;
  updated_at: string;
}

export interface Review {
  id: string;
  readable_id: number;
  booking_id: string;
  service_id: string;
  provider_id: string;
  customer_id: string;
  review_rating: number;
  review_comment: Text | null;
  /** 0 if the administration has hidden the review. */
  is_active?: 0;
  booking_date: string;
  created_at: string;
  updated_at: string;
  reply: {
    id: string;
    readable_id: number;
    user_id: string;
    reply: Text;
    created_at: string;
    updated_at: string;
  } | null;
}

/** A sub-category that a business offers. */
export interface Subscribed {
  id: string;
  provider_id: string;
  category_id: string;
  sub_category_id: string;
  is_subscribed: Flag;
  created_at: string;
  updated_at: string;
}

export interface ServiceRequest {
  id: string;
  user_id: string;
  category_id: string | null;
  service_name: string;
  service_description: string;
  status: 'pending' | 'approved' | 'denied';
  admin_feedback: Text | null;
  created_at: string;
  updated_at: string;
}

export interface Advertisement {
  id: string;
  readable_id: string;
  provider_id: string;
  priority: number;
  is_paid: Flag;
  type: 'video_promotion' | 'profile_promotion';
  start_date: string;
  end_date: string;
  status: 'pending' | 'approved' | 'running' | 'paused' | 'resumed' | 'expired' | 'denied' | 'canceled';
  video: string | null;
  cover: string | null;
  profile: string | null;
  additional_note: Text | null;
  provider_review: '1' | '0';
  provider_rating: '1' | '0';
  /** Titles by language. "default" is for all other languages. */
  titles: Record<string, string>;
  descriptions: Record<string, string>;
  created_at: string;
  updated_at: string;
}
