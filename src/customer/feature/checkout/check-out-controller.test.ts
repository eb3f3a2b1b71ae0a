/*
 * Drives the customer's checkout against a test backend and checks what is booked, what the
 * customer is told and which page shows. `start` opens the app with a filled cart and a
 * controller; a first `proceed()` then leads from the order details to the payment, and a second
 * one sends the booking. Reloads and ways back are played by keeping a draft with
 * `checkoutDraft.keep`, often calling `checkoutDraft.begin` with the cart, and making a new
 * controller, which restores what still holds. Controllers from `find`, the saved address, the
 * draft and `backend.state` are shared by everything within a test, so the order of changes
 * matters. Network trouble is made per path, and fake timers skip the waiting that follows.
 */
import { when } from 'mobx';
import { afterEach, expect, test, vi } from 'vitest';

import { saveAddress } from '#/customer/feature/address/save-address';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { smallestBookingProblem } from '#/customer/feature/cart/smallest-booking';
import { CouponController } from '#/customer/feature/coupon/coupon-controller';
import { LocationController } from '#/customer/feature/location/location-controller';
import { afterPayment } from '#/customer/feature/payment/after-payment';
import { PaymentChoice } from '#/customer/feature/payment/payment-choice';
import { PostForm } from '#/customer/feature/post/post-form';
import { UserController } from '#/customer/feature/profile/user-controller';
import { usualTime } from '#/customer/feature/schedule/repeat-dates';
import { datesFrom } from '#/customer/feature/schedule/select-date-time-widget';
import { pages } from '#/customer/pages';
import { clock } from '#/platform/clock';
import { network } from '#/platform/network';
import { pause } from '#/platform/pause';
import { preferences } from '#/platform/preferences';
import type { AddressModel } from '#/shared/address/address-model';
import { savedAddress } from '#/shared/address/saved-address';
import { news } from '#/shared/news/news';
import { guestIdKey } from '#/shared/session/guest-id';
import { addDays } from '#/shared/time/calendar';
import { customerApp, loseAnswer, loseLine, sendTwice, told } from '#/test-app';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { askForHouse } from './ask-for-house';
import { CheckOutController } from './check-out-controller';
import { checkoutDraft } from './checkout-draft';
import { settlePlace } from './service-place';

/**
 * Requests to this path make bookings. Tests count them here and also lose, repeat or refuse them
 * by the same path, so a booking sent elsewhere would escape both.
 */
const send = '/api/v1/customer/booking/request/send';

// Done here and not at the end of each test, so that a failed assertion can't leave a frozen clock
// to the next test.
afterEach(() => {
  vi.useRealTimers();
});

/**
 * Gives the app with one service in the cart, as a customer or as a guest. `placed` counts the
 * requests to book, `made` the bookings that came of them. A test needs both: one request may make
 * several bookings, and a refused request makes none.
 */
async function start({ settings = {}, isGuest = false } = {}) {
  const who = isGuest ? {} : { as: 'customer' as const };
  const app = await customerApp({ ...who, page: ['/cart', '/checkout'], settings });
  // The guest's cart is filled under the same id that is written to the preferences, so that it
  // belongs to the guest of this app.
  preferences.set(guestIdKey, 'this phone');
  app.backend.fillCart(isGuest ? 'this phone' : 'customer', 'deep-cleaning');
  const cart = find(CartController);
  // The checkout is made only once the cart has been loaded. Otherwise a test could begin with an
  // empty cart.
  await when(() => !cart.cart.loading);
  const checkout = new CheckOutController();
  // Agreed to in advance, so that `proceed()` isn't held up by the terms. The case about the terms
  // takes this back.
  checkout.acceptTerms = true;
  const placed = () => app.backend.requests.filter(({ path }) => path === send).length;
  const bookings = app.backend.state.bookings.all().length;
  // Bookings that the backend has from the start are subtracted, so the result is 0 until a test
  // books something.
  const made = () => app.backend.state.bookings.all().length - bookings;
  return { ...app, cart, checkout, placed, made };
}

test('a booking that is paid in cash takes three taps, and a tap too many makes no second one', async () => {
  const { checkout, placed, made, addresses } = await start();
  await checkout.proceed();
  expect(checkout.step).toBe('payment');
  checkout.payment.chosen = 'cash_after_service';
  // Both calls start before either has an answer. The second must notice that the first is under
  // way; if it only looked at the finished result, there would be two requests.
  await Promise.all([checkout.proceed(), checkout.proceed()]);
  expect([placed(), made()]).toEqual([1, 1]);
  expect(pages.checkout.in(addresses().at(-1) ?? '')).toMatchObject({
    currentPage: 'complete',
    readableId: expect.any(String),
  });
});

// A number somewhere in the address is not enough: in the first row there is one in the name of a
// crossing, and the house is still asked for. In the third and fourth rows the number belongs to
// the house before the street, so nothing is asked. Bare coordinates name no house either.
test.each([
  ['গুলশান ১ চত্বর, গুলশান অ্যাভিনিউ, ঢাকা', 'গুলশান অ্যাভিনিউ', true],
  ['গুলশান, ঢাকা', 'রোড ৭', true],
  ['বাড়ি ৮, গুলশান অ্যাভিনিউ, ঢাকা', 'গুলশান অ্যাভিনিউ', false],
  ['৭৯/ক সাত মসজিদ রোড, ঢাকা', 'সাত মসজিদ রোড', false],
  ['23.74610, 90.37420', undefined, true],
])('at "%s" with the street "%s" the house is asked for: %s', async (address, street, isAsked) => {
  await start();
  // Not awaited yet, because the promise stays open while the sheet waits for an answer. Awaiting
  // it here would block the test before the sheet could be closed.
  const told = askForHouse({ address, street });
  const sheet = navigator.layers.at(-1);
  expect(sheet?.kind === 'sheet').toBe(isAsked);
  // Closing the sheet with `true` settles the promise above. Where no sheet opens, the same `true`
  // comes without a question.
  if (isAsked) sheet?.close(true);
  expect(await told).toBe(true);
});

/**
 * Name and number both differ from those of the saved contact. If one of them were the same,
 * `isSamePerson` would take this for a correction and not for somebody else.
 */
const mother = { contactPersonName: 'মা', contactPersonNumber: '+8801911000009' };

test('somebody else is met at one booking, whatever the address book says of the place meanwhile', async () => {
  const { backend, checkout, cart } = await start();
  const locations = find(LocationController);
  // The place is put in the address book first so that it has an id, by which its record at the
  // backend is looked up at the end.
  await locations.addAddress({ ...checkout.address, house: '12' });
  const { id = '' } = checkout.visit.place;
  const [own] = [checkout.address];
  expect(await checkout.visit.setContact(mother)).toBe(true);
  // Built from `visit.place`, which still has the customer's own contact, and not from
  // `checkout.address`, which now has the other person. The name stays and only the number
  // changes, so this is a correction and doesn't end the meeting with somebody else.
  const changed = { ...checkout.visit.place, floor: '7', contactPersonNumber: '+8801811000777' };
  await saveAddress(changed, { edited: changed, fromCheckout: true });

  // The contact person is also kept on the way back to the cart, and over a reload.
  checkoutDraft.keep(checkout.draft);
  checkoutDraft.begin(cart.cartList);
  const again = new CheckOutController();
  // The person comes from the draft and the floor from the address book. The id is gone, since an
  // address with another person on it is no longer the entry in the book.
  expect(again.address).toMatchObject({ ...mother, id: undefined, house: '12', floor: '7' });
  again.acceptTerms = true;
  await again.proceed();
  again.payment.chosen = 'cash_after_service';
  await again.proceed();
  expect(backend.state.bookings.all().at(-1)?.address).toMatchObject({
    contact_person_name: 'মা',
    floor: '7',
  });
  // The book has the corrected number of the customer and not the number of the person met, who
  // belongs to one booking only.
  expect(backend.state.addresses.get(Number(id))?.contact_person_number).toBe('+8801811000777');
  // After the booking the other person is forgotten: a new checkout has the customer's own contact
  // again, with the corrections made meanwhile.
  expect(new CheckOutController().address).toEqual({
    ...own,
    floor: '7',
    contactPersonNumber: '+8801811000777',
  });
});

test('somebody else is met also where the address book tells only later whose door it is', async () => {
  const { checkout } = await start();
  await checkout.visit.setContact(mother);
  const locations = find(LocationController);
  await locations.addAddress({ ...checkout.visit.place, contactPersonName: 'ভাই' });
  // With nothing selected, `selectedAddressModel` falls back to the saved address, so the place is
  // no longer the entry that was just added.
  locations.selectedAddress = undefined;
  const { place } = checkout.visit;
  await saveAddress({ ...place, house: '12' }, { edited: place, fromCheckout: true });
  expect(checkout.address).toMatchObject({ ...mother, house: '12' });
});

test('somebody else is met also where an earlier correction is heard of only later', async () => {
  const { backend, checkout } = await start();
  await find(LocationController).addAddress(checkout.address);
  const { id, contactPersonName = '' } = checkout.visit.place;
  vi.useFakeTimers();
  const mend = loseLine();
  // The same name with a new number is a correction, which has to reach the address book. Because
  // the line is lost, it can't be confirmed yet.
  const correcting = checkout.visit.setContact({ contactPersonName, contactPersonNumber: '+8801811000777' });
  await vi.advanceTimersByTimeAsync(16_000);
  const late = await correcting;
  // The line is still lost at this point, so naming somebody else has to succeed without the
  // backend.
  expect(await checkout.visit.setContact(mother)).toBe(true);
  mend();
  // A correction with an unknown outcome gives an object instead of a plain result. Its `look`
  // asks again once the line is back, and here finds that the correction holds.
  expect(typeof late === 'object' && (await late.look())).toBe(true);
  await vi.advanceTimersByTimeAsync(100);
  expect(checkout.address).toMatchObject(mother);
  // The late correction lands on the place, while the address of this booking keeps the other
  // person. Were the two not held apart, the late answer would overwrite her.
  expect(checkout.visit.place.contactPersonNumber).toBe('+8801811000777');
  expect(backend.state.addresses.get(Number(id))?.contact_person_number).toBe('+8801811000777');
});

const brother = { contactPersonName: 'ভাই', contactPersonNumber: '+8801911000008' };

// The boolean says whether the other person is still met. A floor changes nothing about who opens
// the door, but a new contact or another house is a newer decision and wins.
test.each<[string, boolean, (place: AddressModel) => unknown]>([
  ['a floor', true, (place) => saveAddress({ ...place, floor: '7' }, { edited: place, fromCheckout: true })],
  [
    'another person',
    false,
    (place) => saveAddress({ ...place, ...brother }, { edited: place, fromCheckout: true }),
  ],
  [
    'a new address',
    false,
    (place) => find(LocationController).addAddress({ ...place, id: undefined, house: '13' }),
  ],
])('after %s in the form of an address somebody else is still met: %s', async (_, isMet, save) => {
  const { checkout } = await start();
  const { visit } = checkout;
  await visit.setContact(mother);
  // The promise settles when the form closes. The save therefore happens while the form is open,
  // and `back()` has to come before the promise is awaited.
  const closed = visit.openForm(pages.addAddress({ page: 'checkout' }));
  await save(visit.place);
  navigator.back();
  await closed;
  expect(checkout.address).toMatchObject(isMet ? mother : visit.place);
});

test.each([
  ['a floor', { floor: '7' }, mother],
  ['another person', brother, brother],
])(
  '%s that is written in the form of an address after a reload counts as it does without one',
  async (_, change, met) => {
    const { checkout } = await start();
    const { place } = checkout.visit;
    await checkout.visit.setContact(mother);
    // The draft is kept before the save, so it knows nothing of the change. The new controller has
    // to work out from the draft and the saved address whether the contact was replaced.
    checkoutDraft.keep(checkout.draft);
    await saveAddress({ ...place, ...change }, { edited: place, fromCheckout: true });
    expect(new CheckOutController().address).toMatchObject(met);
  },
);

test('somebody else is met only at the place for which she was named', async () => {
  const { checkout, cart } = await start();
  await checkout.visit.setContact(mother);
  const post = new PostForm(find(LocationController).forCart);
  post.visit.somebodyElse = checkout.visit.somebodyElse;
  checkoutDraft.keep(checkout.draft);
  const home = savedAddress.read() ?? {};
  // Makes `place` the saved address and then restores both a checkout and a post, which must agree
  // on whom to meet. The result is the pair of contact names, the checkout's first.
  const metAt = (place: AddressModel) => {
    savedAddress.write(place);
    checkoutDraft.begin(cart.cartList);
    const later = new PostForm(find(LocationController).forCart);
    later.restore(post.written);
    return [new CheckOutController(), later].map(({ visit }) => visit.address.contactPersonName);
  };
  expect(metAt({ ...home, address: 'অফিস', lat: '23.7501' })).toEqual(['Rahim', 'Rahim']);
  // The coordinates are equal here, but another id together with another address text still makes
  // it a different place, so the person named for the old one is not met there.
  expect(metAt({ ...home, id: '8', address: 'অফিস' }), 'the pin was left alone').toEqual(['Rahim', 'Rahim']);
  // The address book has added an id, but it is still the same place.
  expect(metAt({ ...home, id: '7' })).toEqual(['মা', 'মা']);
});

test('an address that was chosen for a booking outlives the app, and not the way to another place', async () => {
  const { checkout, cart } = await start();
  const locations = find(LocationController);
  const home = savedAddress.read();
  locations.selectedAddress = { ...home, id: '9', address: 'অফিস', lat: '23.7501' };
  checkoutDraft.keep(checkout.draft);
  const again = () => {
    // The selection is cleared first, so that only the draft can bring the chosen address back.
    locations.selectedAddress = undefined;
    checkoutDraft.begin(cart.cartList);
    return new CheckOutController().address.address;
  };
  // The first start restores the office from the draft. Once the selection has been cleared again,
  // the second start falls back to the saved address.
  expect([again(), again()]).toEqual(['অফিস', home?.address]);
});

// A kept draft still counts after 23 hours and no longer after 25. Place, person and step then go
// together: the saved address and its own contact return, and the customer starts at the order
// details although the payment was asked for.
test.each([
  [23, 'অফিস', 'মা', 'payment'],
  [25, 'বনানী', 'Rahim', 'orderDetails'],
])('%i hours later a booking goes to %s, to %s, and goes on at: %s', async (hours, line, person, step) => {
  const { checkout } = await start();
  const locations = find(LocationController);
  const home = { ...savedAddress.read(), address: 'বনানী' };
  // The saved address gets a text of its own, so that the result shows which of the two addresses
  // was taken.
  savedAddress.write(home);
  locations.selectedAddress = { ...home, id: '9', address: 'অফিস', lat: '23.7501' };
  await checkout.visit.setContact(mother);
  checkoutDraft.keep(checkout.draft);
  locations.selectedAddress = undefined;
  // Only `Date` is faked, so real timers and requests go on. For 23 hours the clock moves ahead by
  // 82,800,000 ms.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + hours * 3_600_000 });
  const later = new CheckOutController('payment');
  expect([later.visit.address.address, later.visit.address.contactPersonName, later.step]).toEqual([
    line,
    person,
    step,
  ]);
});

test('where the business works no more the customer is told so before the payment', async () => {
  const { checkout } = await start();
  savedAddress.write({ ...savedAddress.read(), zoneId: '' });
  await checkout.proceed();
  expect([checkout.step, told()]).toEqual(['orderDetails', t('service_not_available_in_this_area')]);
});

test('for a job at the provider nobody is told where the customer lives', async () => {
  const { backend, checkout } = await start();
  // A house is filled in on purpose: its absence from the booking then proves that it was left
  // out, and not that it was never known.
  await find(LocationController).addAddress({ ...checkout.address, house: '12' });
  find(LocationController).serviceLocationType = 'provider';
  await checkout.proceed();
  checkout.payment.chosen = 'cash_after_service';
  await checkout.proceed();
  expect(backend.state.bookings.all().at(-1)?.address).toMatchObject({ address: '', house: null });
});

// The columns are whether customers may choose, where the provider works, and the outcome. A
// provider who works at one place decides it, even where customers can't choose. With both places
// and no choice, or with no places at all, the service goes to the customer.
test.each<[0 | 1, ('customer' | 'provider')[], string]>([
  [1, ['provider'], 'provider'],
  [0, ['provider'], 'provider'],
  [0, ['customer', 'provider'], 'customer'],
  [1, [], 'customer'],
])(
  'where customers may choose the place: %s, a provider who works at %j gets a booking for: %s',
  async (choice, places, place) => {
    const { backend, cart } = await start({ settings: { service_at_provider_place: choice } });
    const business = backend.state.businesses.all()[0];
    if (business) business.service_locations = places;
    for (const one of backend.state.carts.values()) one.provider_id = business?.id ?? null;
    // The provider was changed at the backend alone, so the app must load the cart again before it
    // can settle the place.
    await cart.refresh();
    const locations = find(LocationController);
    // Starts from the opposite of what is expected, so that the test fails if `settlePlace` does
    // nothing.
    locations.serviceLocationType = place === 'customer' ? 'provider' : 'customer';
    settlePlace();
    expect(locations.serviceLocationType).toBe(place);
  },
);

test('a booking goes to the place that was confirmed, wherever another window has gone meanwhile', async () => {
  const { checkout, backend } = await start();
  // Going on to the payment confirms the place. The saved address, which is changed next, must not
  // replace it, not even after the reload.
  await checkout.proceed();
  const here = savedAddress.read();
  savedAddress.write({ ...here, address: 'অফিস', lat: '23.7501' });
  checkoutDraft.keep(checkout.draft);
  const reloaded = new CheckOutController('payment');
  reloaded.payment.chosen = 'cash_after_service';
  await reloaded.proceed();
  expect(backend.state.bookings.all().at(-1)?.address).toMatchObject({
    address: here?.address,
    lat: here?.lat,
  });
  // The confirmed place holds for that one booking. The next checkout takes the saved address as
  // it is now.
  expect(new CheckOutController().address.address).toBe('অফিস');
});

test('a time that is still to come outlives the way back to the cart, and not the cart', async () => {
  const { checkout, cart, backend } = await start();
  const again = () => {
    checkoutDraft.begin(cart.cartList);
    return new CheckOutController().schedule;
  };
  const tomorrow = addDays(usualTime(), 1);
  checkout.schedule.scheduleTime = tomorrow;
  checkoutDraft.keep(checkout.draft);
  // Unlike a chosen address, a chosen time comes back on the second start too.
  expect([again(), again()].map(({ scheduleTime }) => scheduleTime)).toEqual([tomorrow, tomorrow]);

  await cart.removeAllCartItem();
  // The same service goes in again, yet it counts as another cart, so the time chosen for the
  // first one is dropped.
  backend.fillCart('customer', 'deep-cleaning');
  await cart.refresh();
  expect(again().scheduleTime).toBe('asap');
  // A time chosen for another cart is also dropped after its payment page was left.
  checkoutDraft.keep({ ...checkout.draft, lines: ['gone'], isSent: true });
  // The time is dropped, but the mark that an order was sent stays. Losing it would let the next
  // tap send the order again without asking what became of the first.
  expect([again().scheduleTime, checkoutDraft.read()?.isSent]).toEqual(['asap', true]);
  checkoutDraft.markUnsent();

  // Two days before tomorrow is yesterday, so the kept time is over and the schedule returns to
  // "asap".
  checkout.schedule.scheduleTime = addDays(tomorrow, -2);
  checkoutDraft.keep(checkout.draft);
  expect(again().scheduleTime).toBe('asap');
  checkout.schedule.scheduleTime = tomorrow;
  // No dates have been picked for the repetition, so there is no series to restore and the
  // schedule is a plain one again.
  checkout.schedule.updateSelectedServiceType('repeat');
  checkoutDraft.keep(checkout.draft);
  expect(again()).toMatchObject({ isRepeat: false, scheduleTime: 'asap' });
});

test.each([
  ['that is still to come', 1, true],
  ['whose first date is over', -1, false],
])('a series %s outlives the end of the app: %s', async (_, days, isKept) => {
  const { checkout, cart } = await start();
  const { schedule } = checkout;
  schedule.updateSelectedServiceType('repeat');
  schedule.updateSelectedRepeatBookingType('custom');
  // With -1 the dates are yesterday and in 8 days. One date that is over drops the whole series,
  // so that a customer doesn't unknowingly book fewer visits.
  schedule.dates = [days, 8].map((ahead) => addDays(usualTime(), ahead));
  checkoutDraft.keep(checkout.draft);
  checkoutDraft.begin(cart.cartList);
  expect(new CheckOutController().schedule.moments).toEqual(isKept ? schedule.moments : []);
});

test('a time with which the customer has gone on to the payment is not too soon a minute later', async () => {
  const { checkout, made } = await start({ settings: { schedule_booking_time_restriction: 1 } });
  vi.useFakeTimers({ toFake: ['Date'] });
  checkout.schedule.scheduleTime = new Date(clock.now.getTime() + 2 * 3_600_000);
  await checkout.proceed();
  checkout.payment.chosen = 'cash_after_service';
  // The chosen time was 2 hours ahead on the way to the payment and is now 1 hour and 58 minutes
  // ahead. It was accepted once and must not be refused now.
  vi.setSystemTime(Date.now() + 120_000);
  await checkout.proceed();
  expect(made()).toBe(1);
});

test('a booking whose answer got lost is found again, and not made twice', async () => {
  const { backend, checkout, placed, made, addresses } = await start();
  await checkout.proceed();
  checkout.payment.chosen = 'cash_after_service';
  // The backend makes the booking, but its answer doesn't arrive. The controller has to look for
  // the booking; sending again would raise `placed` to 2.
  loseAnswer(send);
  await checkout.proceed();
  expect([placed(), made()]).toEqual([1, 1]);
  const { id, readable_id: number } = backend.state.bookings.all().at(-1) ?? {};
  expect(pages.checkout.in(addresses().at(-1) ?? '')).toMatchObject({
    currentPage: 'complete',
    bookingId: id,
    readableId: String(number),
  });
});

test.each([
  ['a customer', false, ''],
  ['a guest', true, ''],
  ['a guest who wants an account', true, 'Clean-House-7'],
])('an order of %s that the browser sends again by itself is one booking', async (_, isGuest, password) => {
  const { backend, checkout, made, addresses } = await start({ isGuest });
  checkout.isCheckedCreateAccount = password !== '';
  checkout.newAccountPassword = password;
  checkout.confirmPassword = password;
  await checkout.proceed();
  checkout.payment.chosen = 'cash_after_service';
  sendTwice(send);
  await checkout.proceed();
  expect(made()).toBe(1);
  const { readable_id: number } = backend.state.bookings.all().at(-1) ?? {};
  // The number of the booking is checked only without a password. `!password` is then `true` and
  // the object is spread; with a password, `false` is spread, which adds nothing.
  expect(pages.checkout.in(addresses().at(-1) ?? '')).toMatchObject({
    currentPage: 'complete',
    ...(!password && { readableId: String(number) }),
  });
});

test('while nobody knows what became of an order, another tap asks first', async () => {
  const { backend, checkout, placed, made } = await start();
  await checkout.proceed();
  checkout.payment.chosen = 'cash_after_service';
  // From the moment the answer is lost the cart can't be read either, so the app has no way to
  // find out whether the booking was made.
  loseAnswer(send, () => backend.always('/api/v1/customer/cart/list', { fail: true }));
  vi.useFakeTimers();
  const tapped = checkout.proceed();
  // Skips the time in which the app tries to find out by itself, so that the first tap ends
  // without a result.
  await vi.advanceTimersByTimeAsync(13_000);
  await tapped;
  vi.useRealTimers();
  await checkout.proceed();
  expect(told()).toBe(t('booking_not_known'));
  // After a reload, a new controller still knows that the order was sent.
  const again = new CheckOutController('payment');
  expect([again.order.isOpen, again.payment.method]).toEqual([true, 'cash_after_service']);
  // `null` ends the failure. The next tap can now find the booking that was made by the first, so
  // it sends nothing and both counts stay at 1.
  backend.always('/api/v1/customer/cart/list', null);
  await again.proceed();
  expect([placed(), made()]).toEqual([1, 1]);
});

// In both cases the cart points the wrong way: it is empty though nothing was booked, or full
// though the booking was made. Only the bookings themselves can tell.
test.each<[string, boolean, string[], TextKey]>([
  ['never arrived is not called booked where its cart was emptied by hand', false, [], 'booking_not_sent'],
  [
    'was made is not called lost where its customer has filled the cart anew',
    true,
    ['fan-repair'],
    'your_booking_has_been_placed_successfully',
  ],
])('an order that %s', async (_, arrives, since, text) => {
  const { backend, checkout, cart, made } = await start();
  await checkout.proceed();
  checkout.payment.chosen = 'cash_after_service';
  const list = '/api/v1/customer/cart/list';
  const { fetch } = network;
  // Lets other requests through. For the booking it first makes the cart unreadable, then passes
  // the request on only if it should arrive, and in both cases fails as a broken connection does.
  network.fetch = async (request) => {
    if (!request.url.endsWith(send)) return fetch(request);
    backend.always(list, { fail: true });
    if (arrives) await fetch(request);
    throw new TypeError('fetch failed');
  };
  vi.useFakeTimers();
  const tapped = checkout.proceed();
  await vi.advanceTimersByTimeAsync(20_000);
  await tapped;
  // The customer has left the checkout, so the answer must reach them on whatever page is open.
  navigator.replaceAll('/');
  for (const cart of backend.state.carts.values()) cart.lines = [];
  for (const slug of since) backend.fillCart('customer', slug);
  backend.always(list, null);
  const said = () => expect(told()).toBe(t(text));
  // With fake timers, `vi.waitFor` moves the clock ahead by the interval at each check, so this is
  // a minute of fake time and not of waiting.
  await vi.waitFor(said, { timeout: 60_000, interval: 1000 });
  expect(made()).toBe(Number(arrives));
  const inCart = () => cart.cartList.map(({ service }) => service?.slug);
  await vi.waitFor(() => expect(inCart()).toEqual(since));
});

test('a payment page that was left is not called unpaid while nobody knows', async () => {
  const { backend } = await start();
  backend.always('/api/v1/customer/cart/list', { fail: true });
  await afterPayment({ outcome: 'closed' }, { purpose: 'checkout' });
  expect(told()).toBe(t('booking_not_known'));

  backend.always('/api/v1/customer/cart/list', null);
  // The outcome says "paid", but the cart is still full and no booking belongs to this
  // transaction. The app claims neither success nor failure.
  await afterPayment({ outcome: 'paid', transaction: 'made up' }, { purpose: 'checkout' });
  expect(told()).toBe(t('booking_not_known'));
});

test('a payment is refused for what another tab has booked, and the bookings show', async () => {
  const { backend, addresses } = await start();
  const refused = () => afterPayment({ outcome: 'refused' }, { purpose: 'checkout' });
  await refused();
  expect(addresses().at(-1)).toBe(pages.orderCompleted({ flag: 'fail' }));
  // An empty cart means that its contents may have been booked elsewhere. The same refusal then
  // leads to the bookings and not to the page for a failed payment.
  backend.state.carts.clear();
  await refused();
  expect(addresses().at(-1)).toBe(pages.bookings({ isFromMenu: true }));
});

test('a guest whose payment is refused for an empty cart sees what another tab has booked, or reads that it failed', async () => {
  const { backend, checkout, addresses } = await start({ isGuest: true });
  const refused = () => afterPayment({ outcome: 'refused' }, { purpose: 'checkout' });
  checkoutDraft.keep({ ...checkout.draft, isSent: true, sentAt: backend.now() });
  backend.state.carts.clear();
  await refused();
  expect([told(), addresses()]).toEqual([t('payment_failed_try_again'), [pages.home({})]]);

  const [booking] = backend.state.bookings.all();
  // Hands an existing booking to the guest and dates it now, so that it fits an order sent a
  // moment ago.
  Object.assign(booking ?? {}, { customer_id: 'this phone', created_at: new Date().toISOString() });
  await refused();
  expect(pages.checkout.in(addresses().at(-1) ?? '')?.bookingId).toBe(booking?.id);
});

test('what became of a payment that was left is told once, also where the checkout is not open', async () => {
  const { backend, checkout } = await start();
  checkoutDraft.keep({ ...checkout.draft, isSent: true });
  navigator.openStack([pages.home({})]);
  const left = () => afterPayment({ outcome: 'closed' }, { purpose: 'checkout' });
  backend.always('/api/v1/customer/cart/list', { fail: true });
  await left();
  // As long as the cart can't be read the outcome is open, so the payment is not yet marked as
  // left. The mark comes only after a look that succeeded.
  expect(checkoutDraft.read()?.isLeft).toBeFalsy();
  backend.always('/api/v1/customer/cart/list', null);
  void left();
  await vi.waitFor(() => expect(checkoutDraft.read()?.isLeft).toBe(true));
});

// The minutes count from the sending of the order. One minute after fits it; a day after or an
// hour before belongs to some other order. `undefined` makes the list of bookings fail, and then
// nothing can be said.
test.each<[string, number | undefined, TextKey | undefined]>([
  ['was made a minute later', 1, undefined],
  ['was made a day later', 24 * 60, 'booking_not_sent'],
  ['was made an hour before', -60, 'booking_not_sent'],
  ["can't be asked for", undefined, 'booking_not_known'],
])('an order whose cart is empty is told by its booking: one that %s', async (_, minutes, text) => {
  const { backend, checkout, addresses } = await start();
  const me = backend.state.accountBy('01711000001')?.id;
  const [newest, ...others] = backend.state.bookings.all(({ customer_id: id }) => id === me);
  const sentAt = backend.now();
  const at = (moment: number) => new Date(moment).toISOString();
  // The other bookings are moved to 1970, so that only the newest can be taken for this order.
  for (const one of others) one.created_at = at(0);
  if (!newest) throw new Error('No bookings');
  newest.created_at = at(sentAt + (minutes ?? 0) * 60_000);
  if (minutes === undefined) backend.always('/api/v1/customer/booking', { fail: true });
  backend.state.carts.clear();

  const tap = () => new CheckOutController('payment').proceed();
  const comeBack = () => afterPayment({ outcome: 'closed' }, { purpose: 'checkout' });
  // The customer may tap again on a reloaded payment page or come back from the payment. Both ways
  // must reach the same answer from the same draft.
  for (const look of [tap, comeBack]) {
    navigator.openStack(['/cart', '/checkout']);
    checkoutDraft.keep({ ...checkout.draft, isSent: true, sentAt });
    // oxlint-disable-next-line no-await-in-loop
    await look();
    if (text) expect(told()).toBe(t(text));
    else expect(pages.checkout.in(addresses().at(-1) ?? '')?.bookingId).toBe(newest.id);
    // The mark is kept only while the outcome is unknown. Once the booking is found or ruled out
    // it must go, or the next order would be taken for this one.
    expect(checkoutDraft.read()?.isSent ?? false).toBe(text === 'booking_not_known');
  }
});

test('an order that never arrived, or was refused, can be sent again', async () => {
  const { backend, checkout, made } = await start();
  await checkout.proceed();
  checkout.payment.chosen = 'cash_after_service';
  backend.failNext(send);
  await checkout.proceed();
  expect(told()).toBe(t('booking_not_sent'));
  backend.refuseNext(send, { message: 'Sold out' });
  await checkout.proceed();
  expect(told()).toBe('Sold out');
  await checkout.proceed();
  expect(made()).toBe(1);
});

test('a way to pay that was switched off meanwhile is no longer offered after the refusal', async () => {
  const { backend, checkout } = await start();
  await checkout.proceed();
  checkout.payment.chosen = 'cash_after_service';
  const settings = backend.configuration('customer');
  // Changes the backend only; the app still offers cash and learns of the change by being refused.
  settings.cash_after_service = 0;
  await checkout.proceed();
  await vi.waitFor(() => expect(checkout.payment.offered).not.toContain('cash_after_service'));
  expect(checkout.payment.method).toBeUndefined();
});

test('money that was sent outside the app can be told of also where that way is closed by now', async () => {
  await start({ settings: { offline_payment: 0 } });
  // The second field says that the money was already sent. Such a payment can still be reported
  // even though the setting has closed this way for new ones.
  const offered = (isTransfer: boolean) => new PaymentChoice(() => ({ total: 500, isTransfer })).offered;
  expect([false, true].map((is) => offered(is).includes('offline_payment'))).toEqual([false, true]);
});

test('the checkout stays as it was while an order that the wallet pays is under way', async () => {
  const { checkout, cart } = await start();
  await checkout.proceed();
  checkout.payment.usesWallet = true;
  const { fetch } = network;
  let shown = 0;
  network.fetch = async (request) => {
    const answer = await fetch(request);
    if (!request.url.endsWith(send)) return answer;
    // The answer is held back for 400 ms while news of the wallet goes round. The backend has
    // booked by now, so reloading the cart on this news would empty the checkout before the
    // customer sees the result.
    news.tell('wallet', {});
    await pause(400);
    shown = cart.cartList.length;
    return answer;
  };
  await checkout.proceed();
  expect(shown).toBe(1);
});

test('an order that ends the session leaves nothing for whoever comes next', async () => {
  const { backend, checkout } = await start();
  await checkout.proceed();
  checkout.payment.chosen = 'cash_after_service';
  // After other refusals the order can be tried again. A 401 ends the session, so the draft with
  // its address and contact must not stay for the next user.
  backend.refuseNext(send, { status: 401 });
  await checkout.proceed();
  expect(checkoutDraft.read()).toBeUndefined();
});

test.each<[string, TextKey, string]>([
  ['something else at the same price', 'cart_changed_look_again', 'orderDetails'],
  ['another provider', 'cart_changed_look_again', 'orderDetails'],
  ['another price', 'price_changed_look_again', 'payment'],
])('%s in the cart is seen before it is booked', async (what, text, step) => {
  const { backend, checkout, made } = await start();
  await checkout.proceed();
  checkout.payment.chosen = 'cash_after_service';
  const { services, carts } = backend.state;
  const [small, middle] = services.first(({ slug }) => slug === 'deep-cleaning')?.variants ?? [];
  const now = carts.get(backend.state.accountBy('01711000001')?.id ?? '');
  const [line] = now?.lines ?? [];
  if (!small || !middle || !now || !line) throw new Error('The cart is empty');
  if (what === 'another price') small.prices = middle.prices;
  else if (what === 'another provider') now.provider_id = backend.state.businesses.all()[0]?.id ?? null;
  else {
    // The prices are made equal before the line is switched, so the total doesn't change and only
    // a comparison of what is in the cart can notice it.
    middle.prices = small.prices;
    line.variant_key = middle.key;
  }
  await checkout.proceed();
  expect([told(), checkout.step, made()]).toEqual([t(text), step, 0]);
  // A changed cart sends the customer back to the order details, so one more tap is needed to
  // reach the payment. A changed price leaves them at the payment, where the next tap books at the
  // price now shown.
  if (checkout.step === 'orderDetails') await checkout.proceed();
  await checkout.proceed();
  expect(made()).toBe(1);
});

test('a coupon may make a cart too small only at the checkout, which then says so', async () => {
  const { cart, checkout } = await start({ settings: { min_booking_amount: 2200 } });
  await find(CouponController).applyCoupon('SHUVO10');
  await checkout.proceed();
  expect([told(), checkout.step]).toEqual([smallestBookingProblem(), 'orderDetails']);
  await find(CouponController).removeCoupon();
  // Without the coupon the cart is above the minimum of 2200, so it was the discount alone that
  // made it too small.
  expect(cart.cart.value?.totalCost).toBeGreaterThan(2200);
  await checkout.proceed();
  expect(checkout.step).toBe('payment');
});

const provider = { service_availability: 0 } as const;

// Each row takes away one thing that a booking needs, by a setting or by the last function, and
// names the message for it. The first row takes nothing away and shows that the others fail for
// their own reason.
test.each<[string, TextKey | undefined, object, (given: Awaited<ReturnType<typeof start>>) => unknown]>([
  ['nothing', undefined, {}, () => {}],
  ['the terms', 'please_agree_with_terms_conditions', {}, ({ checkout }) => (checkout.acceptTerms = false)],
  ['a time', 'select_your_preferable_booking_time', { instant_booking: 0 }, () => {}],
  [
    'a time that is to come',
    'selected_time_cannot_earlier',
    {},
    ({ checkout }) => (checkout.schedule.scheduleTime = new Date(Date.now() - 120_000)),
  ],
  [
    'bookings for later',
    'schedule_booking_currently_unavailable',
    { schedule_booking: 0 },
    ({ checkout }) => (checkout.schedule.scheduleTime = new Date(Date.now() + 1e9)),
  ],
  [
    'the days of a repeated booking',
    'daily_select_time_and_date_hint',
    {},
    ({ checkout }) => checkout.schedule.updateSelectedServiceType('repeat'),
  ],
  [
    'somebody to meet',
    'please_input_contact_person_name_and_phone_number',
    {},
    ({ checkout }) => {
      const { address } = checkout;
      // Old addresses can have the text "null" for a missing number. It must count as no number,
      // although the string is not empty.
      find(LocationController).selectedAddress = { ...address, contactPersonNumber: 'null' };
    },
  ],
  [
    'the provider',
    'your_selected_provider_is_unavailable_right_now',
    {},
    async ({ backend, cart }) => {
      const [business] = backend.state.businesses.all();
      Object.assign(business ?? {}, provider);
      // Choosing the provider comes after the change at the backend, so that the cart gets the
      // provider as unavailable.
      await cart.updateProvider(business?.id);
    },
  ],
])('without %s the booking goes no further', async (_, message, settings, prepare) => {
  const given = await start({ settings });
  await prepare(given);
  await given.checkout.proceed();
  expect(told()).toBe(message && t(message));
  expect(given.checkout.step).toBe(message ? 'orderDetails' : 'payment');
});

// `partial_payment_combinator` limits the ways to pay only while the wallet pays a part. The last
// row has the same setting as the one before it, but doesn't use the wallet, and offers
// everything.
test.each([
  ['all', {}, false, ['cash_after_service', 'bkash', 'nagad', 'bank_card', 'offline_payment']],
  ['a gateway', { partial_payment_combinator: 'digital_payment' }, true, ['bkash', 'nagad', 'bank_card']],
  ['cash', { partial_payment_combinator: 'cash_after_service' }, true, ['cash_after_service']],
  [
    'all while the wallet pays nothing',
    { partial_payment_combinator: 'cash_after_service' },
    false,
    ['cash_after_service', 'bkash', 'nagad', 'bank_card', 'offline_payment'],
  ],
])('beside the wallet the rest can be paid by %s', async (_, settings, usesWallet, offered) => {
  const { backend, cart, checkout } = await start({ settings });
  const account = backend.state.accountBy('01711000001');
  // Too little for the whole cart, so a rest remains to be paid in another way. Until one is
  // chosen there is no method, and `problem` says so.
  if (account) account.wallet_balance = 100;
  await cart.getCartListFromServer();
  const { payment } = checkout;
  payment.usesWallet = usesWallet;
  expect(payment.offered).toEqual(offered);
  expect(payment.method).toBeUndefined();
  expect(payment.problem).toBeTruthy();
});

test('who can pay from nothing but a wallet with too little in it reads what to do', async () => {
  const settings = { cash_after_service: 0, digital_payment: 0, offline_payment: 0 };
  const { cart } = await start({ settings });
  await cart.getCartListFromServer();
  // The total is one more than the balance, so the wallet can't pay it alone, and the settings
  // leave nothing to pay the rest with.
  const payment = new PaymentChoice(() => ({ total: payment.walletBalance + 1 }));
  for (const usesWallet of [false, true]) {
    payment.usesWallet = usesWallet;
    expect(payment).toMatchObject({ isEmpty: false, problem: t('wallet_needs_money') });
  }
});

test('what costs nothing is booked in cash, also where no other cash is taken', async () => {
  const { cart } = await start({ settings: { cash_after_service: 0 } });
  await cart.getCartListFromServer();
  expect(new PaymentChoice(() => ({ total: 0 }))).toMatchObject({
    offersWallet: false,
    method: 'cash_after_service',
  });
});

test('the wallet alone pays what it covers, and nothing of a repeated booking', async () => {
  const { backend, checkout, last } = await start();
  const user = await find(UserController).getUserInfo();
  await checkout.proceed();
  checkout.payment.usesWallet = true;
  expect(checkout.payment.method).toBe('wallet_payment');
  // The wallet stays switched on, but for a repeated booking the method becomes cash. Going back
  // to a regular booking brings the wallet back without another choice, since the method is worked
  // out anew each time.
  checkout.schedule.updateSelectedServiceType('repeat');
  expect(checkout.payment.method).toBe('cash_after_service');
  checkout.schedule.updateSelectedServiceType('regular');
  await checkout.proceed();
  expect(last(send)?.body).toMatchObject({ payment_method: 'wallet_payment', is_partial: 0 });
  // Other pages show the balance from `UserController`, so it must change too.
  const left = backend.state.accountBy('01711000001')?.wallet_balance;
  expect(left).toBeLessThan(user?.walletBalance ?? 0);
  await vi.waitFor(() => expect(find(UserController).userInfoModel?.walletBalance).toBe(left));
});

test('a booking that is repeated is one series, at the price that was shown', async () => {
  const { backend, checkout, made } = await start();
  const { schedule } = checkout;
  schedule.updateSelectedServiceType('repeat');
  schedule.updateSelectedRepeatBookingType('custom');
  // The dates are deliberately out of order, as a customer may pick them.
  schedule.dates = [3, 1, 2].map((days) => addDays(usualTime(), days));
  const { total } = checkout.price;
  await checkout.proceed();
  await checkout.proceed();
  // Three dates make three bookings, and the series itself is the fourth.
  expect(made()).toBe(4);
  const series = backend.state.bookings.all().findLast(({ repeat }) => repeat !== null);
  expect(series).toMatchObject({ placed_total: total, payment_method: 'cash_after_service' });
});

test('a new date begins at the time of the first, and the others keep theirs', () => {
  const today = new Date();
  // The inner copy is needed because `setHours` changes the date it is called on. Working from one
  // `today` keeps the days equal on both sides, even if midnight passes during the test.
  const at = (days: number, hour = 0) => addDays(new Date(new Date(today).setHours(hour, 0, 0, 0)), days);
  // Days 1 and 3 keep their 8:00 and 17:00. Day 5 is new and takes 8:00 from the first date, not
  // 17:00 from the one before it.
  expect(datesFrom([at(1), at(3), at(5)], [at(1, 8), at(3, 17)])).toEqual([at(1, 8), at(3, 17), at(5, 8)]);
});
