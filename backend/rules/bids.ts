import { refuse } from '../answer.ts';
import type { State } from '../state.ts';
import type { Post } from '../tables/bookings.ts';
import { say } from '../words.ts';

/** Checks whether a business is active. Offers of suspended and deleted businesses don't count. */
export const isInBusiness = (state: State, provider_id: string) =>
  state.businesses.get(provider_id)?.status === 'approved';

/** Returns the offers for a post that the customer can accept or has accepted. */
export const openBids = (state: State, post_id: string) =>
  state.bids.all(
    (bid) =>
      bid.post_id === post_id &&
      (bid.status === 'accepted' || (bid.status === 'pending' && isInBusiness(state, bid.provider_id))),
  );

export const alreadyBooked = say('এই পোস্ট থেকে আগেই বুকিং হয়েছে', 'This post has already been booked');

/** Returns the provider's offer that the customer can accept or decline now, or refuses the request. */
export function pendingBid(state: State, post: Post, provider_id: string) {
  if (post.booking_id) refuse(400, alreadyBooked);
  const bid = openBids(state, post.id).find(
    (one) => one.provider_id === provider_id && one.status === 'pending',
  );
  return bid ?? refuse(404, say('প্রস্তাবটি আর নেই', 'This offer has been withdrawn'));
}
