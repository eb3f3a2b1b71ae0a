import { atStart } from '#/platform/process';

/** What may change while the app is open, and what is known about it. */
export interface News {
  /** The provider's own. */
  advertisement: object;
  booking: { bookingId?: string | undefined };
  chat: { channelId?: string | undefined };
  /** The server begins to report. What was loaded before may have changed since. */
  line: object;
  notification: object;
  /** The customer's posts, or what providers offer for them. */
  post: object;
  wallet: object;
  /** The provider has begun or ceased to offer a sub-category; unsaid when the answer got lost. */
  offer: { subCategoryId: string; isSubscribed?: boolean };
  /** The provider has answered a review. */
  review: object;
  /** Who works for the provider, or what is known of them. */
  team: { switched?: string };
  /** Anything in the provider's CRM: one record shows in many places. */
  crm: { id?: string | undefined };
  /** The user's own data, or the business's. */
  profile: object;
  /** The places that a customer has saved. */
  address: { id?: string | undefined };
  /** What the customer has marked with a heart. */
  favorite: object;
  /** The plan of a customer or a business. */
  plan: object;
  /** Where a provider's money goes. */
  payout: { switched?: string };
}
export type Kind = keyof News;

type Hear<K extends Kind> = (about: News[K]) => unknown;

let hearers: Map<Kind, Set<Hear<never>>>;
atStart(() => {
  hearers = new Map();
});

/**
 * Realtime events, pushes and changes made here tell what is different now, and whoever shows it loads it again. A
 * feature says so itself, so that nobody has to know which features are open.
 */
export const news = {
  /** Gives back a way to stop listening. */
  on<K extends Kind>(kind: K, hear: Hear<K>) {
    const all = hearers.get(kind) ?? new Set();
    hearers.set(kind, all.add(hear));
    return () => void all.delete(hear);
  },

  tell<K extends Kind>(kind: K, about: News[K]) {
    for (const hear of hearers.get(kind) ?? []) {
      try {
        (hear as Hear<K>)(about);
      } catch (error) {
        console.error(error);
      }
    }
  },
};
