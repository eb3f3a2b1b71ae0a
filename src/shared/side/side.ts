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

/** The handling of failed requests in one role's app. */
interface Failures {
  /** URL of the page that opens when a session has ended. */
  signInPage: string;
  /** Ends the session on this device. Returns false if there was no session. */
  endSession(this: void, answer: Answer): boolean;
  /** Returns the text that explains the failure to the user. */
  textOf(this: void, answer: Answer): string | undefined;
  /** Whether to close all pages and open `signInPage` after this failure. */
  startsOver?(this: void, answer: Answer): boolean;
  /** Handles special failures, such as a closed service zone. Returns true if it has done so. */
  handles?(this: void, answer: Answer): boolean;
}

/** URLs of pages that shared screens link to. Some roles don't have all of them. */
interface Links {
  /** Returns the sign-in page. A customer goes on to `wanted` after signing in. */
  signIn(wanted?: string): string;
  /** The pages for a forgotten password: the first takes the code that was sent, the second the new password. */
  code?(sent: SentCode): string;
  newPassword?(proof: ForgetPasswordBody): string;
  /** Returns the URL of the booking that a chat is about. Only the customer's chats link to it. */
  booking?(id: string, isOneDate: boolean): string;
  /** Returns the URL of the form to change a booking, one visit of a repeated booking, or all its visits. */
  editBooking?(kind: BookingKind, id: string): string;
  /** Returns the URL of the list of offers that the customer got in chats. */
  offers?(): string;
  /** Returns the URL of the job that was made from an accepted offer. */
  crmJob?(id: string): string;
  /** A provider's page, which only the customer's app has. */
  provider?(id: string): string;
  suggestions?(): string;
}

type SharedPages = Record<
  'chats' | 'chat' | 'notifications' | 'privacyPolicy' | 'termsAndConditions',
  (values: { channelId?: string; fromNotification?: string }) => string
>;

interface Payments {
  /** Returns the id of the account or guest that pays, or undefined if it can't be loaded. */
  payer(this: void): Promise<string | undefined>;
  /**
   * Continues after a payment page has closed. `note` is undefined if the app no longer knows what was paid
   * for.
   */
  afterPayment(this: void, result: PaymentResult, note: PaymentNote | undefined): Promise<unknown>;
}

/** Functions with which the customer approves or rejects a provider's extra work. */
interface ExtraAnswers {
  approve(this: void, request: ExtraRequest, reload: () => Promise<unknown>): Promise<unknown>;
  reject(this: void, request: ExtraRequest, reload: () => Promise<unknown>): Promise<unknown>;
}

interface Notifications {
  /** Path of the request for one page of the notifications. */
  path: string;
  /** Called when the user has seen all `total` notifications. */
  markSeen(this: void, total: number): void;
}

/** Paths of the requests to suggest a missing service, and to list such suggestions. */
interface Suggestions {
  send: string;
  list: string;
}

/** Everything in which the role apps differ, for the screens and controllers that they share. */
export interface Side {
  readonly role: Role;
  /** The beginning of the role's request paths, such as "/api/v1/customer". */
  readonly api: string;
  /** The server's name for this role's users. */
  readonly userType: 'customer' | 'provider-admin' | 'provider-serviceman';
  readonly prices: PriceLook;
  /** Returns the id of the user's service zone, whose prices apply. */
  zone(this: void): string | undefined;
  readonly failures: Failures;
  readonly pages: SharedPages;
  readonly links: Links;
  readonly payments: Payments;
  readonly notifications: Notifications;
  readonly suggestions?: Suggestions;
  /**
   * Restarts the app in another language. If the server refuses the language, tells the user, unless
   * `silent`.
   */
  setLanguage(this: void, language: LanguageModel, options?: { silent?: boolean }): Promise<unknown>;
  readonly extraAnswers?: ExtraAnswers;
  /** Returns whether the user's plan includes chats. If not, tells the user. */
  checkChatPlan?(this: void): boolean;
  /** Opens the form for an offer with a price, which goes into a chat with a customer. */
  makeOffer?(this: void, conversation: Conversation): unknown;
  business?(this: void): Pick<ProviderData, 'companyAddress' | 'coordinates'> | undefined;
  /** Returns what a provider or serviceman may do with a booking. */
  workRights?(this: void, booking: BookingDetailsContent | undefined): WorkRights;
  client(): RequestClient;
  settings(): ConfigurationHolder<object>;
}

let current: Side | undefined;
atStart(() => {
  current = undefined;
});

/** Called when a role's app starts, such as the provider's. */
export function enterSide(side: Side) {
  current = side;
}

/** Returns the settings and functions of the running app: customer, provider or serviceman. */
export function side(): Side {
  if (!current) throw new Error('No role app runs');
  return current;
}

/** Returns the server's settings that all role apps have. The object is empty until they are loaded. */
export const configuration = (): BaseConfiguration => current?.settings().content ?? {};

const configurationTimeout = 5000;

/** Waits some seconds for the server's settings, and returns whether they are loaded. */
export async function waitForConfiguration() {
  await Promise.race([side().settings().untilConfigured(), pause(configurationTimeout)]);
  return Object.keys(configuration()).length > 0;
}
