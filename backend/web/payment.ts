/*
 * Shows a test payment page and carries out what was paid for: a booking, dues, money for the
 * wallet or a plan. Opening the page and sending it both work out the purchase from the URL's
 * query. The first shows its amount; the second checks that nothing has changed and then runs the
 * purchase's pay function. Paid pages are remembered by transaction, so a repeated request gets
 * the same token. The browser returns to the app with a flag, and the app can fetch a booking's
 * result by transaction id.
 */
import { Refusal, ok, refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { checkNewcomer, checkUnpaid, makeNewcomer } from '../customer/bookings.ts';
import { bookingChanged } from '../notify.ts';
import { rounded } from '../records/money.ts';
import { isFields, textOf } from '../request.ts';
import { pendingBid } from '../rules/bids.ts';
import { addMovement, moveWallet, runningBonuses } from '../rules/money.ts';
import { placeOrder } from '../rules/order.ts';
import { dueOf, payPart, payAll } from '../rules/pay.ts';
import { bidTotal, bookableCart } from '../rules/place.ts';
import { newestPlan, packagePrice, startPackage, startPlan } from '../rules/plans.ts';
import { Paths } from '../service.ts';
import { newId } from '../state.ts';
import type { Line } from '../tables/bookings.ts';
import { say, textIn } from '../words.ts';
import { escaped, htmlPage, taka } from './html.ts';

/** The gateway's page. It shows the amount, then redirects to a URL that tells the app the result. */
export const payment = new Paths('');
const { get, post } = payment;

/**
 * What the page is about to charge. Building one must not change any data, because it also happens
 * when the page is merely opened; changes belong in pay.
 */
interface Purchase {
  amount: number;
  /** Lines of the cart, which can change while the page is open. */
  lines?: Line[];
  /** Does what was paid for, such as placing the booking. Returns the values for the result's token. */
  pay(transaction: string): Record<string, string>;
}

/**
 * Decoding a query turns a plus sign into a space, so spaces are turned back before the base64
 * text is read.
 */
const base64 = (text: string) => Buffer.from(text.replaceAll(' ', '+'), 'base64').toString();

/**
 * Reads a query value that holds JSON in base64. A missing value gives undefined, and a malformed
 * one is refused with the name of the parameter.
 */
function json(ask: Ask, name: string): unknown {
  const text = ask.query(name);
  if (text === '') return undefined;
  try {
    return JSON.parse(base64(text));
  } catch {
    return refuse(400, undefined, name);
  }
}

/** Returns the id of the account, guest or business that pays. */
const payer = (ask: Ask) => base64(ask.query('access_token').replaceAll('-', '+').replaceAll('_', '/'));

/**
 * Finds out what is being paid for; the order of the checks matters. Stored orders and wallet
 * money come before the switch for digital payment, so they work while it is off. A request that
 * matches none of the cases is a new booking.
 */
function purchase(ask: Ask): Purchase {
  const order = ask.state.paymentOrders.get(ask.query('order'));
  if (order) return ownOrder(ask, order.id);
  if (ask.query('is_add_fund') === '1') return addFund(ask);
  // Only bookings and dues need this switch: plans and money for the wallet can always be paid online.
  if (!ask.backend.configuration('customer').digital_payment)
    refuse(
      400,
      say(
        'এখন অনলাইনে টাকা দেওয়া যাচ্ছে না, কোনো টাকা কাটা হয়নি',
        'Online payment is not available now, and nothing was taken',
      ),
      'payment_method',
    );
  if (ask.query('is_provider_due') === '1') return dues(ask);
  // A single date of a repeated booking is looked up like any other booking, by its own id.
  if (ask.query('is_repeat_single_booking') === '1') return existing(ask, ask.query('booking_repeat_id'));
  if (ask.query('booking_id') !== '') return existing(ask, ask.query('booking_id'));
  return newBooking(ask);
}

/**
 * Prices a booking that does not exist yet, from a bid on a customer's post or from the cart. The
 * booking is placed in pay, so leaving the page creates nothing.
 */
function newBooking(ask: Ask): Purchase {
  const owner = payer(ask);
  const zone_id = ask.query('zone_id');
  const post_id = ask.query('post_id');
  // No post id means a booking from the cart, whereas an id that is not found is refused.
  const post = post_id === '' ? undefined : (ask.state.posts.get(post_id) ?? refuse(404));
  const bid = post && pendingBid(ask.state, post, ask.query('provider_id'));
  const newcomer = json(ask, 'new_user_info');
  const form = ask.with({}, { guest_id: owner });
  // A bid has a total but no cart lines, so later only its amount is compared.
  const { total, lines } =
    bid && post
      ? { total: bidTotal(ask, post, bid.offered_price, owner), lines: [] }
      : bookableCart(ask, owner, zone_id);
  // Counts the wallet only for a partial payment; a guest without an account has 0. A total of
  // 1200 with 300 in the wallet leaves 900 to pay, and a wallet of 1500 leaves 0, not a negative
  // amount.
  const wallet = ask.query('is_partial') === '1' ? (ask.state.accounts.get(owner)?.wallet_balance ?? 0) : 0;
  return {
    amount: rounded(Math.max(total - wallet, 0)),
    lines,
    pay: (transaction_id) => {
      // Checked before the order is placed, so that a refusal leaves no booking behind.
      checkNewcomer(form, newcomer);
      const booking = placeOrder(ask, {
        owner,
        zone_id,
        payment_method: ask.query('payment_method'),
        service_schedule: ask.query('service_schedule'),
        service_address_id: ask.query('service_address_id'),
        service_address: json(ask, 'service_address'),
        service_location: ask.query('service_location'),
        is_partial: ask.query('is_partial') === '1',
        post_id,
        provider_id: ask.query('provider_id'),
        transaction_id,
      });
      // The new account follows once the booking has been placed. Its phone number is stored below
      // only if this call returned a token.
      const token = makeNewcomer(form, newcomer);
      const phone = isFields(newcomer) ? textOf(newcomer.phone) : '';
      // Kept under the transaction id, which is how the response path at the end finds it.
      ask.state.digitalPayments.set(transaction_id, {
        booking_id: booking.id,
        booking_repeat_id: null,
        new_user_phone: token ? phone : null,
        login_token: token,
      });
      return { attribute_id: String(booking.readable_id) };
    },
  };
}

/**
 * Pays for a booking that was placed earlier, either a whole one or one date of a series.
 */
function existing(ask: Ask, id: string): Purchase {
  const booking = ask.state.bookings.get(id);
  // Somebody else's booking gets the same 404 as a missing one, so the answer does not reveal that
  // it exists.
  if (!booking || booking.customer_id !== payer(ask)) return refuse(404);
  checkUnpaid(booking);
  const account = ask.state.accounts.get(booking.customer_id);
  // Holds the account only if the wallet is to pay a part, so it serves as both the condition and
  // the value below.
  const partial = ask.query('is_partial') === '1' && account ? account : undefined;
  return {
    amount: rounded(Math.max(dueOf(ask.backend, booking) - (partial?.wallet_balance ?? 0), 0)),
    pay: (transaction_id) => {
      // The wallet's part is booked first, so that the digital payment afterwards covers just what
      // is left.
      if (partial) payPart(ask.backend, booking, partial);
      payAll(ask.backend, booking, 'digital');
      Object.assign(booking, { payment_method: ask.query('payment_method'), transaction_id });
      bookingChanged(ask.backend, booking);
      // For a date of a series, the booking id is that of the series and the repeat id that of the
      // date. A booking outside a series has a null repeat id.
      ask.state.digitalPayments.set(transaction_id, {
        booking_id: booking.series_id ?? booking.id,
        booking_repeat_id: booking.series_id ? booking.id : null,
        new_user_phone: null,
        login_token: null,
      });
      return {
        attribute_id: String(booking.readable_id),
        ...(booking.series_id ? { booking_repeat_id: booking.id } : {}),
      };
    },
  };
}

function addFund(ask: Ask): Purchase {
  const account = ask.state.accounts.get(payer(ask)) ?? refuse(404);
  const amount = Number(ask.query('amount'));
  // Written as a negation so that text that is no number is refused too: NaN > 0 is false.
  if (!(amount > 0)) refuse(400, undefined, 'amount');
  return {
    amount,
    pay: () => {
      moveWallet(ask.backend, account, 'add_fund', amount);
      // Takes the first running bonus whose minimum is reached, so at most one is given, and the
      // order of the list decides which.
      const bonus = runningBonuses(ask.backend).find((one) => amount >= Number(one.minimum_add_amount));
      if (bonus) {
        const part = Number(bonus.bonus_amount);
        // Adding 1000 with a bonus of 10 percent gives 100. A maximum of 50 reduces that to 50,
        // while a maximum of 0 means no limit, because the expression below then falls back to the
        // bonus itself.
        const given = bonus.bonus_amount_type === 'percent' ? (amount * part) / 100 : part;
        moveWallet(
          ask.backend,
          account,
          'add_fund_bonus',
          rounded(Math.min(given, Number(bonus.maximum_bonus_amount) || given)),
        );
      }
      return {};
    },
  };
}

function dues(ask: Ask): Purchase {
  const id = payer(ask);
  // The payer can be given as the id of the business or of its owner's account.
  const business = ask.state.businesses.first((one) => one.id === id || one.user_id === id) ?? refuse(404);
  // Never takes more than is owed: for 500 asked and 320 payable, the amount is 320. If nothing is
  // owed, it is refused below.
  const amount = Math.min(Number(ask.query('amount')), business.account.account_payable);
  if (!(amount > 0)) refuse(400, say('আপনার আর কিছু দেওয়ার নেই', 'You owe nothing any more'), 'amount');
  return {
    amount,
    pay: () => {
      // Lowered before the movement is recorded, since the movement stores the new balance next to
      // the negative amount.
      business.account.account_payable = rounded(business.account.account_payable - amount);
      addMovement(
        ask.backend,
        'business',
        business.id,
        'paid_commission',
        -amount,
        business.account.account_payable,
        {
          to_user_account: 'account_payable',
        },
      );
      return {};
    },
  };
}

/**
 * Pays for a plan from an order that was stored when the payment began. The owner, the plan and
 * the method come from that order, not from the query.
 */
function ownOrder(ask: Ask, id: string): Purchase {
  const { state, backend } = ask;
  const order = state.paymentOrders.get(id) ?? refuse(404);
  // Runs both when the page is opened and when it is sent, so a plan that starts in between also
  // stops the payment.
  if (newestPlan(state, order.owner) !== order.after)
    refuse(
      400,
      say(
        'এর মধ্যে একটি প্ল্যান চালু হয়েছে, কোনো টাকা কাটা হয়নি',
        'A plan has started meanwhile, and nothing was taken',
      ),
    );
  // A customer's plan costs its plain price, whereas a business package below is charged with the
  // total that includes VAT.
  if (order.kind === 'customer_plan') {
    const plan = state.customerPlans.get(order.item_id) ?? refuse(404);
    return {
      amount: plan.price,
      pay: (transaction) => {
        startPlan(backend, order.owner, plan, order.payment_method, transaction);
        return {};
      },
    };
  }
  // Copied into a constant because TypeScript forgets, inside the function below, that the
  // customer plan has been ruled out.
  const { kind } = order;
  const plan = state.packages.get(order.item_id) ?? refuse(404);
  const business = state.businesses.get(order.owner) ?? refuse(404);
  return {
    amount: packagePrice(plan).total_amount,
    pay: () => {
      startPackage(backend, business, plan, kind, order.payment_method);
      return {};
    },
  };
}

/** Returns the URL to which the page redirects. Only this server and local ones are allowed as its host. */
function resultAddress(ask: Ask, flag: string, token?: string) {
  // Used unless the callback turns out to be allowed.
  let origin = ask.origin;
  try {
    const asked = new URL(ask.query('callback'));
    const local = ['localhost', '127.0.0.1'].includes(asked.hostname);
    // The host is compared with its port for this server, while a local name may have any port.
    // Only the origin is taken over; the path and query of the callback are dropped.
    if (asked.host === new URL(ask.origin).host || local) origin = asked.origin;
  } catch {
    // `callback` is no URL, so the page redirects to this server.
  }
  // The pairs in the token are joined with the same double ampersand.
  return `${origin}/?flag=${flag}${token === undefined ? '' : `&&token=${token}`}`;
}

get('/payment', (ask) => {
  try {
    // Works out the amount without taking anything. A refusal here shows the error page instead of
    // the form.
    const wanted = purchase(ask);
    // The method comes from the query or, for a plan, from the stored order. If no gateway
    // matches, the page has a general title.
    const method = ask.backend
      .configuration('customer')
      .payment_gateways.find(
        (one) =>
          one.gateway ===
          (ask.query('payment_method') || ask.state.paymentOrders.get(ask.query('order'))?.payment_method),
      );
    const name = method ? textIn(ask.language, method.label) : 'Payment';
    // The form has no action, so it posts to the same URL and the query is available again. Its
    // hidden fields carry a new transaction id, the time of opening and a snapshot of the
    // purchase, which the handler for the post needs.
    return htmlPage(
      `${name} · Test payment`,
      `<p class="total">${taka(wanted.amount)}</p>
      <form method="post"><input type="hidden" name="transaction" value="${newId()}" />
        <input type="hidden" name="opened" value="${ask.now}" /><input type="hidden" name="shown" value="${shown(wanted)}" />
        <button name="outcome" value="success">টাকা দিন · Pay</button>
        <button name="outcome" value="fail">ব্যর্থ হোক · Let it fail</button>
        <button name="outcome" value="cancel">বাতিল · Cancel</button>
      </form>`,
    );
  } catch (error) {
    return refused(ask, error);
  }
});

function refused(ask: Ask, error: unknown) {
  // Errors other than refusals are passed on, so that real failures are not shown as a payment
  // problem.
  if (!(error instanceof Refusal)) throw error;
  const { errors, message } = error.answer;
  // Prefers the first detailed error, because the general message says less about the cause.
  const text = textIn(ask.language, errors[0]?.message ?? message);
  return htmlPage(
    'Payment not possible',
    `<p>${escaped(text)}</p><p><a href="${escaped(resultAddress(ask, 'fail'))}">ফিরে যান · Back</a></p>`,
    400,
  );
}

post('/payment', (ask) => {
  // Only success charges anything. Cancel has a flag of its own, and any other value counts as a
  // failure. Status 303 makes the browser open the result with GET, so a reload does not send the
  // form again.
  const outcome = ask.text('outcome');
  if (outcome !== 'success')
    return Response.redirect(resultAddress(ask, outcome === 'cancel' ? 'cancel' : 'fail'), 303);
  const transaction = ask.needed('transaction');
  // The price is the one that the page has shown, even if a discount has ended since.
  ask.now = ask.number('opened') || ask.now;
  const { paidPages } = ask.state;
  try {
    // A payment that is sent twice counts once.
    const token = paidPages.get(transaction) ?? resultToken(charge(ask, transaction));
    // Saved only after the charge went through, so a refused payment can be tried again from the
    // same page.
    paidPages.set(transaction, token);
    return Response.redirect(resultAddress(ask, 'success', token), 303);
  } catch (error) {
    return refused(ask, error);
  }
});

/** Encodes the amount and lines that the page shows, to notice changes before the payment. */
const shown = ({ amount, lines = [] }: Purchase) =>
  Buffer.from(
    JSON.stringify([amount, lines.map((line) => [line.service_id, line.variant_key, line.quantity])]),
  ).toString('base64url');

/** Takes the payment. Refuses it if the price or the cart has changed since the page was opened. */
function charge(ask: Ask, transaction_reference: string) {
  // Builds the purchase anew from current data. It is compared with the snapshot before pay runs,
  // so a difference is noticed while nothing has been changed.
  const wanted = purchase(ask);
  if (shown(wanted) !== ask.text('shown'))
    refuse(
      400,
      say(
        'এর মধ্যে দাম বা কার্ট বদলেছে, কোনো টাকা কাটা হয়নি',
        'The price or the cart has changed meanwhile, and nothing was taken',
      ),
      'amount',
    );
  return { ...wanted.pay(transaction_reference), transaction_reference };
}

/**
 * Encodes the result for the URL. The values attribute_id 100 and transaction_reference t1 become
 * &&attribute_id=100&&transaction_reference=t1 before the encoding.
 */
function resultToken(values: Record<string, string>) {
  const text = Object.entries(values).map(([key, value]) => `&&${key}=${value}`);
  const encoded = Buffer.from(text.join('')).toString('base64url');
  // Node leaves out the padding in base64url, so it is added for readers that insist on it: 42
  // characters are filled up to 44.
  return encoded.padEnd(Math.ceil(encoded.length / 4) * 4, '=');
}

// Only payments for bookings are stored there, so the transaction of a plan, dues or wallet money
// gets 404.
get('/api/v1/digital-payment-booking-response', (ask) => {
  const result = ask.state.digitalPayments.get(ask.query('transaction_id'));
  return result ? ok(result) : refuse(404);
});
