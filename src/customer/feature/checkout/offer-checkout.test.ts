/*
 * Runs `OfferCheckout` against the app's test backend, without rendering its screen. `start` signs
 * in the sample customer, finds a suitable pending offer and loads a checkout for it; the tests
 * then change the backend's state, hold or lose responses, and call `proceed`. Results are read
 * from the backend's bookings and from the addresses and layers of the navigator. Reopening or
 * reloading is imitated by creating a second checkout with the same ids, and the tests store
 * drafts by hand because the screen's reaction is not running.
 */
import { expect, test, vi } from 'vitest';

import { saveAddress } from '#/customer/feature/address/save-address';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { LocationController } from '#/customer/feature/location/location-controller';
import { pages } from '#/customer/pages';
import { pause } from '#/platform/pause';
import type { AddressModel } from '#/shared/address/address-model';
import { customerApp, loseAnswer, told } from '#/test-app';
import { type Layer, navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { instant } from '../../../../backend/clock';
import { offerDraft } from './checkout-draft';
import { OfferCheckout, type OfferIds } from './offer-checkout';

/**
 * The cast relies on `start` having opened a page before this is called.
 */
const openOffer = (ids: OfferIds) => new OfferCheckout(ids, navigator.topPage as Layer);

/** Opens the checkout of a pending offer as the sample customer. */
async function start({ inBook = true } = {}) {
  // Opens two pages, so a test that replaces the checkout expects `/my-post` to remain beneath the
  // new page.
  const app = await customerApp({ as: 'customer', page: ['/my-post', '/custom-checkout'] });
  const { state } = app.backend;
  const customer = state.accountBy('01711000001')?.id;
  // Picks a pending offer for a post of this customer that has no booking yet. `inBook` decides
  // whether the post's address must be among the stored addresses or must be absent from them.
  const bid = state.bids.first(({ status, post_id }) => {
    const { customer_user_id, booking_id, address } = state.posts.get(post_id) ?? {};
    const isKnown = state.addresses.get(address?.id ?? 0) !== undefined;
    return status === 'pending' && customer_user_id === customer && !booking_id && isKnown === inBook;
  });
  // Stops here if the sample data has no such offer, instead of failing later in a less obvious
  // place.
  if (!bid) throw new Error('Nobody offers anything');
  const ids = { postId: bid.post_id, providerId: bid.provider_id, bidId: bid.id };
  const checkout = openOffer(ids);
  await checkout.load();
  // Set after loading, because loading can overwrite the flag with the one from a stored draft.
  checkout.acceptTerms = true;
  // A function, so that each call sees the backend's current state and not the state before
  // `proceed`.
  const booking = () => state.bookings.get(state.posts.get(bid.post_id)?.booking_id ?? '');
  /** Books another provider's offer for the same post, as if on another phone. */
  const takeOther = () => {
    // Borrows an existing booking of the same customer with a different provider, so no new one
    // has to be made.
    const other = state.bookings.first(
      ({ customer_id, provider_id }) =>
        customer_id === customer && provider_id !== null && provider_id !== bid.provider_id,
    );
    // Changes the post alone. The offer under test remains pending, so the post's `booking_id` is
    // what tells that another one was taken.
    Object.assign(state.posts.get(bid.post_id) ?? {}, { booking_id: other?.id });
    return other?.id;
  };
  return { ...app, bid, ids, checkout, booking, takeOther };
}

test.each(['cash_after_service', 'wallet_payment'])(
  'an offer is taken by %s, at the shown price',
  async (method) => {
    const { backend, checkout, booking, addresses } = await start();
    Object.assign(backend.state.accountBy('01711000001') ?? {}, { wallet_balance: 90_000 });
    // The wallet's balance arrives with the cart, so the raised balance is unknown to the app
    // until this request.
    await find(CartController).getCartListFromServer();
    // Read before placing the order, so the booking is compared with the price that the customer
    // saw.
    const { total } = checkout.price;
    checkout.payment.chosen = method;
    checkout.payment.usesWallet = method === 'wallet_payment';
    await checkout.proceed();
    expect(booking()).toMatchObject({ payment_method: method, placed_total: total });
    expect(addresses().at(-1)).toBe('/order-completed?flag=success');
  },
);

test('an offer that is paid in cash keeps the time of the post, and asks before', async () => {
  const { bid, backend, checkout, booking } = await start();
  checkout.payment.chosen = 'cash_after_service';
  checkout.schedule.scheduleTime = 'asap';
  // Keeps the promise of `proceed` and answers the dialog before awaiting it. Awaiting it at once
  // would hang, since it waits for that answer.
  const answer = async (yes: boolean) => {
    const going = checkout.proceed();
    await vi.waitFor(() => expect(navigator.layers.at(-1)?.kind).toBe('dialog'));
    navigator.layers.at(-1)?.close(yes);
    await going;
  };
  await answer(false);
  // After a refusal nothing is booked, and the customer's own choice of time is still there.
  expect([booking(), checkout.schedule.scheduleTime]).toEqual([undefined, 'asap']);
  await answer(true);
  // After consent the time of the post is booked, although `asap` was chosen.
  const wanted = backend.state.posts.get(bid.post_id)?.booking_schedule;
  expect(booking()).toMatchObject({ service_schedule: wanted });
});

test('a time that was picked for an offer is gone once it is over', async () => {
  const { ids, checkout } = await start();
  // The time that loading took from the post, which the second checkout has to fall back to.
  const { scheduleText: wanted } = checkout.schedule;
  checkout.schedule.scheduleTime = new Date(2026, 0, 5);
  offerDraft.keep(checkout.draft ?? {});
  const late = openOffer(ids);
  await late.load();
  expect(late.schedule.scheduleText).toBe(wanted);
});

test('an offer that is opened again is agreed to anew, and a reload keeps what was said', async () => {
  const { ids, checkout } = await start();
  checkout.payment.chosen = 'cash_after_service';
  checkout.schedule.scheduleTime = 'asap';
  offerDraft.keep(checkout.draft ?? {});
  // Returns time, terms and payment as a newly created checkout finds them after loading.
  const open = async () => {
    const again = openOffer(ids);
    await again.load();
    return [again.schedule.scheduleTime, again.acceptTerms, again.payment.chosen];
  };
  expect(await open()).toEqual(['asap', true, 'cash_after_service']);
  // Before this the second checkout gets all three answers back, as after a reload. Afterwards the
  // time is still kept, but terms and payment have to be given again.
  checkout.dispose();
  expect(await open()).toEqual(['asap', false, undefined]);
});

test('an offer whose time is over is taken for as soon as possible', async () => {
  const { bid, backend, ids, booking } = await start();
  // Changed after `start` has loaded its checkout, so a second checkout is needed to see the time
  // that is over.
  Object.assign(backend.state.posts.get(bid.post_id) ?? {}, { booking_schedule: '2026-01-05 10:00:00' });
  const late = openOffer(ids);
  await late.load();
  expect(late.schedule.scheduleTime).toBe('asap');
  late.acceptTerms = true;
  late.payment.chosen = 'cash_after_service';
  await late.proceed();
  // As soon as possible has no fixed value to compare with, so it is enough that the booked time
  // lies after the backend's present.
  expect(instant(booking()?.service_schedule ?? '')).toBeGreaterThan(backend.now());
});

test('an offer that was withdrawn meanwhile leads to the others', async () => {
  const { backend, bid, checkout, booking } = await start();
  // The checkout has already loaded the offer, so it learns of the withdrawal only while
  // proceeding.
  backend.state.bids.delete(bid.id);
  checkout.payment.chosen = 'cash_after_service';
  await checkout.proceed();
  expect(booking()).toBeUndefined();
  // The uppermost layer must be one that the customer cannot simply dismiss.
  expect(navigator.layers.at(-1)?.options?.dismissible).toBe(false);
});

test.each([
  ['price', { offered_price: 9000 }],
  ['conditions', { provider_note: 'Only the bride' }],
])('a new %s of the provider is seen before it is agreed to', async (_, changed) => {
  const { bid, checkout, booking } = await start();
  checkout.payment.chosen = 'cash_after_service';
  // `bid` is the backend's own object, so this changes the offer on the server while the checkout
  // still holds the old one.
  Object.assign(bid, changed);
  await checkout.proceed();
  expect(booking()).toBeUndefined();
  // Read after the first attempt, which booked nothing but brought in the changed offer. The
  // second attempt must then be placed at this total.
  const { total } = checkout.price;
  await checkout.proceed();
  expect(booking()).toMatchObject({ placed_total: total });
});

test.each(['before', 'while'])(
  'another offer that is taken on another phone %s this one is sent is no success of this one',
  async (when) => {
    const { backend, bid, checkout, addresses, takeOther } = await start();
    checkout.payment.chosen = 'cash_after_service';
    if (when === 'before') takeOther();
    // Holding the response keeps `proceed` waiting, which gives the other phone time to act in the
    // middle of it.
    const answer = backend.holdNext(`/api/v1/customer/post/details/${bid.post_id}`);
    const taken = checkout.proceed();
    await pause(0);
    // In the `before` case this is the second call. It finds the same booking again and so changes
    // nothing.
    const page = pages.bookingDetails({ bookingId: takeOther() });
    answer.release();
    await taken;
    await vi.waitFor(() => expect(addresses().at(-1)).toBe(page));
  },
);

test('an offer of which the server says nothing any more was taken where its provider has the booking', async () => {
  const { backend, bid, checkout, addresses } = await start();
  checkout.payment.chosen = 'cash_after_service';
  // The request reaches the server but its response is lost, and the offer is deleted as well. The
  // post's booking with this provider is then what shows that the order succeeded.
  loseAnswer('/post/bid/update-status', () => backend.state.bids.delete(bid.id));
  await checkout.proceed();
  expect(addresses().at(-1)).toBe('/order-completed?flag=success');
});

test.each(['withdrawn', 'no longer wanted'])(
  'who has gone on hears of an offer that is %s, and stays there',
  async (what) => {
    const { backend, bid, checkout, addresses, takeOther } = await start();
    checkout.payment.chosen = 'cash_after_service';
    // Two responses are held: the first lets the offer change after it was requested, the second
    // lets the customer leave before the refusal arrives.
    const [shown, refusal] = [`/post/details/${bid.post_id}`, '/post/bid/update-status'].map((path) =>
      backend.holdNext(`/api/v1/customer${path}`),
    );
    const taken = checkout.proceed();
    await pause(0);
    if (what === 'withdrawn') backend.state.bids.delete(bid.id);
    else takeOther();
    shown?.release();
    // Leaving any earlier would test something else, as the order has to be on its way first.
    await vi.waitFor(() => expect(backend.requests.at(-1)?.path).toMatch(/update-status$/));
    void navigator.replace('/cart');
    refusal?.release();
    await taken;
    // Leaves time for a late navigation or sheet, which the next check would then notice.
    await pause(50);
    // Two layers mean that no dialog or sheet was opened over the cart; the customer just gets a
    // message.
    expect([addresses(), navigator.layers.length, told()]).toEqual([
      ['/my-post', '/cart'],
      2,
      expect.any(String),
    ]);
  },
);

test('who left before the answer came is left alone', async () => {
  const { backend, bid, ids, checkout, addresses } = await start();
  checkout.dispose();
  Object.assign(backend.state.posts.get(bid.post_id) ?? {}, { booking_id: 'taken' });
  const left = openOffer(ids);
  // Not awaited, so that the customer can leave while the request is still running.
  const loading = left.load();
  void navigator.replace('/cart');
  left.dispose();
  await loading;
  // The post is already booked, which would otherwise lead away from here, but a disposed checkout
  // must neither navigate nor select an address.
  expect(addresses()).toEqual(['/my-post', '/cart']);
  expect(find(LocationController).selectedAddress).toBeUndefined();
});

test('also after a first load that failed the booking goes where the post says, and when', async () => {
  const { backend, checkout, ids } = await start();
  checkout.dispose();
  backend.refuseNext(`/api/v1/customer/post/details/${ids.postId}`, { status: 500 });
  const again = openOffer(ids);
  await again.load();
  expect(again.deal.failed).toBe(true);
  // Uses the deal's own retry and not `load`, so address and time must be filled in on this path
  // too.
  await again.deal.retry();
  expect([again.address, again.schedule.scheduleTime]).toEqual([
    again.deal.value?.post.serviceAddress,
    expect.any(Date),
  ]);
});

test('at a place that stands in no address book the house can be told, and another number', async () => {
  const { backend, checkout, booking } = await start({ inBook: false });
  const asked = backend.state.addresses.size;
  // Reads the place anew on each call, so the second change is added to the first instead of
  // undoing the new house.
  const save = (changes: AddressModel) => {
    const { place } = checkout.visit;
    return saveAddress({ ...place, ...changes }, { edited: place, fromCheckout: true });
  };
  expect(await save({ house: '৭৯/ক' })).toBe(true);
  expect(await save({ contactPersonNumber: '+8801911000009' })).toBe(true);
  checkout.payment.chosen = 'cash_after_service';
  await checkout.proceed();
  expect(booking()?.address).toMatchObject({ house: '৭৯/ক', contact_person_number: '+8801911000009' });
  // The changes went into the booking alone, and the address book has not grown.
  expect(backend.state.addresses.size).toBe(asked);
});
