import { LocationController } from '#/customer/feature/location/location-controller';
import { timeStillWanted } from '#/customer/feature/schedule/schedule-controller';
import { clock } from '#/platform/clock';
import { readJson } from '#/platform/json';
import { atStart } from '#/platform/process';
import { unfinished } from '#/platform/unfinished';
import { AddressModel } from '#/shared/address/address-model';
import { savedAddress } from '#/shared/address/saved-address';
import { anything, flag, integer, many, type Of, one, oneOf, record, text } from '#/shared/records/record';
import { audience } from '#/shared/store/audience';
import { find } from '#/ui/registry';

import { isSamePlace, OneTimeContact } from './visit';

/** The customer's choices at a checkout, without the password for a new account. */
const CheckoutDraft = record({
  /** The account that the draft belongs to, or "guest". */
  account: text,
  /** Id of the provider's offer that the checkout is for; undefined for a cart. */
  bidId: text,
  /** Ids of the cart lines. */
  lines: many(text),
  schedule: anything,
  serviceLocation: oneOf('customer', 'provider'),
  /**
   * `here` is the saved address when the draft was stored, `address` the one chosen for this booking instead.
   */
  here: one(AddressModel),
  address: one(AddressModel),
  /** The place for the provider's visit: the chosen address, or else the saved one. */
  place: one(AddressModel),
  somebodyElse: one(OneTimeContact),
  confirmed: one(AddressModel),
  confirmedCart: text,
  createAccount: flag,
  acceptTerms: flag,
  fromWallet: flag,
  paymentMethod: text,
  offlineMethodId: text,
  /** Whether the order was sent to the server or a payment page, and its result is still unknown. */
  isSent: flag,
  /** Timestamp of the sent order, in ms. */
  sentAt: integer,
  /** Whether the customer has left the checkout after reading that the result is unknown. */
  isLeft: flag,
  /** Timestamp of the last change, in ms. */
  keptAt: integer,
});
export type CheckoutDraft = Of<typeof CheckoutDraft>;

const day = 86_400_000;
/** Fields dropped after a day: the customer may no longer remember another place or contact person. */
const droppedAfterDay = {
  address: undefined,
  place: undefined,
  somebodyElse: undefined,
  confirmed: undefined,
  acceptTerms: undefined,
};

const draftUnder = (key: string) => ({
  read(): CheckoutDraft | undefined {
    const draft = CheckoutDraft.read(readJson(unfinished.read(key)));
    if (draft?.account !== audience().account) return undefined;
    return clock.instant.getTime() - (draft.keptAt ?? 0) > day ? { ...draft, ...droppedAfterDay } : draft;
  },

  /**
   * Stores the draft, unless it belongs to another account: after a sign-out, an open checkout still calls
   * this.
   */
  keep(draft: CheckoutDraft) {
    const { account } = audience();
    if (draft.account !== undefined && draft.account !== account) return;
    const kept = { ...draft, account, keptAt: clock.instant.getTime() };
    unfinished.keep(key, JSON.stringify(CheckoutDraft.toJson(kept)));
  },

  forget: () => unfinished.forget(key),
});

/**
 * Whether no checkout has begun since the app started. Afterwards `LocationController` knows the chosen
 * address.
 */
let isFirstSinceStart: boolean;
atStart(() => {
  isFirstSinceStart = true;
});

/**
 * Draft of the cart's checkout. It survives reloads and payment pages; `begin` keeps only some of its fields.
 */
export const checkoutDraft = {
  ...draftUnder('checkout_draft'),

  begin(cart: readonly { id?: string | undefined }[]) {
    const { isSent, sentAt, lines = [], schedule, somebodyElse, ...before } = checkoutDraft.read() ?? {};
    const isSameCart = cart.some(({ id = '' }) => lines.includes(id));
    // Keep an order whose result is unknown, so that the next checkout finds out before it sends another one.
    if (isSent && isSameCart) return;
    const here = savedAddress.read();
    const isStillHere = isFirstSinceStart && here && before.here && isSamePlace(here, before.here);
    const address = find(LocationController).forCart.address ?? (isStillHere ? before.address : undefined);
    const time = timeStillWanted(schedule, { wasEnded: isFirstSinceStart });
    isFirstSinceStart = false;
    checkoutDraft.keep({
      isSent,
      sentAt,
      ...(isSameCart && { lines, schedule: time, here, address, somebodyElse }),
    });
  },

  markLeft(isLeft: boolean) {
    const draft = checkoutDraft.read();
    if (draft?.isSent) checkoutDraft.keep({ ...draft, isLeft });
  },

  /** Marks the order as not sent, after the payment page has reported a failure. */
  markUnsent() {
    const draft = checkoutDraft.read();
    if (draft) checkoutDraft.keep({ ...draft, isSent: false });
  },
};

/** Draft of the checkout of a provider's offer. */
export const offerDraft = {
  ...draftUnder('offer_draft'),

  /** Stores an address chosen on a page above the checkout, which may not be rendered yet after a reload. */
  takeAddress(bidId: string, address: AddressModel) {
    const draft = offerDraft.read();
    if (draft?.bidId === bidId) offerDraft.keep({ ...draft, address });
  },
};
