import { atStart } from '#/platform/process';

/** Kinds of data whose changes open pages react to. Each type says what is known about a change. */
export interface News {
  advertisement: object;
  booking: { bookingId?: string | undefined };
  chat: { channelId?: string | undefined };
  /** The realtime connection. When it has opened, data that was loaded before may be outdated. */
  line: object;
  notification: object;
  /** The customer's job posts, and the providers' offers for them. */
  post: object;
  wallet: object;
  /** The provider's subscription to a sub-category. `isSubscribed` is missing if it is unknown. */
  offer: { subCategoryId: string; isSubscribed?: boolean };
  /** Reviews, which change when the provider answers them. */
  review: object;
  /** The provider's servicemen. If one of them was activated or deactivated, `switched` is his id. */
  team: { switched?: string };
  /** The provider's CRM. All its records share one kind, since a changed record can show on many pages. */
  crm: { id?: string | undefined };
  /** The data of the user, or of the provider's business. */
  profile: object;
  /** The places that a customer has saved. */
  address: { id?: string | undefined };
  /** The services and providers that the customer has marked with a heart. */
  favorite: object;
  /** The subscription plan of a customer or a provider. */
  plan: object;
  /**
   * The accounts to which a provider's money is paid out. If one of them was switched on or off, `switched`
   * is its id.
   */
  payout: { switched?: string };
}
export type Kind = keyof News;

type Hear<K extends Kind> = (about: News[K]) => unknown;

let hearers: Map<Kind, Set<Hear<never>>>;
atStart(() => {
  hearers = new Map();
});

/**
 * Tells open pages what has changed, so that they load it again. Realtime events, push messages and changes
 * made in the app are reported here, without knowing which pages are open.
 */
export const news = {
  /** Calls `hear` each time that data of this kind has changed. Returns a function that stops this. */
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
