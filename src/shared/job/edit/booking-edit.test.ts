/*
 * Tests the form that edits a booking, for providers and servicemen, against the backend of the
 * test app. The helper editing finds a suitable booking and returns its backend row, the loaded
 * WorkBooking and a BookingEdit made from it. Tests write to the row to play the server or other
 * people, call work.askAnew so that the app sees it, and often make a second BookingEdit from the
 * newer state. After saving, they compare the form with the row or with the last request that was
 * sent.
 */
import { expect, test } from 'vitest';

import { sumOf } from '#/shared/money/poisha';
import { Service } from '#/shared/service/service-model';
import { loseAnswer, providerApp, servicemanApp, told } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';
import { t } from '#/ui/texts';

import { day, wall } from '../../../../backend/clock';
import { WorkBooking } from '../work-booking';
import { BookingEdit } from './booking-edit';

const starts = { provider: providerApp, serviceman: servicemanApp };

/** Opens the edit form for a sample booking that this role can change. */
async function editing(as: keyof typeof starts, kind: 'regular' | 'occurrence') {
  const app = await starts[as]();
  // Single bookings have no series_id and dates of a series have one, so comparing the two
  // conditions picks the right sort for either kind. Rows with repeat set are left out for both.
  const open = app.backend.state.bookings.all(
    (one) =>
      one.booking_status === 'accepted' && (one.series_id === null) === (kind === 'regular') && !one.repeat,
  );
  // Whether this role may edit a booking is known only once it is loaded, so the rows are tried
  // one after another until one fits.
  for (const row of open) {
    const work = new WorkBooking(kind, row.id);
    await work.load();
    if (work.booking && work.isEditable) return { ...app, row, work, edit: new BookingEdit(work) };
  }
  throw new Error(`No ${kind} booking that a ${as} can change`);
}

test('a quantity takes the price of the server, and nothing is sent before it is saved', async () => {
  const { edit, row, last, backend } = await editing('provider', 'regular');
  const [line] = edit.lines;
  if (!line) throw new Error('No lines');
  // A copy, because setQuantity changes the line object itself and the old numbers would be gone.
  const before = { ...line };
  await edit.setQuantity(line, before.quantity + 1);
  expect(line.quantity).toBe(before.quantity + 1);
  expect(line.total).toBeGreaterThan(before.total);
  // Without a price from the server the new quantity must not be taken: the line stays at one more
  // than before and doesn't jump to 9.
  backend.refuseNext('/api/v1/provider/booking/service/info', { status: 500 });
  await edit.setQuantity(line, 9);
  expect(line.quantity).toBe(before.quantity + 1);
  expect(last('/update-booking')).toBeUndefined();

  // The total that the form shows before saving has to be the one it shows afterwards.
  const { total } = line;
  await edit.save();
  expect(backend.state.bookings.get(row.id)?.lines[0]?.quantity).toBe(before.quantity + 1);
  expect(edit.lines[0]).toMatchObject({ quantity: before.quantity + 1, total });
});

test('a coupon keeps its whole sum, and what the form says is what will be saved', async () => {
  const { edit, row, work } = await editing('provider', 'regular');
  // The services have to be loaded before any can be chosen from edit.services.
  await edit.loadServices();
  // Leaves out the service that is already booked, as adding it would raise the quantity of its
  // line instead of making a new one.
  const more = edit.services.value?.filter(({ id }) => id !== edit.lines[0]?.serviceId).slice(0, 2) ?? [];
  for (const service of more) {
    const { variantKey } = service.variations?.[0] ?? {};
    // One request at a time, so that each service gets a line of its own.
    // oxlint-disable-next-line no-await-in-loop
    await edit.add(service, [{ serviceId: service.id, variantKey, quantity: 1 }]);
  }
  await edit.save();
  // Puts the whole coupon on the first line. The list has three entries, which is enough for the
  // booked service and the two added ones.
  for (const [index, line] of row.lines.entries())
    line.overall_coupon_discount_amount = [99.99, 0, 0][index]!;
  await work.askAnew();

  const next = new BookingEdit(work);
  // Each total is the line's cost less its own share of the coupon, so here just the first is
  // reduced, by 99.99.
  expect(next.totals, 'as booked').toEqual(
    row.lines.map((line) => sumOf(line.total_cost, -line.overall_coupon_discount_amount)),
  );
  const [first, second] = next.lines;
  if (!first || !second) throw new Error('No lines');
  // This line carries the entire discount. When it goes, its 99.99 has to move to the lines that
  // are left and must not vanish with it.
  next.remove(first);
  await next.setQuantity(second, second.quantity + 1);
  // Taken before saving, to compare the form's own division of the coupon with what is stored
  // later.
  const { totals } = next;
  await next.save();
  const shares = row.lines.map((line) => line.overall_coupon_discount_amount);
  // The shares have to add up to exactly 99.99, with nothing lost or gained by rounding.
  expect(sumOf(...shares)).toBe(99.99);
  expect(totals).toEqual(row.lines.map((line, index) => sumOf(line.total_cost, -(shares[index] ?? 0))));
});

test('what is added to a job that is paid already will be taken in cash', async () => {
  const { row, work } = await editing('provider', 'regular');
  Object.assign(row, { payment_method: 'bkash', is_paid: 1 });
  // A form starts from the booking that the work object holds, so the payment has to be fetched
  // before a new form is made.
  await work.askAnew();
  const edit = new BookingEdit(work);
  const [line] = edit.lines;
  if (!line) throw new Error('No lines');
  expect(edit.cashDue).toBe(0);
  await edit.setQuantity(line, line.quantity + 1);
  // Kept from before saving. The booking that is loaded afterwards must ask for the same amount.
  const { cashDue } = edit;
  expect(cashDue).toBeGreaterThan(0);
  await edit.save();
  await work.askAnew();
  expect(work.cashDue).toBe(cashDue);
});

test.each(['cash_after_service', 'offline_payment'])(
  'cash that counts as received, in place of %s, goes into the wallet with a cancellation, as the question before it says',
  async (payment_method) => {
    const { row, work, backend } = await editing('provider', 'regular');
    Object.assign(row, { payment_method, is_paid: 0 });
    await work.askAnew();
    const edit = new BookingEdit(work);
    // Nothing has been received yet, so a cancellation would owe the customer nothing.
    expect(edit.earlyCash).toBe(0);
    edit.isPaid = true;
    edit.status = 'canceled';
    // Read before saving, while the form still holds the amounts for the question. confirmStatus
    // names earlyCash in it when a booking is cancelled.
    const { earlyCash, cashDue } = edit;
    const customer = backend.state.accounts.get(row.customer_id);
    const before = customer?.wallet_balance ?? 0;
    await edit.save();
    expect(row.booking_status).toBe('canceled');
    expect(earlyCash).toBeGreaterThan(0);
    expect(cashDue).toBe(earlyCash);
    // The wallet may have held money before, so the difference counts and not the balance.
    expect(sumOf(customer?.wallet_balance, -before)).toBe(earlyCash);
  },
);

test('a service that is added joins its own line, and never that of another service', async () => {
  const { edit, backend, row } = await editing('provider', 'regular');
  await edit.loadServices();
  const [known] = edit.lines;
  const services = edit.services.value ?? [];
  const same = services.find(({ id }) => id === known?.serviceId) ?? Service.fromJson({});
  const other = services.find(({ id }) => id !== known?.serviceId) ?? Service.fromJson({});
  // The only zone among the variations must be that of the booking. A service without variations
  // would fail here too, as its set is empty.
  expect(new Set(other.variations?.map(({ zoneId }) => zoneId))).toEqual(new Set([row.zone_id]));
  const count = edit.lines.length;
  // The new entry repeats the service and variant of the existing line, so the number of lines
  // must not change.
  await edit.add(same, [{ ...known, quantity: 2 }]);
  expect(edit.lines).toHaveLength(count);
  await edit.add(other, [
    { serviceId: other.id, variantKey: other.variations?.[0]?.variantKey, quantity: 1 },
  ]);
  expect(edit.lines).toHaveLength(count + 1);
  backend.refuseNext('/api/v1/provider/booking/service/info', { status: 500 });
  // A failed price request makes add return false.
  expect(await edit.add(other, [{ serviceId: other.id, quantity: 1 }])).toBe(false);
});

test('a time that is over gives way to the one that the booking has', async () => {
  const { edit } = await editing('provider', 'regular');
  const first = edit.schedule;
  edit.reschedule(new Date(Date.now() + 48 * 3_600_000));
  expect(edit.schedule).not.toBe(first);
  // A time one minute ago is refused, and the form returns to the booking's own time, not to the
  // one 48 hours ahead that was chosen just before.
  edit.reschedule(new Date(Date.now() - 60_000));
  expect(edit.schedule).toBe(first);
});

// In the expected values, 'own' stands for the id in the row and null for a null in the request.
// The entry all is the exact value of next_all_booking_change, where undefined means that a
// serviceman's request has none.
test.each([
  ['provider', 'regular', '/booking/service/edit/', { repeat: null, all: '0', man: 'own' }],
  ['provider', 'occurrence', '/booking/repeat/service/edit/', { repeat: 'own', all: '0', man: 'own' }],
  ['serviceman', 'regular', '/booking/service/edit/', { repeat: 'own', all: undefined, man: null }],
  ['serviceman', 'occurrence', '/booking/repeat/service/edit/', { repeat: 'own', all: undefined, man: null }],
] as const)('a %s saves a %s booking under its own ids', async (as, kind, road, { repeat, all, man }) => {
  const { edit, row, last } = await editing(as, kind);
  expect(await edit.save()).toBe(true);
  const { path, body } = last('/update-booking') ?? {};
  expect(path).toContain(road);
  // For a date of a series, booking_id is the id of the series and the date's own id goes into
  // booking_repeat_id. A single booking has no series, so its own id is used.
  expect(body).toMatchObject({
    booking_id: row.series_id ?? row.id,
    booking_repeat_id: repeat && row.id,
    zone_id: row.zone_id,
    serviceman_id: man && row.serviceman_id,
  });
  // Checked apart from the rest, since toMatchObject fails on a missing key even if undefined is
  // expected for it.
  expect((body as { next_all_booking_change?: string }).next_all_booking_change).toBe(all);
});

test('a change of all dates leaves out the one that is paid, and no other', async () => {
  const { row, backend } = await editing('provider', 'occurrence');
  const dates = backend.state.bookings.all((one) => one.series_id === row.series_id);
  // Brings all dates to the same status, so that payment is the only thing that sets the second
  // one apart.
  for (const [index, date] of dates.entries())
    Object.assign(date, { booking_status: 'accepted', is_paid: index === 1 ? 1 : 0 });
  const work = new WorkBooking('series', row.series_id ?? '');
  await work.load();
  const edit = new BookingEdit(work);
  const [line] = edit.lines;
  // Written straight to the line, so no price is requested. The number only has to be recognisable
  // in the rows later.
  if (line) line.quantity = 7;
  edit.isForAll = true;
  expect(await edit.save()).toBe(true);
  const isChanged = dates.map(({ lines }) => lines[0]?.quantity === 7);
  expect(isChanged).toEqual(dates.map((_, index) => index !== 1));
  // With at least three dates there is one before and one after the paid date, which shows that
  // the change doesn't stop at it.
  expect(isChanged.length).toBeGreaterThan(2);
});

test('what others change meanwhile is neither lost nor takes away what is changed here', async () => {
  const { edit, row, work, last } = await editing('provider', 'regular');
  const [line] = edit.lines;
  if (!line) throw new Error('No lines');
  await edit.setQuantity(line, line.quantity + 1);
  const { quantity } = line;
  // Somebody else starts the job and moves it by 30 days while the quantity is changed here but
  // not saved.
  row.booking_status = 'ongoing';
  row.service_schedule = wall(Date.now() + 30 * day);
  await work.askAnew();
  const newest = new BookingEdit(work);
  // The draft holds the new quantity and a cancellation. The quantity survives, but an ongoing job
  // can't be cancelled, so the status stays that of the server, and so does the time.
  newest.restore({ lines: edit.written.lines, status: 'canceled' });
  expect(newest).toMatchObject({ status: 'ongoing', schedule: row.service_schedule, lines: [{ quantity }] });
  await newest.save();
  expect(last('/update-booking')?.body).toMatchObject({ booking_status: 'ongoing' });
  expect(row.lines[0]?.quantity).toBe(quantity);
});

test('whoever is sent while a question before saving stands open still goes', async () => {
  const { edit, row, backend } = await editing('provider', 'regular');
  const other = backend.state.servicemen.first(
    (one) => one.provider_id === row.provider_id && one.id !== row.serviceman_id,
  );
  if (!other) throw new Error('No other serviceman');
  edit.status = 'completed';
  row.serviceman_id = other.id;
  // A provider's request names the serviceman, so the form has to take over the new one before
  // saving. Otherwise it could send the earlier one again.
  await edit.follow();
  expect(await edit.save()).toBe(true);
  expect(row).toMatchObject({ booking_status: 'completed', serviceman_id: other.id });
});

test('a serviceman who has lost the job meanwhile reads nothing about changed services', async () => {
  const { edit, row } = await editing('serviceman', 'regular');
  row.lines[0]!.quantity++;
  expect(await edit.checkServicesUnchanged()).toBe(false);
  expect(told()).toBe(t('services_have_changed'));
  // Removes the first message, so that the last check can't find it and take it for a new one.
  snackBarPlace.hide();
  // The job now belongs to nobody. The check still fails, but the serviceman gets no message about
  // services that are no longer his concern.
  row.serviceman_id = null;
  expect(await edit.checkServicesUnchanged()).toBe(false);
  expect(told()).toBeUndefined();
});

test('a job whose man has left the team since is still paid, begun and done', async () => {
  const { edit, row, work, backend } = await editing('provider', 'regular');
  const man = backend.state.servicemen.get(row.serviceman_id ?? '');
  const account = backend.state.accounts.get(man?.user_id ?? '');
  if (!man || !account) throw new Error('Nobody was sent');
  // The serviceman is deleted and his account switched off, but the booking still names him.
  // Saving must neither fail because of that nor take him off the job.
  man.deleted_at = row.created_at;
  account.is_active = 0;
  await work.askAnew();
  edit.status = 'ongoing';
  expect(await edit.save()).toBe(true);
  expect(row).toMatchObject({ booking_status: 'ongoing', serviceman_id: man.id });
});

const sentTransfer = {
  payment_method: 'offline_payment',
  is_paid: 0,
  offline_payment: [{ key: 'sender', value: '1' }],
} as const;

// Each case gives the state on the server, what the stored draft wants, what is left of it and the
// message. A started job can't be cancelled, and a reported transfer rules out marking the booking
// as paid in cash.
test.each([
  [{ booking_status: 'ongoing' }, { status: 'canceled' }, { status: 'ongoing' }, 'too_late_to_cancel'],
  [sentTransfer, { isPaid: true }, { isPaid: false }, 'too_late_for_cash'],
] as const)(
  'who comes back to the form reads what is too late by now: %o',
  async (now, wanted, left, why) => {
    const { row, work } = await editing('provider', 'regular');
    Object.assign(row, now);
    await work.askAnew();
    const edit = new BookingEdit(work);
    edit.restore(wanted);
    expect(edit).toMatchObject(left);
    expect(told()).toBe(t(why));
  },
);

test('one piece fewer of a service that was deleted since costs half of two', async () => {
  const { edit, row, work, backend } = await editing('provider', 'regular');
  await edit.setQuantity(edit.lines[0]!, 2);
  await edit.save();
  const before = row.lines[0]!.total_cost;
  // From here on the backend no longer has the service, so the price of one piece has to come from
  // the booked line: two pieces at the earlier total make half of it for one.
  backend.state.services.delete(row.lines[0]!.service_id);
  await work.askAnew();
  const next = new BookingEdit(work);
  await next.setQuantity(next.lines[0]!, 1);
  expect(next.lines[0]).toMatchObject({ quantity: 1, total: before / 2 });
  expect(await next.save()).toBe(true);
  expect(row.lines[0]).toMatchObject({ quantity: 1, total_cost: before / 2 });
});

test('the order in which a server names the services says nothing', async () => {
  const { edit, row, work } = await editing('provider', 'regular');
  const [line] = row.lines;
  if (!line) throw new Error('No lines');
  // A second line that differs from the first in its id and variant, so that the order of the two
  // can be told apart.
  row.lines.push({ ...line, id: 1, variant_key: 'another' });
  await work.askAnew();
  const { content } = new BookingEdit(work);
  // The added line must change content, or the comparison after reversing the lines would prove
  // nothing.
  expect(content).not.toBe(edit.content);
  row.lines.reverse();
  await work.askAnew();
  expect(new BookingEdit(work).content).toBe(content);
});

test('a change is saved when only the answer was lost, and not when the request was', async () => {
  const { edit, row, backend } = await editing('provider', 'regular');
  const [line] = edit.lines;
  if (!line) throw new Error('No lines');
  await edit.setQuantity(line, line.quantity + 1);
  edit.reschedule(new Date(Date.now() + 48 * 3_600_000));
  const { quantity } = line;
  // The request itself is lost, so nothing is saved. The form must report that and keep the
  // entered quantity for another try.
  backend.failNext('/api/v1/provider/booking/service/edit/update-booking');
  expect(await edit.save()).toBe(false);
  expect(edit.lines[0]?.quantity).toBe(quantity);
  // Just after the server has saved the change, somebody else starts the job.
  loseAnswer('', () => (row.booking_status = 'ongoing'));
  // The status on the server now differs from the one that was sent, yet the save has to count as
  // done, because the changes themselves are there.
  expect(await edit.save()).toBe(true);
  expect(row.lines[0]?.quantity).toBe(quantity);
});

test.each(['canceled', 'completed'] as const)(
  'an unpaid date can be %s where it is changed, and is so too when the answer gets lost',
  async (status) => {
    const { edit, row } = await editing('provider', 'occurrence');
    edit.status = status;
    // The answer is lost after the server has acted, so the form has to find out by itself that
    // the date has its new status.
    loseAnswer();
    expect(await edit.save()).toBe(true);
    expect(row.booking_status).toBe(status);
  },
);
