import { atStart } from '#/platform/process';

/** Kinds of data whose changes open pages react to. Each type says what is known about a change. */
export interface News {
  advertisement: object;
  booking: { bookingId?: string | undefined };
  chat: { channelId?: string | undefined };
  /** Reports that the realtime connection has opened. Data that was loaded before may be outdated. */
  line: object;
  notification: object;
  /** Reports changes of job posts, and of offers for them. */
  post: object;
  wallet: object;
  /** Reports that a provider has started or stopped offering a sub-category's services. */
  offer: { subCategoryId: string; isSubscribed?: boolean };
  review: object;
  /** `switched` is the id of a serviceman who was activated or deactivated. */
  team: { switched?: string };
  crm: { id?: string | undefined };
  /** The data of the user, or of the provider's business. */
  profile: object;
  address: { id?: string | undefined };
  /** The services and providers that the customer has marked with a heart. */
  favorite: object;
  /** The subscription plan of a customer or a provider. */
  plan: object;
  /** `switched` is the id of a payout account that was activated or deactivated. */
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
