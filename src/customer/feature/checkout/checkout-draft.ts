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
  /** Id of the provider's offer that is being booked; undefined if the draft is for a cart. */
  bidId: text,
  /** Ids of the cart items. */
  lines: many(text),
  schedule: anything,
  serviceLocation: oneOf('customer', 'provider'),
  /**
   * `here` is the customer's saved address when the draft was stored, `address` the one chosen for this
   * booking.
   */
  here: one(AddressModel),
  address: one(AddressModel),
  /** The address to which the provider comes: the chosen one, or else the saved one. */
  place: one(AddressModel),
  somebodyElse: one(OneTimeContact),
  confirmed: one(AddressModel),
  confirmedCart: text,
  createAccount: flag,
  acceptTerms: flag,
  fromWallet: flag,
  paymentMethod: text,
  offlineMethodId: text,
  /** Whether the order was sent to the server or a payment page, but its result is still unknown. */
  isSent: flag,
  /** When the order was sent, in ms since 1970. */
  sentAt: integer,
  /** Whether the customer has left the checkout before the order's result was known. */
  isLeft: flag,
  /** When the draft was last changed, in ms since 1970. */
  keptAt: integer,
});
export type CheckoutDraft = Of<typeof CheckoutDraft>;

const day = 86_400_000;
/** Fields that are dropped after a day, because the customer may no longer remember these choices. */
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
   * Stores the draft. A draft of another account is ignored: after a sign-out, a checkout that is still open
   * may call this once more.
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
 * True until the first checkout after an app start. Only this checkout takes the chosen address from the
 * stored draft. Later checkouts take it from `LocationController`.
 */
let isFirstSinceStart: boolean;
atStart(() => {
  isFirstSinceStart = true;
});

/** Stored draft of the cart's checkout. It survives reloads and payment pages. */
export const checkoutDraft = {
  ...draftUnder('checkout_draft'),

  begin(cart: readonly { id?: string | undefined }[]) {
    const { isSent, sentAt, lines = [], schedule, somebodyElse, ...before } = checkoutDraft.read() ?? {};
    const isSameCart = cart.some(({ id = '' }) => lines.includes(id));
    // This cart may have been ordered already. Its draft is needed to find out.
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

/** Stored choices of a customer who is booking a provider's offer. */
export const offerDraft = {
  ...draftUnder('offer_draft'),

  /**
   * Stores an address that was chosen in a form opened from the checkout. After a reload, only the form on
   * top is drawn and not the checkout below it, so the checkout can't store the address itself.
   */
  takeAddress(bidId: string, address: AddressModel) {
    const draft = offerDraft.read();
    if (draft?.bidId === bidId) offerDraft.keep({ ...draft, address });
  },
};
