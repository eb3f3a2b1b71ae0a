/*
 * Tests the price rules of an extra work item and the sending of `ExtrasForm` against a simulated
 * backend. `written` starts an app, loads a suitable booking and fills in one item, and the tests
 * then send, restore or correct that form. Most of them check `asked()`, which reads the backend's
 * own records and so reveals a duplicate that the form would not notice. The cases cover lost
 * answers, refused requests and forms that are restored after a restart.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { UnconfirmedChange } from '#/shared/api/change';
import { loseAnswer, providerApp, servicemanApp, told } from '#/test-app';
import { t, texts } from '#/ui/texts';

import { ExtraLineDraft } from './extra-line-draft';
import { cancelExtra, ExtrasForm } from './extras-form';
import { WorkBooking } from './work-booking';

// A test that fails between faking and restoring the timers would otherwise leave fake ones to the
// next test.
afterEach(() => {
  vi.useRealTimers();
});

test.each([
  [100, 200, '99', 'The price must be at least ৳100', false],
  [100, 200, '100', undefined, false],
  [100, 200, '২০০', undefined, false],
  [100, 200, '200.01', undefined, true],
  [100, 200, '240', undefined, true],
  [100, 200, '240.01', "The price can't be more than ৳240", false],
  [1, 3, '3.60', undefined, true],
  [100, 0, '9999', undefined, false],
  [300, 200, '10', undefined, false],
  [100, 200, '1.2.3', 'Enter the price', false],
])('of %d to %d a price of %s gives %s', async (priceMin, priceMax, price, problem, needsNote) => {
  await providerApp();
  await texts.load('en');
  const line = new ExtraLineDraft({ id: '1', name: 'Gas', unit: undefined, priceMin, priceMax });
  line.typedPrice = price;
  // Removes white space before digits, so the expected texts don't depend on how an amount is
  // spaced after its currency sign.
  expect(line.problem?.replace(/\s+(?=\d)/g, '')).toBe(problem);
  expect(line.needsNote).toBe(needsNote);
});

/** Fills in a request for one extra, without sending it. */
async function written(start: typeof providerApp | typeof servicemanApp) {
  const { backend } = await start({});
  // Takes an ongoing booking that is neither repeated nor part of a series, to match the kind
  // "regular" below.
  const { id = '' } =
    backend.state.bookings.all(
      (one) => one.booking_status === 'ongoing' && !one.repeat && !one.series_id,
    )[0] ?? {};
  const work = new WorkBooking('regular', id);
  await work.load();
  const form = new ExtrasForm(work);
  form.addLine();
  // The quantity is typed in Bengali digits and the price in Latin ones, so both have to be read:
  // 2 * 350 = 700.
  Object.assign(form.lines[0] ?? {}, { name: 'নতুন কল', typedQuantity: '২', typedPrice: '350' });
  const asked = () => backend.state.extras.all((one) => one.booking_id === id && one.name === 'নতুন কল');
  return { backend, work, form, asked, path: `/booking/${id}/extras` };
}

test.each([
  ['provider', providerApp],
  ['serviceman', servicemanApp],
])('what a %s asks for goes out with its photo, also after the sheet was closed', async (_, start) => {
  const { work, form, asked } = await written(start);
  form.note = ' পুরোনোটা ভাঙা ';
  form.photo = new File(['x'], 'tap.png', { type: 'image/png' });
  // Stands for the sheet being opened again: a new form takes over the written values and is told
  // about the first one.
  const later = new ExtrasForm(work);
  later.restore(form.written);
  expect(await later.send(form)).toBe(true);
  expect(asked()).toMatchObject([
    { quantity: 2, unit_price: 350, note: 'পুরোনোটা ভাঙা', photo: expect.any(String) },
  ]);
  await work.load();
  expect(work.booking?.extras?.at(-1)).toMatchObject({ total: 700, status: 'pending' });
});

// The fourth column lists the statuses of all matching extras afterwards. An unchanged request
// stays a single one. A corrected price replaces the first request for a provider, but stands
// beside it for a serviceman.
test.each([
  ['a provider', 'as it was', '350', ['pending'], 'extra_sent'],
  ['a provider', 'with another price', '1000', ['cancelled', 'pending'], 'extra_sent'],
  // Servicemen can't withdraw the earlier request.
  ['a serviceman', 'with another price', '1000', ['pending', 'pending'], 'extra_sent_beside_earlier'],
] as const)('what %s sends again %s, since the answer got lost, is asked once', async (...row) => {
  const [who, , price, expected, text] = row;
  const { backend, form, asked, path } = await written(who === 'a provider' ? providerApp : servicemanApp);
  const list = `GET /api/v1/${who.slice(2)}${path}`;
  // The list fails as well, so the form can't find out that its request has arrived and has to
  // report an `UnconfirmedChange`.
  backend.always(list, { status: 400 });
  loseAnswer(path);
  // Just `setTimeout` is faked, which lets the waiting time pass at once while everything else
  // runs normally.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const lost = form.send();
  await vi.advanceTimersByTimeAsync(12_100);
  vi.useRealTimers();
  expect(await lost).toBeInstanceOf(UnconfirmedChange);
  // Makes the list readable again, so the second attempt can see what the first one had created.
  backend.always(list, null);
  Object.assign(form.lines[0] ?? {}, { typedPrice: price });
  expect(await form.send()).toBe(true);
  expect(asked().map(({ status }) => status)).toEqual(expected);
  expect(asked().at(-1)?.unit_price).toBe(Number(price));
  expect(told()).toBe(t(text));
});

test('who corrects after a restart what had arrived unheard asks the customer once', async () => {
  const { work, form, asked } = await written(providerApp);
  expect(await form.send()).toBe(true);
  const [earlier, later] = [new ExtrasForm(work), new ExtrasForm(work)];
  // Restores `known` too, which was read before the first request. The extra that arrived
  // therefore counts as new to both forms.
  for (const one of [earlier, later]) one.restore(form.written);
  expect(await later.isThere()).toBe(true);
  Object.assign(later.lines[0] ?? {}, { typedPrice: '400' });
  expect(await later.isThere()).toBe(false);
  // The earlier form supplies the item with 350, which is how the later one knows what to withdraw
  // before it asks for 400.
  expect(await later.send(earlier)).toBe(true);
  expect(asked()).toMatchObject([{ status: 'cancelled' }, { status: 'pending', unit_price: 400 }]);
});

test('the same once more goes out, also after a restart before anybody has answered', async () => {
  const { work, form, asked } = await written(providerApp);
  expect(await form.send()).toBe(true);
  await work.load();
  const [earlier, later] = [new ExtrasForm(work), new ExtrasForm(work)];
  // Restores just the lines. `known` then comes from the reloaded booking and contains the first
  // request, so the same text counts as a new wish and a second extra is created.
  for (const one of [earlier, later]) one.restore({ lines: form.written.lines });
  expect(await later.send(earlier)).toBe(true);
  expect(asked()).toHaveLength(2);
});

test('a refused request stays as it was written; one that was made can be withdrawn', async () => {
  const { backend, work, form, asked, path } = await written(providerApp);
  // Refuses a single request. The second `send` uses the same form without filling it in again,
  // which shows that its content was kept.
  backend.refuseNext(`POST /api/v1/provider${path}`);
  expect(await form.send()).toBe(false);
  expect(await form.send()).toBe(true);
  await work.load();
  const extra = work.booking?.extras?.at(-1);
  expect(extra && (await cancelExtra(work, extra))).toBe(true);
  expect(asked()).toMatchObject([{ status: 'cancelled' }]);
});
