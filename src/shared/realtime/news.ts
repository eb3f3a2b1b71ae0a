import { atStart } from '#/platform/process';

/** What the server reports while the app is open, and what is known about it. */
interface News {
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
  team: object;
  /** Anything in the provider's CRM: one record shows in many places. */
  crm: object;
}

type Hear<Kind extends keyof News> = (about: News[Kind]) => unknown;

let hearers: { [Kind in keyof News]: Set<Hear<Kind>> };
atStart(() => {
  hearers = {
    advertisement: new Set(),
    booking: new Set(),
    chat: new Set(),
    line: new Set(),
    notification: new Set(),
    post: new Set(),
    wallet: new Set(),
    offer: new Set(),
    review: new Set(),
    team: new Set(),
    crm: new Set(),
  };
});

/**
 * Realtime events and pushes tell here what changed, and whoever shows it loads it again. A feature says so itself, so
 * that nobody has to know which features are open.
 */
export const news = {
  /** Gives back a way to stop listening. */
  on<Kind extends keyof News>(kind: Kind, hear: Hear<Kind>) {
    hearers[kind].add(hear);
    return () => void hearers[kind].delete(hear);
  },

  tell<Kind extends keyof News>(kind: Kind, about: News[Kind]) {
    for (const hear of hearers[kind]) {
      try {
        hear(about);
      } catch (error) {
        console.error(error);
      }
    }
  },
};
