/*
 * Checks the zoom arithmetic on plain numbers, without a DOM.
 */
import { expect, test } from 'vitest';

import { fitted, keepInside, zoomAt } from './zoom';

test('what lies under the fingers stays there while a picture grows', () => {
  const point = { x: 80, y: -30 };
  const first = zoomAt(fitted, point, 2);
  const second = zoomAt(first, point, 5);
  // Returns the position in the original picture that is visible at `point`.
  const shown = ({ scale, x, y }: typeof fitted) => [(point.x - x) / scale, (point.y - y) / scale];
  expect(shown(second)).toEqual(shown(fitted));
});

test.each([
  ['no smaller than its box', { scale: 0.3, x: 50, y: 50 }, { scale: 1, x: 0, y: 0 }],
  ['no further than its edge', { scale: 2, x: 900, y: -900 }, { scale: 2, x: 150, y: 0 }],
])('a wide picture gets %s', (_, wanted, shown) => {
  const box = { width: 300, height: 600 };
  // Fits at 0.25, so at scale 2 it is 600 by 300 px: it can move (600 - 300) / 2 = 150 px
  // sideways, but not vertically.
  const picture = { width: 1200, height: 600 };
  const zoom = keepInside(zoomAt(wanted, { x: 0, y: 0 }, wanted.scale), picture, box);
  // Adding 0 turns the -0 that clamping gives into 0, since `toEqual` tells them apart.
  expect({ ...zoom, y: zoom.y + 0 }).toEqual(shown);
});
