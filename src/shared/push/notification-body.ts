import { type Of, record, text } from '#/shared/records/record';

/** What a push message holds. */
export const NotificationBody = record({
  /** Decides what a tap opens. */
  type: text,
  title: text,
  body: text,
  /** A whole address, or the name of a file of the service. */
  image: text,
  bookingId: text,
  /** "repeat" for a series. */
  bookingType: text,
  /** "single" when the booking's id is that of one occurrence. */
  repeatType: text,
  postId: text,
  /** Who has made, or withdrawn, an offer for the post. */
  providerId: text,
  channelId: text,
  userName: text,
  userImage: text,
  userPhone: text,
  userType: text,
  /** What of the CRM it is about, such as "corporate", "offer" or "job_status". */
  crmType: text,
  advertisementId: text,
  jobId: text,
  followUpId: text,
  customerId: text,
  offerId: text,
});
export type NotificationBody = Of<typeof NotificationBody>;
