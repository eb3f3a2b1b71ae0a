/*
 * Tests the status rules, the form and the controller against the app's test backend.
 * `withAdvertisements` starts an app, loads the list of all advertisements and hands out shortcuts
 * that the later tests share. The tests send forms through the controller, then check the request
 * body, the reloaded list or the backend's own state. Several of them cut off the answer or the
 * line, to show that a change is neither lost nor made twice.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { UnconfirmedChange } from '#/shared/api/change';
import { writeDay } from '#/shared/time/write';
import { loseAnswer, loseLine, providerApp, told } from '#/test-app';

import { getAdvertisementStatus, isAdvertisementExpired } from './advertisement-data';
import { AdvertisementForm } from './advertisement-form';
import { PvAdvertisementController } from './pv-advertisement-controller';

// One test below fakes the timers. Restoring them here also covers the case that it fails halfway,
// which would otherwise leave the next tests with a stopped `setTimeout`.
afterEach(() => {
  vi.useRealTimers();
});

/**
 * Milliseconds in a day: 24 × 60 × 60 × 1000.
 */
const day = 86_400_000;
const inDays = (days: number) => new Date(Date.now() + days * day);
/**
 * Each call makes a new controller whose signal is never aborted, so no send in these tests counts
 * as stopped by the provider.
 */
const watch = () => ({ onProgress: () => {}, signal: new AbortController().signal });
const picture = (name: string) => new File(['picture'], name, { type: 'image/png' });

async function withAdvertisements() {
  const app = await providerApp();
  const advertisements = app.find(PvAdvertisementController);
  await advertisements.open('all');
  // Looks in the list at the time of the call, so the result follows a reload or a removal. An
  // empty object means that no advertisement has the status.
  const one = (status: string) =>
    advertisements.lists.all.items?.find((each) => each.status === status) ?? {};
  const send = (form: AdvertisementForm) => advertisements.send(form, watch());
  return { ...app, advertisements, one, send };
}

// Days count from now, so -1 to 1 is a run in progress. Approved and resumed ones read as
// "running" then, while a paused one stays paused. The last row is over, yet keeps "approved",
// because the end is reported by `isAdvertisementExpired` alone.
test.each([
  ['approved', -1, 1, 'running', false],
  ['resumed', -1, 1, 'running', false],
  ['approved', 1, 2, 'approved', false],
  ['paused', -1, 1, 'paused', false],
  ['approved', -3, -1, 'approved', true],
])('one that is %s, from day %d to day %d, reads as %s', (status, from, to, shown, isOver) => {
  const [startDate, endDate] = [inDays(from).toISOString(), inDays(to).toISOString()];
  expect(getAdvertisementStatus({ status, startDate, endDate })).toBe(shown);
  expect(isAdvertisementExpired({ endDate })).toBe(isOver);
});

test('a new one goes out in all languages with its pictures, and comes first in the list', async () => {
  const { advertisements, send, last } = await withAdvertisements();
  const form = new AdvertisementForm();
  form.write({ adsType: 'profile_promotion' });
  form.writeText('bn', { title: 'শুধু বাংলা' });
  // The Bangla title does not make up for the default one, so `title` is still a problem. A
  // profile promotion needs a logo and a cover but no video.
  expect(form.problems).toEqual({
    dates: 'enter_validation',
    title: 'enter_title',
    description: 'enter_description',
    video: undefined,
    logo: 'provide_image_logo',
    cover: 'enter_cover_image',
  });
  form.writeText('default', { title: 'Clean', description: 'All of it' });
  const dates = { start: writeDay(inDays(1)), end: writeDay(inDays(3)) };
  form.write({ dates, rating: true, logo: picture('logo.png'), cover: picture('cover.png') });
  expect(form.isComplete).toBe(true);

  loseAnswer('/ads-store');
  expect(await send(form), 'also without an answer').toBe(true);
  const sent = last('/ads-store')?.body ?? {};
  // Object keys keep their insertion order, so this checks that the two files come first in the
  // body.
  expect(Object.keys(sent).slice(0, 2)).toEqual(['profile_image', 'cover_image']);
  // The check boxes travel as "1" and "0": `rating` was set above, and `review` was left alone.
  // The texts are numbered by language, starting with the default.
  expect(sent).toMatchObject({
    review: '0',
    rating: '1',
    'lang[0]': 'default',
    'title[0]': 'Clean',
    'lang[1]': 'bn',
    'title[1]': 'শুধু বাংলা',
    'lang[2]': 'en',
    'title[2]': '',
  });
  await advertisements.getAdvertisementList();
  expect(advertisements.lists.all.items?.[0]).toMatchObject({ status: 'pending', defaultTitle: 'Clean' });
});

// Between the two attempts the title stays the same in one case and changes in the other. Both
// must end with one advertisement that has the latest title.
test.each(['Clean', 'Cleaner'])(
  'one that arrived unheard is there once, also when it then says %s',
  async (title) => {
    const { backend, send } = await withAdvertisements();
    const { advertisements } = backend.state;
    const before = advertisements.size;
    const form = new AdvertisementForm();
    form.writeText('default', { title: 'Clean', description: 'All of it' });
    const dates = { start: writeDay(inDays(1)), end: writeDay(inDays(3)) };
    form.write({ adsType: 'profile_promotion', dates, logo: picture('l.png'), cover: picture('c.png') });
    // Only the timeouts are faked. `Date` stays real, so the days computed with `inDays` remain
    // valid.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const mend = loseLine('/ads-store');
    // Not awaited yet, because the attempt can't settle until the fake clock is moved on by the
    // next line.
    const first = send(form);
    await vi.advanceTimersByTimeAsync(13_000);
    expect(await first).toBeInstanceOf(UnconfirmedChange);
    form.writeText('default', { title });
    mend();
    // The same form object is sent again on purpose: it carries the entry that remembers the first
    // attempt.
    expect(await send(form), told()).toBe(true);
    expect(advertisements.size).toBe(before + 1);
    expect(JSON.stringify(advertisements.all())).toContain(`"${title}"`);
  },
);

test('a change sends the same days and no file again, and one that has begun wants new days', async () => {
  const { advertisements, one, send, last } = await withAdvertisements();
  const pending = one('pending');
  const form = new AdvertisementForm(pending);
  // Taken before sending, so the check below proves that reading the stored days and writing them
  // back does not shift them.
  const { start_date, end_date } = form.fields;
  expect(await send(form)).toBe(true);
  expect(last(`/update/${pending.id}`)?.body).toMatchObject({ _method: 'put', start_date, end_date });
  expect(form.files).toEqual([]);
  await advertisements.getAdvertisementList();
  // A form built from the reloaded row must have equal fields. The controller relies on this when
  // it looks for a new advertisement that has already arrived.
  expect(new AdvertisementForm(one('pending')).fields).toEqual(form.fields);

  const copy = new AdvertisementForm(one('expired'), true);
  expect(copy.problems.dates).toBe('enter_a_valid_date_range');
  copy.write({ dates: { start: writeDay(new Date()), end: writeDay(inDays(1)) } });
  expect(await send(copy)).toBe(true);
  expect(last(`/store-re-submit/${copy.existing?.id}`)?.body).not.toHaveProperty('_method');
});

test('one that is gone leaves the lists', async () => {
  const { backend, advertisements, one } = await withAdvertisements();
  const { id = '' } = one('denied');
  // Deleted behind the controller's back, so its lists still hold the row until the details are
  // asked for.
  backend.state.advertisements.delete(id);
  expect(await advertisements.getAdvertisementDetails(id)).toBeNull();
  expect(one('denied')).toEqual({});
});
