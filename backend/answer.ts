/*
 * Gives every reply of the backend one shape, whether it succeeds or is refused. `ok` builds a
 * success to be returned, while the `refuse` functions build a failure and throw it inside a
 * `Refusal`, which ends the request from any depth of calls. Both take their wording from one
 * table of messages by code, unless the caller brings its own.
 */
import { say, type Text } from './words.ts';

/**
 * `error_code` and `code` always get the same value from `refusal`. The open index signature makes
 * room for the extra keys of `more`.
 */
export interface Problem {
  error_code: string;
  code: string;
  message: Text;
  [more: string]: unknown;
}

/**
 * A success has an empty `errors` list; a refusal has null as `content` and exactly one error.
 */
export interface Answer {
  status: number;
  code: string;
  message: Text;
  content: unknown;
  errors: Problem[];
}

/**
 * Codes end in a three-digit status, and the `default_` entries serve as fallback for codes that
 * have no entry, so a new code needs one only for special wording.
 */
const messages: Record<string, Text> = {
  default_200: say('তথ্য পাওয়া গেছে', 'Successfully loaded'),
  default_204: say('তথ্যটি আর নেই', 'This information no longer exists'),
  default_store_200: say('যোগ হয়েছে', 'Successfully added'),
  default_update_200: say('সেভ হয়েছে', 'Successfully updated'),
  default_status_update_200: say('অবস্থা বদলানো হয়েছে', 'The status has been changed'),
  default_delete_200: say('মুছে ফেলা হয়েছে', 'Successfully deleted'),
  default_password_reset_200: say('পাসওয়ার্ড বদলানো হয়েছে', 'Your password has been changed'),
  default_400: say('দেওয়া তথ্য সঠিক নয়', 'The information given is not valid'),
  default_401: say('আবার সাইন ইন করুন', 'Please sign in again'),
  default_403: say('এই কাজের অনুমতি নেই', 'You are not allowed to do this'),
  default_404: say('তথ্যটি পাওয়া যায়নি', 'Nothing was found'),
  default_422: say('অ্যাকাউন্টটি বন্ধ আছে', 'This account is switched off'),
  default_429: say('অনেকবার চেষ্টা হয়েছে, একটু পরে আবার করুন', 'Too many attempts, please try again later'),
  default_500: say('সার্ভারে সমস্যা হয়েছে', 'Something went wrong on the server'),
  default_503: say('অ্যাপ ঠিকঠাক করা হচ্ছে, একটু পরে আসুন', 'We are under maintenance, please come back later'),
  zone_404: say('এই এলাকায় সার্ভিস আর নেই', 'This area is no longer served'),
  auth_login_200: say('সাইন ইন হয়েছে', 'You are signed in'),
  registration_200: say('অ্যাকাউন্ট তৈরি হয়েছে', 'Your account has been created'),
  booking_place_success_200: say('বুকিং হয়ে গেছে', 'Your booking has been placed'),
  status_update_success_200: say('বুকিংয়ের অবস্থা বদলানো হয়েছে', 'The booking status has been changed'),
  booking_already_accepted_200: say('বুকিংটি আগেই কনফার্ম হয়েছে', 'The booking has already been accepted'),
  booking_already_ongoing_200: say('বুকিংয়ের কাজ চলছে', 'The booking is already ongoing'),
  booking_already_completed_200: say('বুকিংটি আগেই শেষ হয়েছে', 'The booking has already been completed'),
  serviceman_assign_success_200: say('সার্ভিসম্যান ঠিক হয়েছে', 'The serviceman has been assigned'),
  coupon_applied_200: say('কুপন যোগ হয়েছে', 'The coupon has been applied'),
  service_favorite_store_200: say('পছন্দের সার্ভিসে যোগ হয়েছে', 'Added to your favourite services'),
  service_remove_favorite_200: say('পছন্দের সার্ভিস থেকে সরানো হয়েছে', 'Removed from your favourite services'),
  provider_favorite_store_200: say('পছন্দের প্রোভাইডারে যোগ হয়েছে', 'Added to your favourite providers'),
  provider_remove_favorite_200: say(
    'পছন্দের প্রোভাইডার থেকে সরানো হয়েছে',
    'Removed from your favourite providers',
  ),
};

/**
 * Tries the code itself, then the default for its last three characters, then gives back the code
 * as text. So `zone_404` finds its own message, an unlisted `offer_404` would get that of
 * `default_404`, and an unlisted `offer_418` would stay `offer_418`.
 */
const messageOf = (code: string) => messages[code] ?? messages[`default_${code.slice(-3)}`] ?? code;

/**
 * The status stays 200 whatever `code` says; the code only names the result and picks the message.
 */
export const ok = (content: unknown, code = 'default_200', message = messageOf(code)): Answer => ({
  status: 200,
  code,
  message,
  content,
  errors: [],
});

/**
 * Carries the complete answer through the throw, so whoever catches it can send `answer` as it is.
 * The error's own message is just the code.
 */
export class Refusal extends Error {
  constructor(readonly answer: Answer) {
    super(answer.code);
  }
}

/**
 * Each default builds on the parameters before it, so their order matters: `refusal(404)` alone
 * gives code and field `default_404` and the message 'Nothing was found'.
 */
export function refusal(
  status: number,
  code = `default_${status}`,
  message: Text = messageOf(code),
  field = code,
  more: Record<string, unknown> = {},
): Answer {
  // `more` is spread last, so a key such as `message` in it would replace the one set here.
  return {
    status,
    code,
    message,
    content: null,
    errors: [{ error_code: field, code: field, message, ...more }],
  };
}

/** Ends the request with a refusal. Its first error names `field` and also contains `more`. */
export function refuse(
  status: number,
  message?: Text,
  field?: string,
  more?: Record<string, unknown>,
): never {
  // Passing undefined as the code brings in the default, so the answer's code stays general and
  // only the error names the field. `refuse(400, text, 'phone')` gives code `default_400` with
  // `phone` in its first error.
  throw new Refusal(refusal(status, undefined, message, field, more));
}

/**
 * For refusals that the app must tell apart by code. No field is passed, so the code also stands
 * in the error: `refuseAs(404, 'zone_404')` puts `zone_404` in both places.
 */
export function refuseAs(status: number, code: string, message?: Text): never {
  throw new Refusal(refusal(status, code, message));
}

/** Refuses to change a booking whose status has changed since the user loaded it. */
export const refuseLate = () =>
  refuse(400, say('এর মধ্যে বুকিংয়ের অবস্থা বদলে গেছে', 'The booking has moved on meanwhile'), 'booking_status');

/** Refuses the request because of one field. */
export function refuseField(field: string, message: Text): never {
  // Takes the message before passing on the field, the reverse of its own parameters, and fixes
  // the status at 400.
  return refuse(400, message, field);
}
