/*
 * Runs the navigator on a few small pages and compares the open layers, listed from bottom to top,
 * after closes, back presses and redirects by guards. Before each test, `/a` is the only layer and
 * no home page is set; tests that need one call `enter()` again. Nothing is drawn, so the layers
 * exist only as entries in the stack.
 */
import { beforeEach, expect, test } from 'vitest';

import { startAgain } from '#/platform/process';

import { navigator } from './navigator';
import { page } from './page';

const load = async () => ({ default: () => null });
const pages = ['/a', '/b', '/c'].map((path) => page(path, {}, load));
const closed = page('/closed', {}, load, { guard: () => '/b' });
const loop = page('/loop', {}, load, { guard: () => '/loop' });
/**
 * Panels have no address, so they appear by kind, as in `/a /b dialog`.
 */
const open = () => navigator.layers.map((layer) => layer.address ?? layer.kind);

beforeEach(() => {
  startAgain();
  // Must come before `replaceAll()`, which looks up the address in these routes.
  navigator.enter({ pages: [...pages, closed, loop], notFound: () => null });
  navigator.replaceAll('/a');
});

// The stack is `/a`, `/b`, dialog, `/c`. Closing `/b` removes everything up to the next page, so
// the dialog goes too and resolves to nothing. The second `close()` is ignored, because the layer
// is no longer open.
test('a closed page takes along what lies over it, and hands over its result', async () => {
  const middle = navigator.to<string>('/b');
  const question = navigator.dialog('really?', { title: 'Really?' });
  navigator.to('/c');
  middle.close('chosen');
  middle.close('again');
  expect(open()).toEqual(['/a', '/c']);
  expect(await middle.result).toBe('chosen');
  expect(await question.result).toBeUndefined();
});

test('a page that was opened alone leads home when it closes', () => {
  navigator.enter({ pages, notFound: () => null, home: '/a' });
  const form = navigator.replaceAll('/b');
  navigator.dialog('', { title: '' });
  form.close();
  expect(open()).toEqual(['/a']);
});

test('a lower dialog can close first', () => {
  const lower = navigator.dialog('', { title: '' });
  const upper = navigator.sheet('', { title: '' });
  lower.close();
  expect(upper.open).toBe(true);
  expect(open()).toEqual(['/a', 'sheet']);
});

test('a press back asks the top, closes what may close, and leaves from the first page', () => {
  const form = navigator.to('/b');
  let held = true;
  form.onBack(() => held);
  navigator.dialog('', { title: '' });
  navigator.dialog('', { title: '', dismissible: false });
  const busy = navigator.loader();
  // The press runs before `open()`, so each pair shows the stack after it.
  const press = () => [navigator.pressBack(), open().join(' ')];
  expect(press()).toEqual([true, '/a /b dialog dialog loader']);
  busy.close();
  expect(press()).toEqual([true, '/a /b dialog dialog']);
  navigator.layers.at(-1)?.close();
  expect(press()).toEqual([true, '/a /b']);
  expect(press()).toEqual([true, '/a /b']);
  held = false;
  expect(press()).toEqual([true, '/a']);
  expect(press()).toEqual([false, '/a']);
});

// The handlers are added out of order, so only `depth` decides. The first press stops at `form`;
// once that is removed, `tab` declines and `frame` answers.
test('a press back asks the innermost view first, then those around it', () => {
  const asked: string[] = [];
  const says = (name: string, answer: boolean) => () => (asked.push(name), answer);
  const page = navigator.to('/b');
  const forget = page.onBack(says('form', true), 3);
  page.onBack(says('frame', true), 1);
  page.onBack(says('tab', false), 2);
  navigator.pressBack();
  forget();
  navigator.pressBack();
  expect(asked).toEqual(['form', 'tab', 'frame']);
});

test('guards send elsewhere, but not in a circle', () => {
  navigator.replace('/closed');
  expect(open()).toEqual(['/b']);
  expect(() => navigator.to('/loop')).toThrow('circle');
});

// Needs a narrow layout, since `goHome()` declines in wide windows.
test('back from a page that a link opened alone leads home, and from there out of the app', () => {
  navigator.enter({ pages, notFound: () => null, home: '/a' });
  navigator.replaceAll('/b?from=link');
  expect([navigator.pressBack(), open()]).toEqual([true, ['/a']]);
  expect(navigator.pressBack()).toBe(false);
});
