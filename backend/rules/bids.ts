import type { State } from '../state.ts';

/** Whoever was suspended, or has closed his account, can't keep what he has offered. */
export const isInBusiness = (state: State, provider_id: string) =>
  state.businesses.get(provider_id)?.status === 'approved';

/** What a customer may choose from, and what she has chosen. */
export const openBids = (state: State, post_id: string) =>
  state.bids.all(
    (bid) =>
      bid.post_id === post_id &&
      (bid.status === 'accepted' || (bid.status === 'pending' && isInBusiness(state, bid.provider_id))),
  );

/** The bid that can be taken now. */
export const pendingBid = (state: State, post_id: string, provider_id: string) =>
  openBids(state, post_id).find((bid) => bid.provider_id === provider_id && bid.status === 'pending');
