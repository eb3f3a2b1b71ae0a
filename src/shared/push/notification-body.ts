import { type Of, record, text } from '#/shared/records/record';

export const NotificationBody = record({
  /** The kind of event, which decides what page a tap opens. */
  type: text,
  title: text,
  body: text,
  /** A full URL, or the name of a file on the server. */
  image: text,
  bookingId: text,
  /** "repeat" for a series of visits. */
  bookingType: text,
  /** "single" if `bookingId` is the id of one visit of a repeated booking. */
  repeatType: text,
  postId: text,
  /** The provider who has made or withdrawn an offer for the job post. */
  providerId: text,
  channelId: text,
  userName: text,
  userImage: text,
  userPhone: text,
  userType: text,
  /** The kind of CRM record that the message is about, such as "corporate", "offer" or "job_status". */
  crmType: text,
  advertisementId: text,
  jobId: text,
  followUpId: text,
  customerId: text,
  offerId: text,
});
export type NotificationBody = Of<typeof NotificationBody>;
