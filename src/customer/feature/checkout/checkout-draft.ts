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

/** What the customer has chosen so far, but for the password of a new account. */
const CheckoutDraft = record({
  /** Whose it is. */
  account: text,
  /** The offer that is taken; a cart has none. */
  bidId: text,
  /** The cart's lines, by their ids. */
  lines: many(text),
  schedule: anything,
  serviceLocation: oneOf('customer', 'provider'),
  /** Where the customer was, and what was chosen in place of that for this booking. */
  here: one(AddressModel),
  address: one(AddressModel),
  /** Where the provider would come. */
  place: one(AddressModel),
  somebodyElse: one(OneTimeContact),
  confirmed: one(AddressModel),
  confirmedCart: text,
  createAccount: flag,
  acceptTerms: flag,
  fromWallet: flag,
  paymentMethod: text,
  offlineMethodId: text,
  /** It went to the server, or to a payment page, and nobody knows yet what became of it. */
  isSent: flag,
  /** When that was, in milliseconds. */
  sentAt: integer,
  /** The customer left the checkout meanwhile, and had been told how that stands. */
  isLeft: flag,
  /** In milliseconds. */
  keptAt: integer,
});
export type CheckoutDraft = Of<typeof CheckoutDraft>;

const day = 86_400_000;
/** The next day nobody remembers that it would have gone somewhere else, or to somebody else. */
const forgotten = {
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
    return clock.instant.getTime() - (draft.keptAt ?? 0) > day ? { ...draft, ...forgotten } : draft;
  },

  /** An open checkout outlives a sign-out for a moment: whoever comes next is told nothing of it. */
  keep(draft: CheckoutDraft) {
    const { account } = audience();
    if (draft.account !== undefined && draft.account !== account) return;
    const kept = { ...draft, account, keptAt: clock.instant.getTime() };
    unfinished.keep(key, JSON.stringify(CheckoutDraft.toJson(kept)));
  },

  forget: () => unfinished.forget(key),
});

/** Once the checkout was open since the app started, `LocationController` knows best which address was chosen for it. */
let isFirst: boolean;
atStart(() => {
  isFirst = true;
});

/** Outlives a reload and the way to a payment page and back. Each way from the cart begins a new one, at the same time. */
export const checkoutDraft = {
  ...draftUnder('checkout_draft'),

  begin(cart: readonly { id?: string | undefined }[]) {
    const { isSent, sentAt, lines = [], schedule, somebodyElse, ...before } = checkoutDraft.read() ?? {};
    const isSameCart = cart.some(({ id = '' }) => lines.includes(id));
    // Of an order of which nobody knows what became, the next checkout has to know.
    if (isSent && isSameCart) return;
    const here = savedAddress.read();
    const isStillHere = isFirst && here && before.here && isSamePlace(here, before.here);
    const address = find(LocationController).forCart.address ?? (isStillHere ? before.address : undefined);
    const time = timeStillWanted(schedule, { wasEnded: isFirst });
    isFirst = false;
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

  /** The payment page has said that nothing came of it. */
  takeBack() {
    const draft = checkoutDraft.read();
    if (draft) checkoutDraft.keep({ ...draft, isSent: false });
  },
};

/** The same for the checkout of an offer. */
export const offerDraft = {
  ...draftUnder('offer_draft'),

  /** Chosen on a page above that checkout, which is drawn only later if the app has started anew there. */
  takeAddress(bidId: string, address: AddressModel) {
    const draft = offerDraft.read();
    if (draft?.bidId === bidId) offerDraft.keep({ ...draft, address });
  },
};
