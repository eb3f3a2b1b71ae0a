import { expect, test } from 'vitest';

import { network } from '#/platform/network';
import { providerApp, servicemanApp } from '#/test-app';
import { texts } from '#/ui/texts';

import { ExtraLineDraft } from './extra-line-draft';
import { ExtrasDraft } from './extras-draft';
import { cancelExtra } from './extras-section';
import { WorkBooking } from './work-booking';

test.each([
  [100, 200, '99', 'The price must be at least ৳100', false],
  [100, 200, '100', undefined, false],
  [100, 200, '২০০', undefined, false],
  [100, 200, '200.01', undefined, true],
  [100, 200, '240', undefined, true],
  [100, 200, '240.01', "The price can't be more than ৳240", true],
  [1, 3, '3.60', undefined, true],
  [100, 0, '9999', undefined, false],
  [300, 200, '10', undefined, false],
  [100, 200, '1.2.3', 'Enter the price', false],
])('of %d to %d a price of %s gives %s', async (priceMin, priceMax, price, problem, needsNote) => {
  await providerApp();
  await texts.load('en');
  const line = new ExtraLineDraft({ id: '1', name: 'Gas', unit: undefined, priceMin, priceMax });
  line.typedPrice = price;
  expect(line.problem?.replace(/\s+(?=\d)/g, '')).toBe(problem);
  expect(line.needsNote).toBe(needsNote);
});

/** A request for one thing, ready to go out. */
async function written(start: typeof providerApp | typeof servicemanApp) {
  const { backend } = await start({});
  const { id = '' } =
    backend.state.bookings.all(
      (one) => one.booking_status === 'ongoing' && !one.repeat && !one.series_id,
    )[0] ?? {};
  const work = new WorkBooking('regular', id);
  await work.load();
  const draft = new ExtrasDraft(work);
  draft.addLine();
  Object.assign(draft.lines[0] ?? {}, { name: 'নতুন কল', typedQuantity: '২', typedPrice: '350' });
  const asked = () => backend.state.extras.all((one) => one.booking_id === id && one.name === 'নতুন কল');
  return { backend, work, draft, asked, path: `/booking/${id}/extras` };
}

test.each([
  ['provider', providerApp],
  ['serviceman', servicemanApp],
])('a photo of the %s goes along, and two taps ask once', async (_, start) => {
  const { work, draft, asked } = await written(start);
  draft.note = ' পুরোনোটা ভাঙা ';
  draft.photo = new File(['x'], 'tap.png', { type: 'image/png' });
  expect(await Promise.all([draft.submit(), draft.submit()])).toEqual([true, false]);
  expect(asked()).toMatchObject([
    { quantity: 2, unit_price: 350, note: 'পুরোনোটা ভাঙা', photo: expect.any(String) },
  ]);
  expect(work.booking?.extras?.at(-1)).toMatchObject({ total: 700, status: 'pending' });
});

test('a request whose answer was lost is not made again', async () => {
  const { draft, asked } = await written(providerApp);
  const { fetch } = network;
  const lose = async () => {
    throw new TypeError('fetch failed');
  };
  // The line breaks once the request is through.
  network.fetch = async (request) => {
    network.fetch = lose;
    await fetch(request);
    return lose();
  };
  expect(await draft.submit()).toBe(false);
  expect(await draft.submit()).toBe(false);
  network.fetch = fetch;
  expect(await draft.submit()).toBe(true);
  expect(asked()).toHaveLength(1);
});

test('a refused request stays as it was written; one that was made can be withdrawn', async () => {
  const { backend, work, draft, asked, path } = await written(providerApp);
  backend.refuseNext(`POST /api/v1/provider${path}`);
  expect(await draft.submit()).toBe(false);
  expect(await draft.submit()).toBe(true);
  const extra = work.booking?.extras?.at(-1);
  expect(extra && (await cancelExtra(work, extra))).toBe(true);
  expect(asked()).toMatchObject([{ status: 'cancelled' }]);
});
