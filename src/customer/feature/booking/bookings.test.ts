/*
 * Checks what happens to bookings through the real controllers, against a test backend whose state
 * can be read and changed directly. `openBooking` and `withEarlierBooking` start the app and pick
 * a booking from the loaded list, and `answer` replies to dialogs without rendering them. Failures
 * are staged on the way: a request can be refused, held back or carried out with its answer lost.
 * Most checks then compare what the app holds or asks with what the backend has stored.
 */
import { expect, test, vi } from 'vitest';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { network } from '#/platform/network';
import { savedAddress } from '#/shared/address/saved-address';
import { currentServiceman } from '#/shared/booking/current-serviceman';
import { isPending } from '#/shared/booking/extra-model';
import { getBooking } from '#/shared/booking/get-booking';
import { ShownBooking } from '#/shared/booking/shown-booking';
import { variantOf } from '#/shared/booking/variant';
import { follow } from '#/shared/news/follow';
import { customerApp, loseAnswer } from '#/test-app';
import { navigator } from '#/ui/navigator';

import { askToApproveAll, extraAnswers } from './ask-about-extra';
import { askToCancel } from './ask-to-cancel';
import { BookingDetailsController } from './booking-details-controller';
import { BookingDetailsRepo } from './booking-details-repo';
import { CuExtraController } from './cu-extra-controller';
import { ServiceBookingController } from './service-booking-controller';

test('quick taps on several tabs ask once, for the last one', async () => {
  const { find, backend } = await customerApp({ as: 'customer' });
  const bookings = find(ServiceBookingController);
  bookings.begin('all');
  await bookings.getAllBookingService();
  // Empties the log of requests in place, so that the first load of the list does not count below.
  backend.requests.splice(0);
  bookings.updateBookingStatusTabs('accepted');
  bookings.updateBookingStatusTabs('ongoing');
  bookings.updateBookingStatusTabs('ongoing');
  // The old rows must go at once, so that bookings of the previous tab never stand under the new
  // one. The wait that follows also depends on it.
  expect(bookings.bookingList.items).toBeUndefined();
  await vi.waitFor(() => expect(bookings.bookingList.items).toBeDefined());
  // Only requests for lists count here: the app's start may still send others.
  const lists = backend.requests.flatMap(
    ({ query }) => new URLSearchParams(query).get('booking_status') ?? [],
  );
  // Three taps lead to one request: `accepted` is dropped, and the second tap on `ongoing` adds
  // nothing.
  expect(lists).toEqual(['ongoing']);
  // Comparing sets also fails for an empty list, which would otherwise pass unnoticed.
  expect(new Set(bookings.bookingList.items?.map(({ bookingStatus }) => bookingStatus))).toEqual(
    new Set(['ongoing']),
  );
});

/**
 * Starts the app as a customer and picks the first listed booking with this status. The returned
 * `shown` is not loaded yet, so a test can prepare the backend before it calls `load`.
 */
async function openBooking(status: string) {
  const app = await customerApp({ as: 'customer' });
  const list = app.find(ServiceBookingController);
  list.begin('all');
  await list.getAllBookingService();
  const id = list.bookingList.items?.find(({ bookingStatus }) => bookingStatus === status)?.id ?? '';
  const shown = new ShownBooking('regular', () => getBooking('regular', id));
  return { ...app, id, shown };
}

test('a page shows what becomes of its booking, and ends with it', async () => {
  const { find, shown, id } = await openBooking('pending');
  // `isAbout` limits the reloads to news that concerns this booking.
  const stop = follow(['booking'], () => shown.load(), shown.isAbout);
  await shown.load();
  expect(shown.booking?.bookingStatus).toBe('pending');
  // The cancelling goes through the controller and never touches `shown`, so the new status can
  // only arrive through the news.
  await find(BookingDetailsController).bookingCancel(id);
  await vi.waitFor(() => expect(shown.booking?.bookingStatus).toBe('canceled'));
  // Ends the subscription, so that news in later tests does not reload this booking.
  stop();
});

test('extra work that came with a booking stands while the newest can not be had', async () => {
  const { backend, shown, id } = await openBooking('ongoing');
  // Refuses only the separate request for extras. The booking itself still arrives, with the
  // extras it carries, and the load must not count as failed.
  backend.refuseNext(`/api/v1/customer/booking/${id}/extras`);
  await shown.load();
  expect(shown.booking?.extras?.length).toBeGreaterThan(0);
  expect(shown.details.failed).toBe(false);
});

test('extra work stays in sight while a booking that comes without it is loaded anew', async () => {
  const { backend, shown, id } = await openBooking('ongoing');
  await shown.load();
  // Kept so that the replacement can pass requests on; calling `network.fetch` inside it would
  // call itself without end.
  const { fetch } = network;
  network.fetch = async (request) => {
    const answer = await fetch(request);
    const body = await answer.json();
    delete body.content?.extras;
    return Response.json(body);
  };
  // Holding this answer back creates the moment under test: the new booking is there, but its
  // extras are not.
  const newest = backend.holdNext(`/api/v1/customer/booking/${id}/extras`);
  const known = shown.booking;
  const loading = shown.load();
  // `toBe` compares identity, so this waits until the booking has been replaced by a new object,
  // even if its content is equal.
  await vi.waitFor(() => expect(shown.booking).not.toBe(known));
  expect(shown.booking?.extras).toEqual(known?.extras);
  // Lets the load finish before the test ends.
  newest.release();
  await loading;
});

// Each lookup starts as `regular`, so the right kind can only come from the loaded answer.
test('a series and its dates are known as such, also when they are found by their number', async () => {
  const { find, backend } = await customerApp();
  // Only a date of a series has a `series_id`, which leads to the series one line further down.
  const date = backend.state.bookings.first((one) => one.series_id !== null);
  const series = backend.state.bookings.get(date?.series_id ?? '');
  const phone = backend.state.accounts.get(date?.customer_id ?? '')?.phone ?? '';
  const kindOf = async (number: unknown) => {
    const ask = () => find(BookingDetailsRepo).trackBookingDetails(String(number), phone);
    const shown = new ShownBooking('regular', ask);
    await shown.load();
    return shown.kind;
  };
  expect(await kindOf(series?.readable_id)).toBe('series');
  expect(await kindOf(date?.readable_id)).toBe('occurrence');
});

/** Starts the app with a completed booking of a service that still has the same price. */
async function withEarlierBooking(slug: string) {
  const app = await customerApp({ as: 'customer' });
  const { services, bookings } = app.backend.state;
  const service = services.all().find((one) => one.slug === slug);
  const list = app.find(ServiceBookingController);
  list.begin('completed');
  await list.getAllBookingService();
  // Takes a booking only if every line is for this service, so that booking it again brings a
  // single kind of service into the cart.
  const booked = list.bookingList.items?.find(({ id = '' }) =>
    bookings.get(id)?.lines.every((line) => line.service_id === service?.id),
  );
  // Fails with a clear reason when the test data changes, instead of later on a missing booking.
  if (!booked) throw new Error(`Nobody has booked ${slug}`);
  // Moves the customer to the zone of the booking's provider.
  savedAddress.write({ ...savedAddress.read(), zoneId: bookings.get(booked.id ?? '')?.zone_id });
  return { ...app, booked };
}

/** Answers the next question dialog, and returns its description. */
async function answer(agree: boolean) {
  // Throwing inside `waitFor` makes it try again, so this waits until a dialog lies on top.
  const dialog = await vi.waitFor(() => {
    const top = navigator.layers.at(-1);
    if (top?.kind !== 'dialog') throw new Error('Nothing is asked');
    return top;
  });
  // Reads the props from the React element itself, because nothing is rendered here.
  const question = dialog.view as { props: { description?: string; run?: () => Promise<unknown> } };
  const { run, description } = question.props;
  // A no closes the dialog without running anything. A yes runs the action first and closes with
  // `true` only if that did not return `false`.
  if (!agree) dialog.close(false);
  else if ((await run?.()) !== false) dialog.close(true);
  return description;
}

test('extra work that comes behind the question is not agreed to unseen', async () => {
  const { backend, shown, id } = await openBooking('ongoing');
  await shown.load();
  const extras = () => backend.state.extras.all((extra) => extra.booking_id === id);
  const [first] = extras().filter(({ status }) => status === 'pending');
  if (!first) throw new Error('Nothing waits for an answer');
  // Not awaited yet, since it finishes only after the questions are answered. The extra added next
  // is therefore unknown to the first question.
  const asked = askToApproveAll(shown);
  const late = backend.state.extras.add({ ...first, id: 'late', total: 5000 });
  // This yes covers only what the first question named. The late extra must bring a second
  // question, and the no to it leaves both extras pending.
  await answer(true);
  await answer(false);
  await asked;
  expect([first.status, late.status]).toEqual(['pending', 'pending']);
});

test('a yes in the chat is asked for only what it adds', async () => {
  await customerApp({ as: 'customer' });
  const extra = { quantity: 1, photo: undefined, unitPrice: 0 };
  const items = [
    { ...extra, total: 9000, status: 'rejected' },
    { ...extra, total: 800, status: 'pending' },
  ];
  // The total of 9800 includes 9000 that was rejected. A yes would add only the pending 800, so
  // the question has to name 800.
  void extraAnswers.approve({ items, total: 9800 }, async () => {});
  expect(await answer(false)).toBe('মোট: ৳৮০০');
});

test('who cancels from a list reads what goes back to the wallet', async () => {
  const { backend, id } = await openBooking('pending');
  const [booking] = backend.state.bookings.all((one) => one.id === id);
  // Adds 300 paid from the wallet, the amount that the question has to promise back.
  booking?.partial_payments.push({
    id: 'part',
    paid_with: 'wallet',
    paid_amount: 300,
    due_amount: 500,
    created_at: booking.created_at,
  });
  // Passes nothing but the id, so the amount in the question can not come from the caller.
  void askToCancel('regular', { id });
  expect(await answer(false)).toMatch(/^৳৩০০ আপনার ওয়ালেটে ফেরত যাবে/);
});

test('nothing is booked again while nobody knows what the cart holds', async () => {
  const { find, backend, booked, last } = await withEarlierBooking('sofa-cleaning');
  backend.fillCart('customer', 'deep-cleaning');
  // Every request for the cart fails from here on, so the app can not tell whether another kind of
  // service would be replaced.
  backend.always('/api/v1/customer/cart/list', { status: 500 });
  await find(ServiceBookingController).checkCartSubcategory(booked);
  expect(last('/rebook/cart-add')).toBeUndefined();
});

// Goes through three rounds with the same booking: a no, a yes whose request is refused, and a yes
// that works. Only the last may change the cart, so a failed attempt must not leave it empty.
test('booking again takes the place of another kind of service only after a yes, and only when it works', async () => {
  const { find, backend, booked } = await withEarlierBooking('sofa-cleaning');
  backend.fillCart('customer', 'deep-cleaning');
  // Reads the backend's carts instead of the app's copy, as the names of the services in all of
  // them.
  const inCart = () =>
    [...backend.state.carts.values()].flatMap(({ lines }) =>
      lines.map(({ service_id }) => backend.state.services.get(service_id)?.slug),
    );
  const bookAgain = () => find(ServiceBookingController).checkCartSubcategory(booked);
  // Left running, because it waits for the dialog that the next line answers.
  const refused = bookAgain();
  await answer(false);
  await refused;
  expect(inCart()).toEqual(['deep-cleaning']);

  backend.refuseNext('/api/v1/customer/rebook/cart-add');
  const failed = bookAgain();
  await answer(true);
  await failed;
  expect(inCart()).toEqual(['deep-cleaning']);

  const agreed = bookAgain();
  await answer(true);
  await agreed;
  expect(inCart()).toEqual(['sofa-cleaning']);
  // Waits for the app's own cart to finish loading, so that the request does not run on into the
  // next test.
  await vi.waitFor(() => expect(find(CartController).cart.loading).toBe(false));
});

test('what costs more by now is named as the earlier booking names it', async () => {
  const { find, backend, booked } = await withEarlierBooking('sofa-cleaning');
  const [line] = backend.state.bookings.get(booked.id ?? '')?.lines ?? [];
  if (!line) throw new Error('Nothing was booked');
  // Lowers the price paid at the time to 1, so that the current price is higher and the sheet
  // about it opens.
  line.service_cost = 1;
  void find(ServiceBookingController).checkCartSubcategory(booked);
  const sheet = await vi.waitFor(() => {
    const top = navigator.layers.at(-1);
    if (top?.kind !== 'sheet') throw new Error('Nothing is said');
    return top.view as { props: { services: Parameters<typeof variantOf>[0][] } };
  });
  const names = sheet.props.services.map(variantOf);
  // Looks for any character of the Bengali block, which a name taken from an internal key would
  // not contain.
  expect(names.join('')).toMatch(/[ঀ-৿]/);
});

test('what is done with a booking is done, also when nobody hears of it', async () => {
  const { find, backend, shown, id } = await openBooking('ongoing');
  const { bookings, extras } = backend.state;
  await shown.load();
  const asked = shown.booking?.extras?.filter(isPending) ?? [];
  const [first] = asked;
  if (!first) throw new Error('Nothing waits for an answer');
  // The backend still carries out the request, but the app gets no answer. `respond` must
  // nevertheless report success, and the stored status shows that it is true.
  loseAnswer('/reject');
  expect(await find(CuExtraController).respond(id, [first], false, 'না')).toBe(true);
  expect(extras.get(first.id ?? '')?.status).toBe('rejected');

  const controller = find(BookingDetailsController);
  const owner = backend.state.accountBy('01711000001')?.id;
  // Finds one of the customer's bookings by status, either a date of a series or a booking on its
  // own: `!!one.series_id` is true only for a date.
  const mine = (status: string, isDate: boolean) =>
    bookings.first(
      (one) => one.customer_id === owner && one.booking_status === status && !!one.series_id === isDate,
    );
  // Both ways of cancelling are covered, since a single date goes through `subBookingCancel` and a
  // whole booking through `bookingCancel`.
  const [whole, date] = [mine('pending', false), mine('accepted', true)];
  loseAnswer(whole?.id);
  expect(await controller.bookingCancel(whole?.id ?? '')).toBe(true);
  loseAnswer(date?.id);
  expect(await controller.subBookingCancel(date?.id ?? '')).toBe(true);
  expect([whole?.booking_status, date?.booking_status]).toEqual(['canceled', 'canceled']);
});

// An accepted booking names its serviceman only while he is active, an ongoing one also when he is
// not. If there are dates, the next one decides: with an inactive man, `ongoing` plus a next date
// of `accepted` names nobody.
test.each([
  ['accepted', true, undefined, 'm'],
  ['accepted', false, undefined, undefined],
  ['ongoing', false, undefined, 'm'],
  ['ongoing', false, 'accepted', undefined],
  ['ongoing', false, 'ongoing', 'm'],
] as const)(
  'of a booking that is %s, a man who works (%s) is named, with a next date that is %s, as %s',
  (bookingStatus, isActive, next, id) => {
    // Without a next date there are no repeats at all. Otherwise a completed date comes first,
    // which must be passed over to reach the next one.
    const repeats = next && [{ bookingStatus: 'completed' as const }, { bookingStatus: next }];
    const serviceman = { user: { id: 'm', isActive } };
    expect(currentServiceman({ bookingStatus, serviceman, repeats })?.user?.id).toBe(id);
  },
);
