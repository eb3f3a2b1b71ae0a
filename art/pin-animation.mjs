/*
 * Builds two Lottie animations as JSON strings. movingPin and restingPin hand their keyframes to
 * pin, which makes the layers, and animation wraps these in a picture of 200 by 200 at 30 frames a
 * second. Heights and shadow sizes are separate lists with the same frame numbers, so a change of
 * timing must touch both. Layers listed first lie on top.
 */
import { c } from './kit.mjs';

// The map's centre pin as a Lottie animation: a disc on a stem over its shadow. It hovers while the map moves and settles with a small bounce.
// The app finds the layers by name and paints them in its primary colour.

const rgb = (hex) =>
  [1, 3, 5].map((i) => Number((parseInt(hex.slice(i, i + 2), 16) / 255).toFixed(3))).concat(1);
const still = (k) => ({ a: 0, k });
/**
 * Each frame is a pair of time and value, the value as an array. The handles ease in and out of
 * each step; the last frame has none, as no step follows it.
 */
const moving = (frames) => ({
  a: 1,
  k: frames.map(([t, s], i) =>
    i < frames.length - 1 ? { t, s, i: { x: 0.6, y: 1 }, o: { x: 0.4, y: 0 } } : { t, s },
  ),
});
const place = ({ o = still(100), p = still([100, 100, 0]), s = still([100, 100, 100]) } = {}) => ({
  o,
  r: still(0),
  p,
  a: still([0, 0, 0]),
  s,
});
const group = (nm, ...it) => ({
  ty: 'gr',
  nm,
  it: [
    ...it,
    { ty: 'tr', p: still([0, 0]), a: still([0, 0]), s: still([100, 100]), r: still(0), o: still(100) },
  ],
});
const ellipse = (x, y, w, h) => ({
  ty: 'el',
  nm: 'Ellipse Path 1',
  d: 1,
  p: still([x, y]),
  s: still([w, h]),
});
const bar = (x, y, w, h, r) => ({
  ty: 'rc',
  nm: 'Rectangle Path 1',
  d: 1,
  p: still([x, y]),
  s: still([w, h]),
  r: still(r),
});
/**
 * Zero tangents at every point make the sides straight.
 */
const polyline = (points, closed = false) => ({
  ty: 'sh',
  nm: 'Path 1',
  ks: still({ c: closed, v: points, i: points.map(() => [0, 0]), o: points.map(() => [0, 0]) }),
});
/**
 * Colours run from 0 to 1: #00A34C becomes 0, 0.639, 0.298 and an opacity of 1. A fill or stroke
 * paints the shapes before it in its group, so it is listed after them.
 */
const fill = (color) => ({ ty: 'fl', nm: 'Fill 1', c: still(rgb(color)), o: still(100), r: 1 });
const stroke = (color, w) => ({
  ty: 'st',
  nm: 'Stroke 1',
  c: still(rgb(color)),
  o: still(100),
  w: still(w),
  lc: 2,
  lj: 2,
});

const animation = (nm, frames, layers) =>
  JSON.stringify({
    v: '5.7.4',
    fr: 30,
    ip: 0,
    op: frames,
    w: 200,
    h: 200,
    nm,
    ddd: 0,
    assets: [],
    layers: layers.map(([name, ks, shapes], i) => ({
      ddd: 0,
      ind: i + 1,
      ty: 4,
      nm: name,
      sr: 1,
      ks,
      ao: 0,
      shapes,
      ip: 0,
      op: frames,
      st: 0,
      bm: 0,
    })),
  });

const pin = (heights, frames, shadow, extra) => {
  // y grows downwards, so a height is subtracted: the disc at 66 rises to 50 for a height of 16.
  // Disc, symbol and stem share these heights and move as one piece; only the shadow stays on the
  // ground, and it shrinks as the pin rises.
  const at = (y) => moving(heights.map(([t, up]) => [t, [100, y - up, 0]]));
  return [
    ...extra(at(66)),
    ['white circle Outlines', place({ p: at(66) }), [group('Group 1', ellipse(0, 0, 60, 60), fill(c.white))]],
    ['Red circle Outlines', place({ p: at(66) }), [group('Group 1', ellipse(0, 0, 88, 88), fill(c.green))]],
    ['Shape Layer 1', place({ p: at(134) }), [group('Rectangle 1', bar(0, 0, 8, 60, 4), fill(c.green))]],
    [
      'shadow Outlines',
      place({ o: still(30), p: still([100, 172, 0]), s: moving(shadow.map(([t, s]) => [t, [s, s, 100]])) }),
      [group('Group 1', ellipse(0, 0, 46, 14), fill(c.green))],
    ],
  ];
};

const house = (p) => [
  [
    'Layer 4',
    place({ p }),
    [
      group(
        'Group 1',
        polyline([
          [-17, -1],
          [0, -16],
          [17, -1],
        ]),
        stroke(c.green, 6),
      ),
      group(
        'Group 2',
        polyline([
          [-11, -2],
          [-11, 14],
          [11, 14],
          [11, -2],
        ]),
        stroke(c.green, 6),
      ),
      group(
        'Group 3',
        polyline([
          [0, 13],
          [0, 6],
        ]),
        stroke(c.green, 6),
      ),
    ],
  ],
];
const dot = (p) => [
  ['Shape Layer 1', place({ p }), [group('Ellipse 1', ellipse(0, 0, 26, 26), fill(c.green))]],
];

/**
 * The first and last frames are equal, so the animation can repeat without a jump.
 */
export const movingPin = () =>
  animation(
    'map-picker-1',
    45,
    pin(
      [
        [0, 8],
        [22, 16],
        [45, 8],
      ],
      45,
      [
        [0, 84],
        [22, 68],
        [45, 84],
      ],
      house,
    ),
  );
/**
 * Starts at 16, the highest point of movingPin, lands at frame 10, bounces up to 6 and rests from
 * frame 23 on.
 */
export const restingPin = () =>
  animation(
    'map-picker-2',
    30,
    pin(
      [
        [0, 16],
        [10, 0],
        [16, 6],
        [23, 0],
        [30, 0],
      ],
      30,
      [
        [0, 68],
        [10, 100],
        [16, 90],
        [23, 100],
        [30, 100],
      ],
      dot,
    ),
  );
