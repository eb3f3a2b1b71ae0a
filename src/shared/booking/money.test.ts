/*
 * Checks the arithmetic that splits a booking's price into paid, transferred, refunded and still
 * due amounts. Bookings are plain object literals with just the fields a case needs, mostly spread
 * from a few shared bases, so changing a base shifts the expected numbers of many tables. A
 * negative `additionalCharge` stands for a price cut, and `totalBookingAmount` already includes
 * the charge in either direction. Only the transfer reporting cases go through
 * `BookingDetailsContent.fromJson`.
 */
import { expect, test } from 'vitest';

import { BookingDetailsContent } from './booking-model';
import {
  cashDueOf,
  costOf,
  dueOf,
  earlyCashOf,
  hasToldOfTransfer,
  isAllPaid,
  isPartlyPaid,
  leftOf,
  ownPartOf,
  paymentsOf,
  transferOf,
} from './money';

const parts = (...paid: number[]) => paid.map((paidAmount) => ({ paidAmount }));

// An undefined list must behave like an empty one, and paying 100 for a price of 90 gives 0, not
// -10, because `dueOf` clamps at zero.
test.each([
  [100, undefined, 100],
  [1234.56, [1000.1, 0.26], 234.2],
  [100, [100], 0],
  [90, [100], 0],
])('of %d with %j paid so far the rest is due', (totalBookingAmount, paid, due) => {
  expect(dueOf({ totalBookingAmount, bookingPartialPayments: paid && parts(...paid) })).toBe(due);
});

test('what a gateway paid beside the wallet is no part of what is due', () => {
  const bookingPartialPayments = [
    { paidWith: 'wallet', paidAmount: 60 },
    { paidWith: 'digital', paidAmount: 40 },
  ];
  // With a `digital` part in the list, `ownPartOf` adds up just those parts and ignores the total.
  // That is why raising the total to 130 below still gives 40.
  expect(ownPartOf({ totalBookingAmount: 100, bookingPartialPayments })).toBe(40);
  // Extras that are paid in cash don't count either.
  expect(ownPartOf({ totalBookingAmount: 130, additionalCharge: 30, bookingPartialPayments })).toBe(40);
});

const wallet = { totalBookingAmount: 100, paymentMethod: 'wallet_payment' };
const cash = { totalBookingAmount: 100, paymentMethod: 'cash_after_service' };
// `toMatchObject` compares just the fields a row lists. For the cheaper wallet booking, the price
// paid was 100 - (-10) = 110, so 100 - 110 leaves a refund of -10. Unpaid cash has nothing paid in
// advance, so the price isn't split and both `rest` and `refund` stay 0. The row with fractions
// needs exact decimal sums, since 0.1 + 0.2 in plain floating point isn't 0.3.
test.each([
  ['all from the wallet', wallet, { paid: 100, rest: 0, refund: 0 }],
  ['more was added since', { ...wallet, additionalCharge: 30 }, { paid: 70, rest: 30, refund: 0 }],
  ['it became cheaper', { ...wallet, additionalCharge: -10 }, { paid: 110, rest: 0, refund: -10 }],
  ['cash, and cheaper', { ...cash, additionalCharge: -10 }, { rest: 0, refund: 0 }],
  ['one part', { ...cash, bookingPartialPayments: parts(40) }, { paid: 40, rest: 60 }],
  ['two parts', { ...cash, bookingPartialPayments: parts(40, 30) }, { paid: 70, rest: 30 }],
  [
    'fractions',
    { ...cash, totalBookingAmount: 0.3, bookingPartialPayments: parts(0.1, 0.2) },
    { paid: 0.3, rest: 0 },
  ],
  [
    'canceled',
    { ...cash, bookingStatus: 'canceled', bookingPartialPayments: parts(40) },
    { paid: 40, rest: 0 },
  ],
  [
    'a transfer that nobody has seen yet',
    { ...cash, paymentMethod: 'offline_payment' },
    { paid: 0, rest: 0 },
  ],
] as const)('a bill says what was paid and what is left: %s', (_, booking, bill) => {
  expect(paymentsOf(booking)).toMatchObject(bill);
});

test('what is added to a bill that is paid comes in cash', () => {
  expect(ownPartOf({ ...wallet, additionalCharge: 30 })).toBe(70);
  // Unpaid cash isn't prepaid, so the addition is still part of the one sum to collect: the full
  // 100 instead of 70.
  expect(ownPartOf({ ...cash, additionalCharge: 30 })).toBe(100);
});

/**
 * A non-empty proof is enough for `hasToldOfTransfer`. Without `isPaid` or a denial note, the
 * transfer counts as reported but not yet checked.
 */
const sent = {
  ...cash,
  paymentMethod: 'offline_payment',
  bookingOfflinePayment: [{ key: 'sender', value: '017' }],
};
// Once the booking is paid or a transfer is reported, only the `rest` is taken in cash. With 30
// added and 40 from the wallet, the transfer covers 100 - 30 - 40 = 30, which leaves 100 - 40 - 30
// = 30. The last row has no proof, so nothing counts as sent, and a method other than cash gives
// 0.
test.each([
  ['all of it', cash, 100],
  ['nothing twice', { ...cash, isPaid: true }, 0],
  ['what the wallet did not pay', { ...cash, bookingPartialPayments: parts(40) }, 60],
  ['what was added since', { ...wallet, isPaid: true, additionalCharge: 30 }, 30],
  ['what was added after the cash', { ...cash, isPaid: true, additionalCharge: 30 }, 30],
  ['nothing that was paid online', { ...wallet, isPaid: true }, 0],
  [
    'what was added to a free booking',
    { ...wallet, paymentMethod: 'bkash', isPaid: true, additionalCharge: 100 },
    100,
  ],
  ['what was added since a transfer', { ...sent, additionalCharge: 30 }, 30],
  ['that, beside the wallet', { ...sent, additionalCharge: 30, bookingPartialPayments: parts(40) }, 30],
  ['nothing for what a transfer paid too much', { ...sent, additionalCharge: -30 }, 0],
  [
    'nothing that is on its way',
    { ...wallet, paymentMethod: 'offline_payment', bookingPartialPayments: parts(40) },
    0,
  ],
])('who does the job takes in cash %s', (_, booking, due) => {
  expect(cashDueOf(booking)).toBe(due);
});

test('early cash that was given back in part comes back only for the rest', () => {
  // The cash received was 100 - (-30) = 130. The price cut already gave back 30, so 130 - 30 = 100
  // remains.
  expect(earlyCashOf({ ...cash, isPaid: true, additionalCharge: -30 })).toBe(100);
});

test('a transfer keeps its sum when the price changes; what is too much comes back once it is found', () => {
  const cheaper = { ...sent, additionalCharge: -30 };
  expect([transferOf(cheaper), transferOf({ ...sent, additionalCharge: 30 })]).toEqual([130, 70]);
  // The surplus of 100 - 130 = -30 goes to `refundToCome` while the transfer is unchecked.
  // `refund` must stay 0 until then, or the same money would be announced twice.
  expect(paymentsOf(cheaper)).toMatchObject({ paid: 0, sent: 130, refund: 0, refundToCome: -30 });
});

test.each([
  ['ongoing', 30, 130],
  ['completed', 30, 100],
  ['completed', -10, 90],
] as const)(
  'of a transfer that was not found, %s and with %d added, %d is left',
  (bookingStatus, added, left) => {
    const denied = { bookingOfflinePayment: [{ key: 'number', value: '1' }], offlinePaymentDeniedNote: 'No' };
    const price = { totalBookingAmount: 100 + added, additionalCharge: added };
    // Before completion the whole due amount counts, here 130. After it, `leftOf` takes the
    // smaller of the current and the original price: min(130, 100) = 100 and min(90, 100) = 90.
    expect(leftOf({ ...denied, ...price, bookingStatus, paymentMethod: 'offline_payment' })).toBe(left);
  },
);

test('beside what the wallet paid a transfer is still to come until it is found', () => {
  const beside = { ...sent, bookingPartialPayments: parts(40) };
  const found = { ...sent, isPaid: true, bookingPartialPayments: parts(40, 60) };
  // `beside` has 40 paid and 60 sent, so a part is still open. `found` has 40 + 60 = 100 paid and
  // nothing left. `sent` alone has nothing paid yet, which isn't partly paid either.
  expect([beside, found, sent].map(isPartlyPaid)).toEqual([true, false, false]);
});

const proof = [{ key: 'sender', value: '017' }];
// An empty proof list counts as a report only together with an `offline_payment_id` and without a
// denial note, while a missing list never does. A denied transfer with proof stays reported, but
// its amount drops to 0.
test.each([
  ['a proof', { booking_offline_payment: proof }, [true, 100]],
  [
    'a proof of what was not found',
    { booking_offline_payment: proof, offline_payment_denied_note: 'No' },
    [true, 0],
  ],
  ['nothing', { offline_payment_id: 'o1' }, [false, 0]],
  ['no way to pay', { booking_offline_payment: [] }, [false, 0]],
  ['a way that wants no proof', { offline_payment_id: 'o1', booking_offline_payment: [] }, [true, 100]],
  [
    'such a way, and nothing was found',
    { offline_payment_id: 'o1', booking_offline_payment: [], offline_payment_denied_note: 'No' },
    [false, 0],
  ],
])('who has sent %s has told of a transfer: %o', (_, content, expected) => {
  const offline = { payment_method: 'offline_payment', total_booking_amount: 100, ...content };
  const booking = BookingDetailsContent.fromJson(offline);
  expect([hasToldOfTransfer(booking), transferOf(booking)]).toEqual(expected);
});

test('a series costs what its dates cost, and is paid once they are', () => {
  const [done, off, next] = [
    { bookingStatus: 'completed', isPaid: true, totalBookingAmount: 50 },
    { bookingStatus: 'canceled', totalBookingAmount: 50 },
    { bookingStatus: 'accepted', totalBookingAmount: 50 },
  ] as const;
  // The cancelled date is taken off both the cost and the due sum: 100 - 50 = 50 to pay, and 100 -
  // 50 - 50 = 0 due. In `running`, the unpaid date leaves 50 due.
  const over = { totalBookingAmount: 100, repeats: [done, off] };
  expect([costOf(over), isAllPaid(over)]).toEqual([50, true]);
  const running = { totalBookingAmount: 100, repeats: [done, next] };
  expect([costOf(running), isAllPaid(running)]).toEqual([100, false]);
});
