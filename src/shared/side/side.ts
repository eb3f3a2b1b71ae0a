import { pause } from '#/platform/pause';
import { atStart } from '#/platform/process';
import type { Answer } from '#/shared/api/answer';
import type { RequestClient } from '#/shared/api/request-client';
import type { ForgetPasswordBody } from '#/shared/auth/code-use';
import type { SentCode } from '#/shared/auth/one-time-codes';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import type { ExtraRequest } from '#/shared/booking/extra-model';
import type { BookingKind } from '#/shared/booking/shown-booking';
import type { Conversation } from '#/shared/chat/conversation';
import type { BaseConfiguration } from '#/shared/configuration/base-configuration';
import type { WorkRights } from '#/shared/job/work-rules';
import type { LanguageModel } from '#/shared/language/language-model';
import type { PriceLook } from '#/shared/money/price-texts';
import type { PaymentNote } from '#/shared/payment/payment-note';
import type { PaymentResult } from '#/shared/payment/payment-result';
import type { ProviderData } from '#/shared/provider/provider-model';
import type { Role } from '#/shared/session/opening';
import type { ConfigurationHolder } from '#/shared/start/configuration-holder';

/** What one side's failures lead to. */
interface Failures {
  /** Where a session that has ended leads. */
  signInPage: string;
  /** Ends the session on this device; false when there was nothing to end. */
  endSession(this: void, answer: Answer): boolean;
  /** What the user reads about a failure. */
  textOf(this: void, answer: Answer): string | undefined;
  /** Whether what was asked for is gone, so that the user has to start over. */
  startsOver?(this: void, answer: Answer): boolean;
  /** Deals with a failure that is no news for the user; false leaves it to the rest. */
  mends?(this: void, answer: Answer): boolean;
}

/** The addresses to which screens lead that several sides have. */
interface Links {
  /** Leads customers on to where they wanted to go. */
  signIn(wanted?: string): string;
  /** Takes the code that was sent for a forgotten password, and then a new password. */
  code?(sent: SentCode): string;
  newPassword?(proof: ForgetPasswordBody): string;
  /** The booking that a chat is about: only customers' chats lead there. */
  booking?(id: string, isOneDate: boolean): string;
  /** Where a booking, one date of a series, or a series is changed. */
  editBooking?(kind: BookingKind, id: string): string;
  /** What providers have offered in chats. */
  offers?(): string;
  /** The job that an accepted offer has become. */
  crmJob?(id: string): string;
  /** Only customers look at providers. */
  provider?(id: string): string;
  /** The services that the user has suggested. */
  suggestions?(): string;
}

/** The pages that the apps of all roles have. */
type SharedPages = Record<
  'chats' | 'chat' | 'notifications' | 'privacyPolicy' | 'termsAndConditions',
  (values: { channelId?: string; fromNotification?: string }) => string
>;

interface Payments {
  /** The id of who pays; nothing when it can't be had now. */
  payer(this: void): Promise<string | undefined>;
  /** Goes on when a payment page is through. Without a note nobody here knows what was paid. */
  afterPayment(this: void, result: PaymentResult, note: PaymentNote | undefined): Promise<unknown>;
}

/** What customers say to extra work that a message asks for. */
interface ExtraAnswers {
  approve(this: void, request: ExtraRequest, reload: () => Promise<unknown>): Promise<unknown>;
  reject(this: void, request: ExtraRequest, reload: () => Promise<unknown>): Promise<unknown>;
}

interface Notifications {
  /** Of the request for a page of them. */
  path: string;
  /** The user has opened the list, with so many in it. */
  markSeen(this: void, total: number): void;
}

/** The requests by which users tell of services that they miss. */
interface Suggestions {
  send: string;
  list: string;
}

/** All that tells one role's app from the others, for the screens and controllers that they share. */
export interface Side {
  readonly role: Role;
  /** What the paths of its requests begin with. */
  readonly api: string;
  /** What the server calls its users. */
  readonly userType: 'customer' | 'provider-admin' | 'provider-serviceman';
  readonly prices: PriceLook;
  /** The zone whose prices hold where the user is. */
  zone(this: void): string | undefined;
  readonly failures: Failures;
  readonly pages: SharedPages;
  readonly links: Links;
  readonly payments: Payments;
  readonly notifications: Notifications;
  readonly suggestions?: Suggestions;
  /** Starts over in another language. Unless `silent`, the user hears when the server didn't take it. */
  setLanguage(this: void, language: LanguageModel, options?: { silent?: boolean }): Promise<unknown>;
  readonly extraAnswers?: ExtraAnswers;
  /** Whether the user's plan includes chats. If not, the user is told. */
  mayChat?(this: void): boolean;
  /** Writes an offer with its price into a chat with a customer. */
  makeOffer?(this: void, conversation: Conversation): unknown;
  /** The user's own business. */
  business?(this: void): Pick<ProviderData, 'companyAddress' | 'coordinates'> | undefined;
  /** What those who do the job may do with a booking. */
  workRights?(this: void, booking: BookingDetailsContent | undefined): WorkRights;
  client(): RequestClient;
  settings(): ConfigurationHolder<object>;
}

let current: Side | undefined;
atStart(() => {
  current = undefined;
});

/** Called at each start of a role app. A late answer to the one before it still finds its side. */
export function enterSide(side: Side) {
  current = side;
}

/** The side of the role app that runs. */
export function side(): Side {
  if (!current) throw new Error('No role app runs');
  return current;
}

/** The business's settings that all sides have, as they are now; without any before the first ones have come. */
export const configuration = (): BaseConfiguration => current?.settings().content ?? {};

const configurationTimeout = 5000;

/** Says whether the configuration is here, as soon as it is, or is not to be waited for any longer. */
export async function configured() {
  await Promise.race([side().settings().untilConfigured(), pause(configurationTimeout)]);
  return Object.keys(configuration()).length > 0;
}
