/*
 * Takes bookings from the cart to finished work and checks what is said, owed and paid on the way:
 * single bookings, series of dates, coupons, plans, bank transfers, payment pages and posts with
 * offers. Requests go through the HTTP interface, while the state is changed directly where a
 * situation would be long to reach. Many sums rest on one service: a kitchen cleaning costs 1200,
 * 5 % tax and a fee of 20, thus 1280, and two cost 2540. The helpers further down open a payment
 * page or prepare a booking that is paid by transfer.
 */
import { expect, test } from 'vitest';

import type { Backend } from './backend.ts';
import { at, day, dayOf, wall } from './clock.ts';
import { amounts, approvedExtras } from './records/bookings.ts';
import { rounded, sum } from './records/money.ts';
import { couponOf, currentPlan, remainingUses } from './rules/cart.ts';
import { dueOf, payAll } from './rules/pay.ts';
import { startPackage, startPlan } from './rules/plans.ts';
import type { Booking } from './tables/bookings.ts';
import type { Service } from './tables/catalogue.ts';
import { dhakaAddress, order, setUp } from './test-caller.ts';

/**
 * The part of the answer to a new booking that the tests read.
 */
interface Placed {
  booking_id: string;
  readable_id: number;
}
/**
 * The part of a booking's details that the tests read. `repeats` holds the dates of a series.
 */
interface Shown {
  booking_status: string;
  total_booking_amount: number;
  booking_otp: string | null;
  is_paid: number;
  additional_charge: number;
  repeats: { id: string; total_booking_amount: number; booking_status: string }[];
}

/** Returns the details of a bKash transfer, encoded as the app sends them. */
const proofOf = (sender: string) =>
  Buffer.from(JSON.stringify([{ 'যে নম্বর থেকে পাঠিয়েছেন': sender, 'ট্রানজেকশন নম্বর': 'A1' }])).toString(
    'base64',
  );

test('a booking goes from the customer to the provider, the serviceman and back', async () => {
  const { backend, as } = setUp();
  const [customer, provider, serviceman] = [as('01711000004'), as('provider'), as('serviceman')];
  backend.pushes.follow('phone-of-customer', 'customer');
  await customer('POST', '/api/v1/customer/update/fcm-token', { fcm_token: 'phone-of-customer' });
  // Two pieces, so the price below is twice 1200 before tax and fee.
  backend.fillCart('01711000004', 'kitchen-cleaning', 2);
  const placed = await customer('POST', '/api/v1/customer/booking/request/send', order);
  expect(placed.response_code).toBe('booking_place_success_200');
  const { booking_id } = placed.content as Placed;
  const business = backend.state.businessOf(backend.state.accountBy('01711000002')!)!;
  expect(backend.socket.emitted).toContainEqual({
    channel: `private-provider.${business.id}`,
    event: 'booking.requested',
    data: { booking_id, readable_id: (placed.content as Placed).readable_id },
  });

  const accept = () =>
    provider('PUT', `/api/v1/provider/booking/request-accept/${booking_id}`, { method: 'put' });
  expect((await accept()).response_code).toBe('status_update_success_200');
  // A second tap on the button gets a code of its own, so the app can tell that the booking was
  // already taken.
  expect((await accept()).response_code).toBe('booking_already_accepted_200');
  const man = backend.state.servicemanOf(backend.state.accountBy('01711000003')!)!;
  const assigned = await provider('POST', `/api/v1/provider/booking/assign-serviceman/${booking_id}`, {
    serviceman_id: man.id,
  });
  expect(assigned.response_code).toBe('serviceman_assign_success_200');
  // Once a provider has accepted, the customer can no longer cancel this way. The refusal has the
  // same code as the repeated acceptance above.
  expect(
    (
      await customer('POST', `/api/v1/customer/booking/status-update/${booking_id}`, {
        booking_status: 'canceled',
      })
    ).response_code,
  ).toBe('booking_already_accepted_200');

  const extra = { items: [{ name: 'Hood', quantity: 1, unit_price: 300 }], send_in_chat: true };
  // The serviceman proposes extra work, and it counts in the total after the customer has approved
  // it with the next request.
  await serviceman('POST', `/api/v1/serviceman/booking/${booking_id}/extras`, extra);
  await customer('POST', `/api/v1/customer/booking/${booking_id}/extras/approve-all`, {});

  // Sends a change of status as a form with a photo, as it comes from a phone. The code stays
  // empty for steps that don't need one.
  const step = (booking_status: string, booking_otp = '') => {
    const form = new FormData();
    form.set('booking_status', booking_status);
    form.set('booking_otp', booking_otp);
    form.append('evidence_photos[]', new File(['x'], 'after.png'));
    return serviceman('POST', `/api/v1/serviceman/booking/status-update/${booking_id}`, form);
  };
  const seen = async () => (await customer('GET', `/api/v1/customer/booking/${booking_id}`)).content as Shown;
  await step('ongoing');
  // A wrong code is refused with HTTP status 200 and `default_403` in the body, so both are
  // checked, and the booking must still be under way afterwards.
  expect(await step('completed', '000000')).toMatchObject({ status: 200, response_code: 'default_403' });
  expect((await seen()).booking_status).toBe('ongoing');
  // The right code comes from the customer's view of the booking, as he would read it out to the
  // serviceman.
  expect((await step('completed', (await seen()).booking_otp ?? '')).response_code).toBe(
    'status_update_success_200',
  );
  // Total: 2 × 1200, 5 % tax, the fee of 20 and the extra charge of 300.
  expect(await seen()).toMatchObject({
    booking_status: 'completed',
    is_paid: 1,
    total_booking_amount: 2840,
    additional_charge: 300,
  });
  expect(backend.pushes.sent.some((push) => 'token' in push && push.token === 'phone-of-customer')).toBe(
    true,
  );
});

test.each([
  ['another business has taken', 'accepted'],
  ['its customer has cancelled', 'canceled'],
])('who was offered a booking hears that %s it', async (_, booking_status) => {
  const { backend, as } = setUp();
  const customer = as('01711000004');
  backend.fillCart('01711000004', 'kitchen-cleaning');
  const { booking_id } = (await customer('POST', '/api/v1/customer/booking/request/send', order))
    .content as Placed;
  // Lists the provider channels that got an event, with one entry for each time it was sent.
  const told = (event: string) =>
    backend.socket.emitted.flatMap((one) =>
      one.event === event && one.channel.startsWith('private-provider') ? one.channel : [],
    );
  const offered = told('booking.requested');
  // With a single business the comparison below would say nothing about those who didn't get the
  // booking.
  expect(offered.length).toBeGreaterThan(1);
  if (booking_status === 'canceled')
    await customer('POST', `/api/v1/customer/booking/status-update/${booking_id}`, { booking_status });
  else
    await as('provider')('PUT', `/api/v1/provider/booking/request-accept/${booking_id}`, { method: 'put' });
  // The same businesses that were offered the booking hear of its end, each exactly as often. The
  // order in which they are told doesn't matter, hence the sorting.
  expect(told('booking.updated').toSorted()).toEqual(offered.toSorted());
});

// Each case changes the server after the cart was filled and the provider chosen. The booking must
// then be checked against the present state, not against what held when the cart was made.
test.each<[string, (backend: Backend) => unknown, RegExp]>([
  [
    'a service that was switched off',
    ({ state }) =>
      Object.assign(state.services.first((one) => one.slug === 'kitchen-cleaning') ?? {}, { is_active: 0 }),
    /^Your cart is empty$/,
  ],
  [
    'work that its provider has given up',
    ({ state }) => {
      for (const row of state.subscribed.all()) row.is_subscribed = 0;
    },
    /^This provider does not take this kind of work now$/,
  ],
  [
    'a provider who has ended his package',
    (backend) => {
      const { state } = backend;
      const business = state.businessOf(state.accountBy('01711000002')!)!;
      // Starts a package first, so that there is a subscription to cancel in the next line.
      startPackage(backend, business, state.packages.all()[0]!, 'subscription_purchase', 'bkash');
      for (const row of state.packageSubscriptions.all()) row.is_canceled = 1;
    },
    /^This provider is not taking bookings now$/,
  ],
])('%s is not booked from an older cart', async (_, change, reason) => {
  const { backend, as } = setUp();
  const customer = as('01711000004');
  backend.fillCart('01711000004', 'kitchen-cleaning');
  const provider_id = backend.state.businessOf(backend.state.accountBy('01711000002')!)?.id;
  // The choice is made while the provider still takes the work. That makes the refusal below
  // depend on `change` alone.
  await customer('POST', '/api/v1/customer/cart/update/provider', { provider_id });
  change(backend);
  const { status, errors } = await customer('POST', '/api/v1/customer/booking/request/send', order);
  expect([status, errors[0]?.message]).toEqual([400, expect.stringMatching(reason)]);
});

// Three ways in which a line in the cart can lose what it refers to: its variant is gone, its
// service is switched off, or no zone has a price for it.
test.each<[string, (service: Service) => unknown]>([
  ['a variant that is no longer sold', (service) => service.variants.shift()],
  ['a service that was switched off', (service) => Object.assign(service, { is_active: 0 })],
  [
    'a service that left the area',
    (service) => {
      for (const variant of service.variants) variant.prices = {};
    },
  ],
])('%s leaves the cart, with who was chosen for it, and the next thing can be booked', async (_, change) => {
  const { backend, as } = setUp();
  const customer = as('01711000004');
  const { state } = backend;
  const cart = async () => (await customer('GET', '/api/v1/customer/cart/list?limit=100&offset=1')).content;
  const provider_id = state.businessOf(state.accountBy('01711000002')!)?.id;
  backend.fillCart('01711000004', 'kitchen-cleaning');
  await customer('POST', '/api/v1/customer/cart/update/provider', { provider_id });
  // Takes the id of the line before the change, since the cart doesn't list the line afterwards.
  const { id } = state.carts.get(state.accountBy('01711000004')!.id)!.lines[0]!;
  change(state.services.first((one) => one.slug === 'kitchen-cleaning')!);
  expect(await cart()).toMatchObject({ cart: { data: [] }, total_cost: 0 });
  // The old id is refused when an app that still shows the line tries to change its quantity.
  const more = await customer('POST', `/api/v1/customer/cart/update-quantity/${id}`, { quantity: '2' });
  expect(more.status).toBe(400);

  const fan = state.services.first((one) => one.slug === 'fan-repair')!;
  const line = { service_id: fan.id, variant_key: fan.variants[0]?.key, quantity: '1' };
  expect((await customer('POST', '/api/v1/customer/cart/add', line)).status).toBe(200);
  // The provider was chosen for the line that is gone. If the choice stayed, it would apply to the
  // fan repair, which nobody asked him for.
  expect(await cart()).toMatchObject({ cart: { data: [{ service_id: fan.id, provider: null }] } });
});

test('a booking cancelled before the chosen provider answered still names him among the last ones', async () => {
  const { backend, as } = setUp();
  const customer = as('01711000004');
  const provider_id = backend.state.businessOf(backend.state.accountBy('01711000002')!)?.id;
  backend.fillCart('01711000004', 'kitchen-cleaning');
  await customer('POST', '/api/v1/customer/cart/update/provider', { provider_id });
  await customer('POST', '/api/v1/customer/booking/request/send', order);
  // The newest booking is the last one in the table.
  const { id } = backend.state.bookings.all().at(-1)!;
  await customer('POST', `/api/v1/customer/booking/status-update/${id}`, { booking_status: 'canceled' });
  const { content } = await customer('GET', '/api/v1/customer/booking/rebooking/list?limit=1&offset=1');
  // He never accepted, so the booking has only been offered to him. The list of earlier bookings
  // must still show him as its provider.
  expect(content).toMatchObject({ data: [{ id, provider: { id: provider_id } }] });
});

test('who has closed his account is no longer asked for a booking', async () => {
  const { backend, as } = setUp();
  const customer = as('01711000004');
  backend.fillCart('01711000004', 'kitchen-cleaning');
  const provider_id = backend.state.businessOf(backend.state.accountBy('01711000002')!)?.id ?? '';
  await customer('POST', '/api/v1/customer/cart/update/provider', { provider_id });
  // The cart still holds the id of this business. Booking must cope with an id that leads nowhere,
  // and it goes through without him.
  backend.state.businesses.delete(provider_id);
  expect((await customer('POST', '/api/v1/customer/booking/request/send', order)).status).toBe(200);
});

// Three ways to take a job away from its serviceman: assigning nobody, cancelling it and deleting
// it.
test.each([
  ['POST', '/assign', { serviceman_id: null }],
  ['POST', '/status', { status: 'canceled' }],
  ['DELETE', '', {}],
])('a serviceman hears that a direct job is no longer his: %s %s', async (method, path, body) => {
  const { backend, as } = setUp();
  const account = backend.state.accountBy('01711000003')!;
  const man = backend.state.servicemanOf(account);
  const job = backend.state.crmJobs.first((one) => one.serviceman_id === man?.id && one.status === 'pending');
  const heard = () => backend.state.notifications.all((one) => one.to === account.id).length;
  const before = heard();
  await as('provider')(method, `/api/v1/provider/crm/jobs/${job?.id}${path}`, body);
  // Exactly one more message: none would leave him unaware, and two would tell him the same thing
  // twice.
  expect(heard()).toBe(before + 1);
});

test('who pays online after something was added has paid for that as well; what comes later is paid in cash', async () => {
  const { backend, as } = setUp();
  const [customer, provider] = [as('01711000004'), as('provider')];
  // Uses `booking_id`, which is declared further down. That works because `add` is first called
  // after the booking was placed.
  const add = async (unit_price: number) => {
    const extra = { items: [{ name: 'Hood', quantity: 1, unit_price }], send_in_chat: false };
    await provider('POST', `/api/v1/provider/booking/${booking_id}/extras`, extra);
    await customer('POST', `/api/v1/customer/booking/${booking_id}/extras/approve-all`, {});
  };
  backend.fillCart('01711000004', 'kitchen-cleaning');
  const { booking_id } = (await customer('POST', '/api/v1/customer/booking/request/send', order))
    .content as Placed;
  await provider('PUT', `/api/v1/provider/booking/request-accept/${booking_id}`, { method: 'put' });
  await add(300);
  // Enough for the whole sum that is due now: 1280 for the booking and 300 for the extra work.
  Object.assign(backend.state.accountBy('01711000004') ?? {}, { wallet_balance: 5000 });
  const change = { booking_id, payment_method: 'wallet_payment', is_partial: 0 };
  await customer('POST', '/api/v1/customer/booking/switch-payment-method', change);
  const { content } = await customer('GET', `/api/v1/customer/booking/${booking_id}`);
  // Nothing remains to be paid, so the 300 were part of what the wallet paid.
  expect(content).toMatchObject({ is_paid: 1, additional_charge: 0 });

  await add(200);
  const { account } = backend.state.businessOf(backend.state.accountBy('01711000002')!)!;
  // A copy, because the server changes the account object itself and the difference would
  // otherwise be 0.
  const before = { ...account };
  for (const booking_status of ['ongoing', 'completed'])
    await provider('POST', `/api/v1/provider/booking/status-update/${booking_id}`, {
      booking_status,
      booking_otp: (content as Shown).booking_otp,
    });
  // Only the 200 that were added after the payment pass through the provider's hands in cash.
  expect(rounded(account.received_balance - before.received_balance)).toBe(200);
  // The rest was paid online, so the provider's part of it is owed to him instead.
  expect(account.account_receivable).toBeGreaterThan(before.account_receivable);
});

// Each booking starts with two pieces for 2540. Going down to one makes it 1280, so 1260 go back
// to the customer's wallet. After a cash payment the business holds that money and owes it; after
// an online payment it doesn't. Going up to four and back to two ends at the price already paid,
// so nothing moves.
test.each([
  ['cash', [1], { refund: 1260, owed: 1260 }],
  ['online', [1], { refund: 1260, owed: 0 }],
  ['online', [4, 2], { refund: 0, owed: 0 }],
  ['partly in cash', [], { refund: 0, owed: 0 }],
] as const)(
  'who paid %s, had the quantity changed to %j and then adds 300 owes just that',
  async (way, counts, money) => {
    const { backend, as } = setUp();
    const [customer, provider] = [as('01711000004'), as('provider')];
    const account = backend.state.accountBy('01711000004')!;
    // A balance of 500 is less than the 2540 due, so the wallet can pay only a part. The other
    // amount is more than enough.
    account.wallet_balance = way === 'partly in cash' ? 500 : 50_000;
    backend.fillCart('01711000004', 'kitchen-cleaning', 2);
    const payment_method = way === 'online' ? 'wallet_payment' : 'cash_after_service';
    const placing = { ...order, payment_method, is_partial: way === 'partly in cash' ? 1 : 0 };
    const placed = await customer('POST', '/api/v1/customer/booking/request/send', placing);
    const booking = backend.state.bookings.get((placed.content as Placed).booking_id)!;
    await provider('PUT', `/api/v1/provider/booking/request-accept/${booking.id}`, { method: 'put' });
    // Stands for the moment when the cash is handed over, so that the edits below meet a booking
    // that is paid in full.
    if (!booking.is_paid) payAll(backend, booking, 'cash_after_service');

    const business = backend.state.businesses.get(booking.provider_id!)!.account;
    const before = [account.wallet_balance, business.account_payable] as const;
    for (const quantity of counts) {
      // Reads the line afresh for each count, so that the second edit builds on the first.
      const service_info = JSON.stringify([{ ...booking.lines[0], quantity }]);
      const edit = { booking_id: booking.id, service_info };
      await provider('POST', '/api/v1/provider/booking/service/edit/update-booking', edit);
    }
    expect({
      refund: rounded(account.wallet_balance - before[0]),
      owed: rounded(business.account_payable - before[1]),
    }).toEqual(money);
    const extra = { items: [{ name: 'Hood', quantity: 1, unit_price: 300 }], send_in_chat: false };
    await provider('POST', `/api/v1/provider/booking/${booking.id}/extras`, extra);
    await customer('POST', `/api/v1/customer/booking/${booking.id}/extras/approve-all`, {});
    const { content } = await customer('GET', `/api/v1/customer/booking/${booking.id}`);
    const { additional_charge } = content as Shown;
    // What remains is read in two ways: with partial payments it is worked out from them,
    // otherwise it is the additional charge. Either way just the extra 300 are left.
    expect(booking.partial_payments.length > 0 ? dueOf(backend, booking) : additional_charge).toBe(300);
  },
);

// Checks every business in the sample data for two rules of the books. Money it has received or
// withdrawn, plus what is owed to it, less what it owes, equals its part of all its bookings. And
// the balance of `account_receivable` is the sum of its recorded movements.
test('what a business has earned is in its hands or owed to it, to the poisha', () => {
  const { state } = setUp().backend;
  for (const { id, account } of state.businesses.all()) {
    const earned = state.splits.all((split) => split.provider_id === id);
    const [taken, owed] = [
      account.received_balance + account.total_withdrawn,
      account.account_receivable + account.balance_pending - account.account_payable,
    ];
    expect(rounded(taken + owed)).toBe(sum(earned, (split) => split.provider_earning));
    // A movement names its account on one side or the other, so the first of the two that is set
    // decides.
    const moved = state.movements.all(
      (row) => row.owner === id && (row.from_user_account ?? row.to_user_account) === 'account_receivable',
    );
    expect(sum(moved, ({ credit, debit }) => credit - debit)).toBe(account.account_receivable);
  }
});

test('a discount makes a booking free at most, and not what is added to it', () => {
  const { state } = setUp().backend;
  // Series are left out here, as their price comes from their dates.
  for (const booking of state.bookings.all(({ repeat }) => !repeat)) {
    // Far more than any booking costs. The total must stop at the price of the approved extra work
    // and not go below it or become negative.
    booking.referral_discount = 1_000_000;
    expect(amounts(state, booking).total).toBe(approvedExtras(state, booking));
  }
});

test('a series costs what its days cost, and a date that was called off stays so when somebody takes it', async () => {
  const { backend, as } = setUp();
  const customer = as('01711000004');
  backend.fillCart('01711000004', 'kitchen-cleaning');
  await customer('POST', '/api/v1/customer/coupon/apply', { coupon_code: 'prothom' });
  const cart = (await customer('GET', '/api/v1/customer/cart/list')).content as { total_cost: number };
  // The usual 1280, less 100 from the coupon.
  expect(cart.total_cost).toBe(1180);
  // A series can be paid in cash even if cash is switched off for single bookings.
  backend.configuration('customer').cash_after_service = 0;
  const dates = JSON.stringify(
    [30, 31, 32].map((days) => ({ date: `${dayOf(Date.now() + days * day)} 09:30:00` })),
  );
  const placed = await customer('POST', '/api/v1/customer/booking/request/send', {
    ...order,
    service_type: 'repeat',
    booking_type: 'daily',
    dates,
  });
  const { booking_id } = placed.content as Placed;
  const series = (await customer('GET', `/api/v1/customer/booking/${booking_id}`)).content as Shown;
  // Only the first date has the fee of 20 and the coupon: 1200 + 60 + 20 - 100 = 1180. The others
  // cost 1200 + 60 = 1260 each, and together that makes 3700.
  expect(series.repeats.map((one) => one.total_booking_amount)).toEqual([1180, 1260, 1260]);
  expect(series.total_booking_amount).toBe(3700);

  const [, second] = series.repeats;
  await customer('POST', `/api/v1/customer/booking/single-repeat-cancel/${second?.id}`, {});
  await as('provider')('PUT', `/api/v1/provider/booking/request-accept/${booking_id}`, { method: 'put' });
  const taken = (await customer('GET', `/api/v1/customer/booking/${booking_id}`)).content as Shown;
  // Accepting the series accepts its dates one by one, and must pass over the one that was
  // cancelled before.
  expect(taken.repeats.map((one) => one.booking_status)).toEqual(['accepted', 'canceled', 'accepted']);
});

test('a member’s series comes to what its dates do, in its log, on its invoice and in what the plan has saved', async () => {
  const { backend, as } = setUp();
  const { state } = backend;
  const phone = '01711000004';
  const [customer, provider] = [as(phone), as('provider')];
  const account = state.accountBy(phone)!;
  const [plan] = state.customerPlans.all();
  // Makes the customer a member, so that each date also has a discount from the plan.
  if (plan) startPlan(backend, account.id, plan, 'wallet', null);
  backend.fillCart(phone, 'kitchen-cleaning');
  await customer('POST', '/api/v1/customer/coupon/apply', { coupon_code: 'shuvo10' });
  const { booking_id } = (
    await customer('POST', '/api/v1/customer/booking/request/send', {
      ...order,
      service_type: 'repeat',
      booking_type: 'custom',
      dates: JSON.stringify(
        [30, 31, 33, 36].map((days) => ({ date: `${dayOf(Date.now() + days * day)} 09:30` })),
      ),
    })
  ).content as Placed;
  await provider('PUT', `/api/v1/provider/booking/request-accept/${booking_id}`, { method: 'put' });
  // These are the server's own rows, not copies, so the later checks see what the edits below
  // change in them.
  const dates = state.bookings.all((one) => one.series_id === booking_id);
  const coupon = state.coupons.first((one) => one.coupon_code === 'SHUVO10')!;
  const uses = () => remainingUses(state, account.id, coupon);
  // The coupon takes 10 % of 1200, thus 120. It can be used three times, so the fourth date gets
  // nothing and no use is left.
  expect([dates.map(couponOf), uses()]).toEqual([[120, 120, 120, 0], 0]);

  const [, second, third] = dates;
  await customer('POST', `/api/v1/customer/booking/single-repeat-cancel/${second?.id}`, {});
  const told = () => state.notifications.all((one) => one.to === account.id).length;
  // Edits the third date and returns how many messages the customer got for it.
  const save = async (quantity: number) => {
    const before = told();
    const [{ service_id, variant_key } = {}] = third?.lines ?? [];
    await provider('POST', '/api/v1/provider/booking/repeat/service/edit/update-booking', {
      booking_id,
      booking_repeat_id: third?.id,
      service_info: JSON.stringify([{ service_id, variant_key, quantity }]),
    });
    return told() - before;
  };
  // Saving the quantity it already has changes nothing and tells nobody. Going from 1 to 3 sends
  // one message.
  expect([await save(1), await save(3)]).toEqual([0, 1]);
  // The cancelled date has given its use of the coupon back. The log has a single entry, so saving
  // without a change left none.
  expect([uses(), state.bookings.get(booking_id)?.repeat?.changes]).toMatchObject([
    1,
    [{ booking_repeat_id: third?.id, old_quantity: 1, new_quantity: 3 }],
  ]);

  const standing = dates.filter((one) => one !== second);
  const { content: me } = await customer('GET', '/api/v1/customer/info');
  // What the plan has saved leaves out the cancelled date and includes the edited one at its new
  // price. The whole series counts as one order.
  expect(me).toMatchObject({
    current_plan_total_saved: sum(standing, (one) => one.pro_discount),
    current_plan_total_orders: 1,
  });
  // Moves the first date, so the invoice has to print the time of that date as it is now.
  Object.assign(dates[0]!, { service_schedule: '2027-01-05 16:00:00' });
  const answer = await backend.app.fetch(
    new Request(`http://stand-in/admin/booking/customer-fullbooking-invoice/${booking_id}/en`),
  );
  const invoice = await answer.text();
  expect(invoice).toContain('<p>2027-01-05 16:00:00</p>');
  // Collects the amounts on the invoice in their order, negative ones included, so that discounts
  // count against the rest.
  const rows = [...invoice.matchAll(/৳(-?[\d.]+)/g)].map(([, amount]) => Number(amount));
  const total = sum(standing, (one) => amounts(state, one).total);
  // `pop` runs first and takes the total off the end. What remains are the rows above it, which
  // must add up to that same total.
  expect([rows.pop(), sum(rows, (amount) => amount)]).toEqual([total, total]);
});

test('a coupon is listed as active on its days only, and as expired after them', async () => {
  const { backend, as } = setUp();
  const [coupon] = backend.state.coupons.all();
  // Moves the coupon's period to the given days from today and returns whether it is listed as
  // active and as expired.
  const listed = async (from: number, to: number) => {
    const [start_date, end_date] = [from, to].map((days) => dayOf(backend.now() + days * day));
    Object.assign(backend.state.discounts.get(coupon!.discount_id)!, { start_date, end_date });
    const { content } = await as('customer')('GET', '/api/v1/customer/coupon?limit=100&offset=1');
    const { active_coupons, expired_coupons } = content as Record<string, { data: { id: string }[] }>;
    return [active_coupons, expired_coupons].map((page) => page?.data.some(({ id }) => id === coupon?.id));
  };
  // The last day still counts, so a period that ends today is active. One that hasn't begun is in
  // neither list, and one that ended yesterday is in the expired one.
  expect([await listed(-7, 0), await listed(7, 14), await listed(-7, -1)]).toEqual([
    [true, false],
    [false, false],
    [false, true],
  ]);
});

test('a coupon that comes with the plan never takes the place of a better discount', async () => {
  const { backend, as } = setUp();
  const { state } = backend;
  const phone = '01711000004';
  const customer = as(phone);
  const [plan] = state.customerPlans.all();
  if (plan) startPlan(backend, state.accountBy(phone)!.id, plan, 'wallet', null);
  const coupon = state.coupons.first((one) => one.coupon_code === 'BORO500')!;
  // Turns an ordinary coupon into one that comes with the plan, which competes with the plan's own
  // discount.
  coupon.coupon_type = 'pro_member';
  const discount = Object.assign(state.discounts.get(coupon.discount_id)!, { min_purchase: 0 });
  // Sets what the coupon takes off, then tries to apply it to the cart as it stands.
  const apply = async (off: number) => {
    discount.discount_amount = off;
    return (await customer('POST', '/api/v1/customer/coupon/apply', { coupon_code: 'boro500' })).status;
  };
  // Adds one more piece and returns which benefit the cart uses now, and its amount.
  const add = async () => {
    backend.fillCart(phone, 'kitchen-cleaning');
    const { content } = await customer('GET', '/api/v1/customer/cart/list');
    const { pro_benefit_type, pro_discount_amount } = content as Record<string, unknown>;
    return [pro_benefit_type, pro_discount_amount];
  };
  // The plan takes 5 % off: 60 for one piece at 1200. A coupon of 50 is worse and is refused; one
  // of 125 is better and is accepted.
  expect([await add(), await apply(50), await apply(125)]).toEqual([['discount', 60], 400, 200]);
  // With two pieces the plan would give 120, so the coupon of 125 stays. With three it gives 180,
  // and the cart goes back to the discount without being asked.
  expect([await add(), await add()]).toEqual([
    ['coupon', 125],
    ['discount', 180],
  ]);
});

test('a guest books, and the account he asks for owns the booking', async () => {
  const { backend, guest, nobody } = setUp();
  const call = guest('guest-9');
  backend.fillCart('guest-9', 'fan-repair');
  const info = {
    first_name: 'Oishi',
    phone: '+8801999000222',
    password: 'abcdefgh',
    confirm_password: 'abcdefgh',
  };
  // The details of the new account travel as JSON inside a field of the booking. The answer then
  // has a token with which the guest is signed in.
  const placed = await call('POST', '/api/v1/customer/booking/request/send', {
    ...order,
    new_user_info: JSON.stringify(info),
  });
  const { token, readable_id, booking_id } = placed.content as Placed & { token: string };
  // The booking belongs to the new account and no longer to the guest's id.
  expect(backend.accountOf(token)?.id).toBe(backend.state.bookings.get(booking_id)?.customer_id);
  const track = (phone: string) => nobody('POST', `/api/v1/customer/booking/track/${readable_id}`, { phone });
  // Somebody without a session finds a booking by its short number only together with the phone of
  // its contact person. A wrong phone gets the same answer as a booking that doesn't exist.
  expect((await track(dhakaAddress.contact_person_number)).status).toBe(200);
  expect((await track('+8801000000000')).status).toBe(404);
});

test('whoever works for a guest learns neither his code nor the id that would open it', async () => {
  const { backend, as, guest } = setUp();
  const [provider, serviceman] = [as('provider'), as('serviceman')];
  backend.fillCart('guest-9', 'kitchen-cleaning');
  const placed = await guest('guest-9')('POST', '/api/v1/customer/booking/request/send', order);
  const { booking_id, readable_id } = placed.content as Placed;
  await provider('PUT', `/api/v1/provider/booking/request-accept/${booking_id}`, { method: 'put' });
  const serviceman_id = backend.state.servicemanOf(backend.state.accountBy('01711000003')!)?.id;
  // Assigned, so that the serviceman's pages show the booking too and are covered by the loop
  // below.
  await provider('POST', `/api/v1/provider/booking/assign-serviceman/${booking_id}`, { serviceman_id });

  const body = { phone: dhakaAddress.contact_person_number };
  const track = `/api/v1/customer/booking/track/${readable_id}`;
  // The guest's own view has both his id and the code of six digits. It gives the values that
  // mustn't appear anywhere else.
  const own = (await guest('guest-9')('POST', track, body)).content as Shown;
  expect(own).toMatchObject({ customer_id: 'guest-9', booking_otp: expect.stringMatching(/^\d{6}$/) });
  for (const answer of [
    await guest('guest-8')('POST', track, body),
    await provider('POST', track, body),
    await provider('GET', `/api/v1/provider/booking/${booking_id}`),
    await provider('POST', '/api/v1/provider/booking', { booking_status: 'accepted', service_type: 'all' }),
    await serviceman('GET', `/api/v1/serviceman/booking/detail/${booking_id}`),
    await serviceman('GET', '/api/v1/serviceman/booking/list?booking_status=accepted'),
  ]) {
    const text = JSON.stringify(answer);
    // Makes sure that the answer is about this booking. Otherwise an empty list or a refusal would
    // pass the next check.
    expect(text).toContain(booking_id);
    expect(text).not.toMatch(new RegExp(`guest-9|${own.booking_otp}`));
  }
});

/** Opens the page on which a customer pays for a cart with one service. */
function openPaymentPage({ backend, zone }: Pick<ReturnType<typeof setUp>, 'backend' | 'zone'>) {
  backend.fillCart('01711000004', 'kitchen-cleaning');
  // The page takes the payer's account id, encoded as base64url, as its access token.
  const payer = Buffer.from(backend.state.accountBy('01711000004')?.id ?? '').toString('base64url');
  const address = Buffer.from(JSON.stringify(dhakaAddress)).toString('base64');
  // The address of the page carries everything needed for the booking. An encoded `null` stands
  // for a customer who doesn't ask for a new account.
  const page = `http://stand-in/payment?payment_method=bkash&access_token=${payer}&zone_id=${zone}&service_schedule=${order.service_schedule}&service_address_id=&callback=http://stand-in&service_address=${address}&new_user_info=${btoa('null')}&is_partial=0&payment_platform=app&service_location=customer`;
  return openPage(backend, page);
}

/**
 * Loads a payment page and returns its price, its transaction and `press`, which sends the page's
 * form with one outcome. `press` gives the address to which the server redirects, or an empty text
 * if it doesn't.
 */
async function openPage(backend: Backend, page: string) {
  const html = await (await backend.app.fetch(new Request(page))).text();
  // Reads name and value of each hidden field that isn't empty, so the form goes back as a browser
  // would send it. The whole match is dropped, which leaves pairs.
  const fields = [...html.matchAll(/type="hidden" name="(\w+)" value="([^"]+)"/g)].map(
    ([, ...field]) => field,
  );
  const press = async (outcome: string) => {
    const body = new URLSearchParams([...fields, ['outcome', outcome]]);
    const response = await backend.app.fetch(new Request(page, { method: 'POST', body }));
    return response.headers.get('location') ?? '';
  };
  const { transaction = '' } = Object.fromEntries(fields) as Record<string, string>;
  // The first amount on the page is taken as its price. It is `NaN` if the page shows none, which
  // fails a comparison.
  return { price: Number(/৳([\d.]+)/.exec(html)?.[1]), transaction, press };
}

test('the payment page books the cart once, however often it is sent', async () => {
  const { backend, as, zone } = setUp();
  const customer = as('01711000004');
  const { price, transaction, press } = await openPaymentPage({ backend, zone });
  expect(price).toBe(1280);
  // Cancelling uses nothing up: the same page can still be paid afterwards.
  expect(await press('cancel')).toBe('http://stand-in/?flag=cancel');
  const result = await press('success');
  // Sending the form again, as after a reload, leads to the same address instead of a second
  // booking.
  expect(await press('success')).toBe(result);
  // The app gets the result as base64url in the redirect address, with fields that are separated
  // by `&&`.
  const token = Buffer.from(result.split('&&token=')[1] ?? '', 'base64url').toString();
  expect(token).toMatch(/^&&attribute_id=\d+&&transaction_reference=/);
  const response = await customer(
    'GET',
    `/api/v1/digital-payment-booking-response?transaction_id=${transaction}`,
  );
  const { booking_id } = response.content as Placed;
  expect(backend.state.bookings.get(booking_id)).toMatchObject({ is_paid: 1, payment_method: 'bkash' });
  // Counts in the state, since two bookings could hide behind equal redirects.
  expect(backend.state.bookings.all((one) => one.transaction_id === transaction)).toHaveLength(1);
});

test('who does the work is told of a transfer until it is turned down', async () => {
  const { backend, as } = setUp();
  // Looks for a booking with a transfer that was turned down, which is the first situation to
  // check.
  const job = backend.state.bookings.first(
    (one) =>
      one.provider_id !== null && one.offline_payment !== null && one.offline_payment_denied_note !== null,
  )!;
  // Gives the booking to the business that signs in below, so that it may open it.
  job.provider_id = backend.state.businessOf(backend.state.accountBy('01711000002')!)!.id;
  const told = async () => {
    const { content } = await as('provider')('GET', `/api/v1/provider/booking/${job.id}`);
    return (content as { booking_offline_payment: unknown }).booking_offline_payment;
  };
  expect(await told()).toBeNull();
  // Without the note the transfer counts as open or accepted, and the provider sees its details
  // again.
  job.offline_payment_denied_note = null;
  expect(await told()).toEqual(job.offline_payment);
});

test('a transfer that is found after its booking was cancelled goes to the wallet, once', async () => {
  const { backend, as } = setUp();
  const customer = as('01711000004');
  const account = backend.state.accountBy('01711000004')!;
  // Starts from zero, so that the balance shows exactly what is paid back.
  account.wallet_balance = 0;
  backend.fillCart('01711000004', 'kitchen-cleaning');
  const { booking_id } = (
    await customer('POST', '/api/v1/customer/booking/request/send', {
      ...order,
      payment_method: 'offline_payment',
    })
  ).content as Placed;
  await customer('POST', `/api/v1/customer/booking/status-update/${booking_id}`, {
    booking_status: 'canceled',
  });
  // Cancelling alone pays nothing back, since no money was known of yet.
  expect(account.wallet_balance).toBe(0);
  const told = await customer('POST', '/api/v1/customer/booking/store-offline-payment-data', {
    booking_id,
    offline_payment_id: backend.state.offlineMethods.all()[0]?.id,
    customer_information: proofOf('01711000004'),
  });
  // The customer can still tell of his transfer after cancelling, as the money may already be on
  // its way.
  expect(told.status).toBe(200);
  // Accepts the transfer twice. The second time must do nothing, or the wallet would have 2560.
  for (const _ of [1, 2]) backend.administration.decideOfflinePayment(booking_id);
  expect(account.wallet_balance).toBe(1280);
});

/** Creates an accepted booking of 2,540 that its customer wants to pay by transfer. */
async function transferOrder() {
  const { backend, as } = setUp();
  const [customer, provider] = [as('01711000004'), as('provider')];
  const account = backend.state.accountBy('01711000004')!;
  // Starts from zero, so that whatever is in the wallet later comes from this booking.
  account.wallet_balance = 0;
  backend.fillCart('01711000004', 'kitchen-cleaning', 2);
  const offline = { ...order, payment_method: 'offline_payment' };
  const placed = await customer('POST', '/api/v1/customer/booking/request/send', offline);
  const { booking_id } = placed.content as Placed;
  await provider('PUT', `/api/v1/provider/booking/request-accept/${booking_id}`, { method: 'put' });
  const booking = backend.state.bookings.get(booking_id)!;
  // Tells the server from which number the money was sent. A further call replaces the earlier
  // details.
  const tell = (sender: string) =>
    customer('POST', '/api/v1/customer/booking/store-offline-payment-data', {
      booking_id,
      offline_payment_id: backend.state.offlineMethods.all()[0]?.id,
      customer_information: proofOf(sender),
    });
  // Edits the booking as its provider. The default of two pieces changes no quantity, and `more`
  // comes last so that it can replace other fields, such as the payment status.
  const edit = (payment_status: string, quantity = 2, more = {}) =>
    provider('POST', '/api/v1/provider/booking/service/edit/update-booking', {
      booking_id,
      payment_status,
      service_info: JSON.stringify(booking.lines.map((line) => ({ ...line, quantity }))),
      ...more,
    });
  // Adds extra work and approves it at once, so that it counts in the price.
  const add = async (unit_price: number) => {
    const items = [{ name: 'Hood', quantity: 1, unit_price }];
    await provider('POST', `/api/v1/provider/booking/${booking_id}/extras`, { items });
    await customer('POST', `/api/v1/customer/booking/${booking_id}/extras/approve-all`, {});
  };
  const payInCash = () =>
    customer('POST', '/api/v1/customer/booking/switch-payment-method', {
      booking_id,
      payment_method: 'cash_after_service',
    });
  return { backend, account, customer, booking, tell, edit, add, payInCash };
}
type TransferOrder = Awaited<ReturnType<typeof transferOrder>>;

// Each transfer is told of while 2540 are due. With 300 of extra work these remain to be paid;
// with one piece less, 2540 - 1280 = 1260 go to the wallet. If the customer has chosen cash in
// between, the booking stays unpaid and the full 2540 go to the wallet.
test.each<[string, (order: TransferOrder) => unknown, [paid: number, added: number, inWallet: number]]>([
  ['extra work', ({ add }) => add(300), [1, 300, 0]],
  ['fewer pieces', ({ edit }) => edit('0', 1), [1, -1260, 1260]],
  ['the choice to pay in cash', ({ payInCash }) => payInCash(), [0, 0, 2540]],
])(
  'a transfer is for what was due when it was told of, also after %s',
  async (_, alter, [paid, added, back]) => {
    const made = await transferOrder();
    const { backend, account, customer, booking } = made;
    await made.tell('01700000000');
    await alter(made);
    // Tells of it again, with another sender, after the price has changed. The amount must still
    // be that of the first time, as the expected numbers show.
    if (paid) await made.tell('01711000004');
    // Accepting it a second time must not move money again.
    for (const _time of [1, 2]) backend.administration.decideOfflinePayment(booking.id);
    const { content } = await customer('GET', `/api/v1/customer/booking/${booking.id}`);
    expect(content).toMatchObject({ is_paid: paid, additional_charge: added });
    expect(account.wallet_balance).toBe(back);
  },
);

// The edit asks for one piece and also for something that is refused. It must be refused as a
// whole, before the services are touched.
test.each([
  ['paid beside a transfer', { payment_status: '1' }],
  ['given to a stranger', { serviceman_id: 'nobody' }],
])('a booking that can not be %s keeps its services', async (_, refused) => {
  const { booking, tell, edit } = await transferOrder();
  await tell('01700000000');
  await edit('0', 1, refused);
  expect(booking.lines[0]?.quantity).toBe(2);
});

test('cash that was entered in place of a transfer is cash, until it is taken back', async () => {
  const { booking, edit, tell } = await transferOrder();
  // The provider marks the booking as paid while no transfer was told of, so the payment is taken
  // as cash.
  await edit('1');
  expect(booking).toMatchObject({ payment_method: 'cash_after_service', is_paid: 1 });
  // Taking it back also brings back the payment method that the customer had chosen.
  await edit('0');
  expect(booking).toMatchObject({ payment_method: 'offline_payment', is_paid: 0 });
  await tell('01711000004');
  // Once a transfer is told of, cash can't be entered beside it, or the customer would pay twice.
  expect((await edit('1')).status).toBe(400);
});

// Each case changes the cart or the settings between opening the page and paying on it.
test.each(['a higher price', 'another service at the same price', 'an order when online payment is off'])(
  'the payment page takes nothing for %s',
  async (what) => {
    const { backend, zone } = setUp();
    const { transaction, press } = await openPaymentPage({ backend, zone });
    const [line] = backend.state.carts.get(backend.state.accountBy('01711000004')?.id ?? '')?.lines ?? [];
    const service = backend.state.services.get(line?.service_id ?? '')!;
    if (what === 'a higher price') Object.assign(line ?? {}, { quantity: 2 });
    else if (what.startsWith('an order')) backend.configuration('customer').digital_payment = 0;
    else {
      // The new variant costs the same, so comparing the totals isn't enough to notice it. The
      // content of the cart has to be compared as well.
      service.variants.push({ ...service.variants[0]!, key: 'other' });
      Object.assign(line ?? {}, { variant_key: 'other' });
    }
    // There is no redirect, and therefore no result that an app could take for a payment.
    expect(await press('success')).toBe('');
    expect(backend.state.bookings.first((one) => one.transaction_id === transaction)).toBeUndefined();
  },
);

test('a plan lasts to the end of its last day, and what the payment page showed is the price after it', async () => {
  // The server reads this variable through the function below, so assigning to it moves its clock.
  let now = Date.now();
  const { backend, zone } = setUp({ now: () => now });
  const [plan] = backend.state.customerPlans.all();
  const owner = backend.state.accountBy('01711000004')?.id ?? '';
  if (plan) startPlan(backend, owner, plan, 'wallet', null);
  const end = Date.parse(currentPlan(backend.state, owner, now)?.expire_date ?? '');
  // A plan doesn't end at the hour at which it was bought but with the last second of its last
  // day.
  expect(wall(end)).toBe(`${dayOf(now + (plan?.duration_days ?? 0) * day)} 23:59:59`);

  // One minute before the end: the page is opened while the plan still lowers the price.
  now = end - 60_000;
  const { price, transaction, press } = await openPaymentPage({ backend, zone });
  expect(price).toBeLessThan(1280);
  // One minute after it: the customer pays when the plan is over. The booking must keep the price
  // that the page showed and yet have the later time of creation.
  now = end + 60_000;
  await press('success');
  expect(backend.state.bookings.first((one) => one.transaction_id === transaction)).toMatchObject({
    placed_total: price,
    created_at: at(now),
  });
});

test.each(['customer', 'provider'] as const)(
  'a %s for whom two payment pages are open pays for one plan',
  async (who) => {
    const { backend, as } = setUp();
    const { customerPlans, packages, customerSubscriptions, packageSubscriptions } = backend.state;
    // Customers and providers buy different things from different tables at different addresses.
    // The rest of the test is the same for both.
    const [address, plan, taken] =
      who === 'customer'
        ? (['subscribe', customerPlans.first(({ type }) => type === 'paid'), customerSubscriptions] as const)
        : (['package/purchase', packages.all()[0], packageSubscriptions] as const);
    const open = async () => {
      // Holds the id under both names, so that one body does for either role.
      const body = { plan_id: plan?.id, package_id: plan?.id, payment_method: 'bkash' };
      const { content } = await as(who)('POST', `/api/v1/${who}/subscription/${address}`, body);
      // The link comes either inside an object or as the content itself.
      const link = (content as { redirect_link?: string }).redirect_link ?? content;
      return openPage(backend, link);
    };
    // Both pages are open before either is paid, so each was made while there was no new plan.
    const [one, other] = [await open(), await open()];
    const before = taken.all().length;
    expect(await one.press('success')).toContain('flag=success');
    // The second page takes no payment, and the table has grown by one row only.
    expect(await other.press('success')).toBe('');
    expect(taken.all()).toHaveLength(before + 1);
  },
);

test('a request finds a business, whose offer becomes a booking', async () => {
  const { backend, as } = setUp();
  const [customer, provider] = [as('01711000004'), as('provider')];
  const service = backend.state.services.first((one) => one.slug === 'deep-cleaning');
  // Asks for work at an address that isn't saved, so the address itself is sent and its id stays
  // empty.
  await customer('POST', '/api/v1/customer/post', {
    service_id: service?.id,
    service_address_id: '',
    service_address: JSON.stringify(dhakaAddress),
    service_description: 'Two floors',
    booking_schedule: order.service_schedule,
    additional_instructions: ['Bring a ladder'],
  });
  const posts = (await provider('GET', '/api/v1/provider/post?status=new_request')).content as {
    data: { id: string; distance: string }[];
  };
  const post_id = posts.data[0]?.id;
  const offer = (offered_price: string) =>
    provider('POST', '/api/v1/provider/post/bid', { post_id, offered_price, provider_note: '' });
  // An offer of 10 is too low for this service. The second offer shows that the refused one
  // doesn't stand in the way.
  expect((await offer('10')).status).toBe(400);
  expect((await offer('2000')).response_code).toBe('default_store_200');
  const provider_id = backend.state.businessOf(backend.state.accountBy('01711000002')!)?.id;
  const answer = (status: string) =>
    customer('POST', '/api/v1/customer/post/bid/update-status', { post_id, provider_id, status });
  expect((await answer('accept')).response_code).toBe('default_update_200');
  // Accepting the offer creates the booking, which is then found through the post.
  const booking = backend.state.bookings.get(backend.state.posts.get(post_id ?? '')?.booking_id ?? '');
  // Total: 2000, 5 % tax and the fee of 20.
  expect(booking).toMatchObject({
    booking_status: 'accepted',
    provider_id,
    is_customize_booking: 1,
    placed_total: 2120,
  });
  const told = backend.socket.emitted.filter(
    ({ event, channel }) => event === 'booking.updated' && channel.startsWith('private-provider'),
  );
  // The businesses that haven't got the booking are told, too.
  expect(told.length).toBeGreaterThan(1);
  const withdrawn = await provider('POST', '/api/v1/provider/post/bid/withdraw', { post_id });
  // After the booking, neither can the provider take his offer back nor the customer deny it, and
  // both read the same reason.
  for (const tooLate of [withdrawn, await answer('deny')]) {
    expect(tooLate.message).toBe('This post has already been booked');
  }
});

test('a series is changed on the date that is under way, at the price that was agreed', async () => {
  const { backend, as } = setUp();
  const { state } = backend;
  const provider = as('provider');
  const provider_id = state.businessOf(state.accountBy('01711000002')!)?.id;
  // Matches a date of a series that is accepted but not yet begun.
  const isNext = ({ series_id, booking_status }: Booking) =>
    series_id !== null && booking_status === 'accepted';
  const first = state.bookings.first((one) => one.provider_id === provider_id && isNext(one))!;
  // The dates are texts with the year first, so sorting them as texts puts them in order of time.
  const dates = state.bookings
    .all((one) => one.series_id === first.series_id && isNext(one))
    .toSorted((one, other) => one.service_schedule.localeCompare(other.service_schedule));
  // The first date is left as missed and the second is set under way. The edit below names no
  // date, so the server must pick the running one and not simply the earliest.
  const [missed, running] = dates;
  const [line] = running!.lines;
  running!.booking_status = 'ongoing';
  // Takes the service's prices away. What the edit costs can now only come from the booking
  // itself, which holds the agreed price.
  state.services.get(line!.service_id)!.variants = [];
  const service_info = JSON.stringify([{ ...line, quantity: line!.quantity + 1 }]);
  const query = new URLSearchParams({ zone_id: running!.zone_id, service_info });
  expect((await provider('GET', `/api/v1/provider/booking/service/info?${query}`)).content).toMatchObject([
    { service_cost: line!.service_cost },
  ]);
  // Keeps the list itself, so that the check below also notices if it is replaced by an equal one.
  const before = missed!.lines;
  const save = (all: string) =>
    provider('POST', '/api/v1/provider/booking/repeat/service/edit/update-booking', {
      booking_id: first.series_id,
      service_info,
      next_all_booking_change: all,
    });
  // Changes just the date that is under way.
  await save('0');
  expect(missed!.lines).toBe(before);
  expect(running!.lines).toMatchObject([{ quantity: line!.quantity + 1, service_cost: line!.service_cost }]);
  // A paid date can't be edited any more. Changing all dates must then leave it out and still
  // reach the others, rather than be refused.
  running!.is_paid = 1;
  expect((await save('1')).status, 'but for what is paid').toBe(200);
  expect(missed!.lines[0]?.quantity).toBe(line!.quantity + 1);
});

test.each([
  ['customer', 'booking/single-repeat-cancel', 'The customer has cancelled one day'],
  ['provider', 'booking/change-service-location', 'The place of a job has changed'],
  ['provider', 'booking/repeat/service/edit/update-booking', 'A booking has been edited'],
] as const)('the man who is to come hears once what the %s has changed by %s', async (who, path, title) => {
  const { backend, as } = setUp();
  const { state } = backend;
  const man = state.servicemanOf(state.accountBy('01711000003')!)!;
  const date = state.bookings.first(
    (one) => one.series_id !== null && one.booking_status === 'accepted' && one.serviceman_id === man.id,
  )!;
  // Gives all dates of the series to the same man. A change that touches several of them could
  // then tell him once for each date.
  for (const one of state.bookings.all((one) => one.series_id === date.series_id)) one.serviceman_id = man.id;
  // One body has the fields for all three paths. Only the customer's path names the date in its
  // address.
  await as(who)('POST', `/api/v1/${who}/${path}${who === 'customer' ? `/${date.id}` : ''}`, {
    booking_id: date.series_id,
    service_location: 'customer',
    service_info: JSON.stringify(date.lines.map((line) => ({ ...line, quantity: line.quantity + 1 }))),
    next_all_booking_change: '1',
  });
  // Searches the title as JSON, which finds the English words also where it holds more than one
  // language.
  const heard = state.notifications.all(
    (one) => one.to === man.user_id && JSON.stringify(one.title).includes(title),
  );
  expect(heard).toHaveLength(1);
});

// The same request has three possible ends. Whoever comes late must read which one it was, since
// the three call for different reactions.
test.each([
  ['himself on another phone', /has already been accepted/],
  ['another business', /Somebody else has got/],
  ['the customer, who has cancelled it', /has cancelled/],
])('whoever answers a request that was answered by %s reads so', async (who, why) => {
  const { backend, as } = setUp();
  const { state } = backend;
  const business = state.businessOf(state.accountBy('01711000002')!)!;
  const request = state.bookings.first(
    (one) => one.booking_status === 'pending' && one.asked_provider_id === business.id,
  )!;
  if (who.includes('customer')) request.booking_status = 'canceled';
  else
    Object.assign(request, {
      booking_status: 'accepted',
      provider_id: who.includes('himself') ? business.id : 'x',
    });
  const provider = as('provider');
  const path = '/api/v1/provider/booking/request';
  expect((await provider('PUT', `${path}-accept/${request.id}`, { method: 'put' })).message).toMatch(why);
  // Turning the request down gives the same reason as accepting it, and must not pass as a
  // success.
  expect((await provider('POST', `${path}-ignore/${request.id}`, {})).message).toMatch(why);
});
