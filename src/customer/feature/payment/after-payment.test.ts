/*
 * Checks what the customer sees on coming back from a payment page, by calling `afterPayment`
 * against a test backend whose state the tests change directly. The table `cases` gives for each
 * purpose the request that tells whether it is paid, the note, a way to pay and the expected
 * thanks. Each case goes through the same steps in order: the server fails, nothing is paid, the
 * URL merely claims a payment, and the payment is real. The last test follows one refused payment
 * while its booking changes.
 */
import { expect, test, vi } from 'vitest';

import { customerApp, told } from '#/test-app';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { Backend } from '../../../../backend/backend';
import { moveWallet } from '../../../../backend/rules/money';
import { startPlan } from '../../../../backend/rules/plans';
import { afterPayment } from './after-payment';

const payer = ({ state }: Backend) => {
  const account = state.accountBy('01711000001');
  if (!account) throw new Error('Nobody pays');
  return account;
};

const unpaid = (backend: Backend) => {
  const { id } = payer(backend);
  // Searches anew at every call. `about` and `pay` get the same booking because nothing is paid
  // between them; after `pay`, this finds another one or throws.
  const booking = backend.state.bookings.first(
    (one) => one.customer_id === id && one.booking_status === 'accepted' && !one.is_paid && !one.repeat,
  );
  if (!booking) throw new Error('All is paid');
  return booking;
};

const firstPlan = ({ state }: Backend) => {
  const plan = state.customerPlans.first(({ type }) => type === 'paid');
  if (!plan) throw new Error('There is no plan');
  return plan;
};

interface Case {
  asks: string;
  about: (backend: Backend) => Record<string, string>;
  pay: (backend: Backend) => unknown;
  thanks: (text: string | undefined) => boolean;
}

const cases: Record<string, Case> = {
  'switch-payment-method': {
    asks: '/api/v1/customer/booking/*',
    about: (backend) => ({ bookingId: unpaid(backend).id }),
    pay: (backend) => (unpaid(backend).is_paid = 1),
    thanks: (text) => text === t('your_payment_confirm_successfully'),
  },
  'add-fund': {
    asks: '/api/v1/customer/info',
    // The balance to reach, in hundredths: a wallet with 50 gives 50 * 100 + 10,000 = 15,000,
    // which adding 100 reaches exactly.
    about: (backend) => ({ expected: String(payer(backend).wallet_balance * 100 + 10_000) }),
    pay: (backend) => moveWallet(backend, payer(backend), 'add_fund', 100),
    thanks: (text) => text === t('fund_added_successfully'),
  },
  subscription_plan: {
    asks: '/api/v1/customer/info',
    about(backend) {
      // Ends the plans that exist already, so that none of them can pass for the one that `pay`
      // starts.
      for (const plan of backend.state.customerSubscriptions.all()) plan.status = 'canceled';
      return { before: ' ' };
    },
    pay: (backend) => startPlan(backend, payer(backend).id, firstPlan(backend), 'bkash', 't-1'),
    // A new plan is thanked for with a sheet instead of a message, so the text is ignored.
    thanks: () => navigator.layers.at(-1)?.kind === 'sheet',
  },
};

test.each(Object.entries(cases))(
  'who leaves the payment page of "%s" early is only asked to pay again when nothing was paid',
  async (purpose, { asks, about, pay, thanks }) => {
    const { backend } = await customerApp({ as: 'customer', page: ['/home', '/my-wallet'] });
    const note = { purpose, about: about(backend) };
    backend.always(asks.replace('*', note.about.bookingId ?? ''), { fail: true });
    await afterPayment({ outcome: 'closed' }, note);
    expect([told(), navigator.layers.at(-1)?.kind]).toEqual([t('payment_not_known'), 'page']);

    // Lifts the failure. The server now answers that nothing is paid, so `wasPaid` gets false
    // instead of undefined and offers to pay again.
    backend.always(asks.replace('*', note.about.bookingId ?? ''), null);
    await afterPayment({ outcome: 'closed' }, note);
    expect(navigator.layers.at(-1)?.options?.title).toBe(t('payment_not_completed'));
    navigator.layers.at(-1)?.close();

    // Anybody can write a URL that says "paid", so it proves nothing.
    await afterPayment({ outcome: 'paid' }, note);
    expect([told(), navigator.layers.at(-1)?.kind]).toEqual([t('payment_not_known'), 'page']);

    pay(backend);
    await afterPayment({ outcome: 'paid' }, note);
    // The ending for a plan doesn't wait for `planBegun`, so its sheet may open after
    // `afterPayment` has returned.
    await vi.waitFor(() => expect(thanks(told())).toBe(true));
    expect(navigator.pages).toHaveLength(2);
  },
);

test('a payment that is refused for a booking that was paid or canceled meanwhile has not failed', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const booking = unpaid(backend);
  const { id: bookingId } = booking;
  const refused = () =>
    afterPayment({ outcome: 'refused' }, { purpose: 'switch-payment-method', about: { bookingId } });
  await refused();
  expect(told()).toBe(t('payment_failed_try_again'));
  booking.is_paid = 1;
  await refused();
  expect(told()).toBe(t('your_payment_confirm_successfully'));
  // `is_paid` is still 1 here, so this also checks that a cancellation takes precedence over a
  // payment.
  booking.booking_status = 'canceled';
  await refused();
  expect(told()).toBe(t('now_canceled'));
});
