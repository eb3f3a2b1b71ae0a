/*
 * Composes the same house twice: street as one frame of a looping film at time t, and wideStreet
 * as a still. Small functions return SVG strings for the skyline, the rooms behind the windows,
 * the roof and the plants, and the two exports place them from back to front. Motion comes from
 * wave, a sine with a peak of 1. The times values passed to it are whole numbers, so t = 0 and t =
 * 1 give the same picture; a fraction there would make the film jump at its end.
 */
import {
  at,
  c,
  circle,
  cloud,
  clipped,
  faded,
  gradient,
  leaf,
  limb,
  line,
  oval,
  palm,
  path,
  plant,
  rect,
} from './kit.mjs';
import { person } from './people.mjs';
import { bucket, fan, ladder, roller, wateringCan } from './things.mjs';

// A house in Dhaka in the evening. `t` runs from 0 to 1 during the film, which ends where it began.

const wave = (t, times = 1, phase = 0) => Math.sin(2 * Math.PI * (t * times + phase));
const wall = '#F7E7C8',
  wallShade = '#E6D0A6',
  room = '#FFF1CE',
  glass = '#BFE3DA';

/**
 * Each block is [x, top, width] and reaches down to y 1100, whatever its top. The lit windows
 * follow from a remainder and not from chance, so they stay the same in each frame. A width of 120
 * gives four columns, and its first row lights columns 0 and 3, where 120 and 135 divide by 3.
 */
const skyline = (blocks, color, windows) =>
  blocks
    .map(
      ([x, y, w]) =>
        rect(x, y, w, 1100 - y, 4, color) +
        [...Array(4)]
          .map((_, row) =>
            [...Array(Math.floor((w - 12) / 26))]
              .map((__, i) =>
                (row * 7 + i * 5 + w) % 3 ? '' : rect(x + 12 + i * 26, y + 20 + row * 38, 13, 18, 2, windows),
              )
              .join(''),
          )
          .join(''),
    )
    .join('');
/**
 * Here y is the roof line: the legs end on it and the box hangs 6 above, so a tank takes the same
 * y as the block it stands on.
 */
const tank = (x, y, color) =>
  rect(x, y - 30, 34, 24, 6, color) + line(`M${x + 6} ${y - 6}v6M${x + 28} ${y - 6}v6`, color, 4);

/**
 * The frame is 9 wider than the pane on each side. The people inside stand with their feet at y
 * 222 to 268, below the pane's height of 168, and the clip cuts them off there. The room scenes
 * paint their own 204 × 168 background, so another w or h needs a change in them too.
 */
const opening = (x, y, inside, { back = room, w = 204, h = 168 } = {}) =>
  rect(x - 9, y - 9, w + 18, h + 18, 8, wallShade) +
  at(x, y, clipped(rect(0, 0, w, h, 4), rect(0, 0, w, h, 0, back) + inside));
const sill = (x, y, w = 236) => rect(x - 16, y, w, 12, 4, '#D9BE8E');
const picture = (x, y, w, h, color) =>
  rect(x, y, w, h, 3, c.white) + rect(x + 4, y + 4, w - 8, h - 8, 2, color);

const cleaning = (t) => {
  // The height runs at twice the pace of the sideways swing, a quarter period ahead, so the hand
  // wipes along a bow that is low in the middle and high at both ends. At t = 0 it is at (62,
  // -188), and at t = 1/12 at (88, -236).
  const [x, y] = [62 + 26 * wave(t, 3), -212 + 24 * wave(t, 6, 0.25)];
  // The cloth is drawn apart from the person, so its place repeats her offset and scale: at t = 0
  // it is at 84 + 62 × 0.78 = 132 and 268 - 188 × 0.78 = 121. Change one and the other must
  // follow. The shine and the window bar come last, since the glass is in front of her.
  return (
    rect(0, 0, 204, 168, 0, '#FFE9B8') +
    picture(16, 20, 34, 42, c.leaf) +
    at(176, 176, plant(64)) +
    at(
      84,
      268,
      person({
        wear: 'kameez',
        color: c.green,
        second: c.amber,
        trousers: c.cream,
        scarf: c.teal,
        skin: c.skin[2],
        look: 0.5 + 0.4 * wave(t, 3),
        tilt: 3 * wave(t, 3),
        right: [x, y],
        left: [-42, -170],
        inLeft: at(
          0,
          0,
          rect(-7, -2, 14, 30, 4, c.blue) +
            rect(-4, -12, 8, 12, 2, c.white) +
            path('M-4 -14h14v5h-14Z', c.orange),
        ),
      }),
      { scale: 0.78 },
    ) +
    at(84 + x * 0.78, 268 + y * 0.78, rect(-15, -9, 30, 20, 6, c.white) + rect(-15, 4, 30, 5, 2, c.sky)) +
    faded(0.28, path('M0 0H70L10 168H0Z', c.white) + path('M96 0h26L62 168H36Z', c.white)) +
    line('M102 0V168', c.white, 5, { opacity: 0.9 })
  );
};

/**
 * His left hand lands near (87, 43), just under the hub of the fan that hangs from (88, 2), and
 * trembles by 2 units eight times per film. Moving the fan, the ladder or the man alone breaks
 * that contact.
 */
const wiring = (t) =>
  rect(0, 0, 204, 168, 0, '#D8EFD9') +
  picture(152, 60, 38, 30, c.amber) +
  at(24, 168, plant(48, { sway: 3 * wave(t, 2) })) +
  at(88, 2, fan()) +
  at(112, 250, ladder(214, 44)) +
  at(
    116,
    250,
    person({
      wear: 'overall',
      color: c.orange,
      second: c.brand,
      trousers: c.brand,
      hat: 'cap',
      hatColor: c.brand,
      moustache: true,
      look: -0.4,
      tilt: -6,
      left: [-42 + 2 * wave(t, 8), -296],
      right: [46, -292],
      inLeft: at(0, 0, rect(-3, -26, 6, 20, 2, c.silver) + rect(-5, -10, 10, 20, 4, c.red)),
    }),
    { scale: 0.7 },
  );

const painting = (t) => {
  // Both hands use this height, so they keep 32 units between them while the roller goes up and
  // down four times. The right hand starts at -192 and is lowest at -158, when t = 1/16.
  const y = -238 + 34 * wave(t, 4);
  // The roller hand lands at x 60 + 58 × 0.72 = 102, on the wavy edge of the green paint, so edge
  // and painter belong together.
  return (
    rect(0, 0, 204, 168, 0, room) +
    path('M108 0H204V168H96Q104 150 100 130Q110 118 104 96Q112 74 105 50Q112 28 108 0Z', c.leaf) +
    at(
      60,
      234,
      person({
        wear: 'polo',
        color: c.orange,
        trousers: c.blue,
        hair: 'short',
        skin: c.skin[0],
        look: 0.9,
        right: [58, y + 46],
        left: [30, y + 78],
        elbows: [1, 1],
        inRight: at(6, -2, roller('#DDF5E4')),
      }),
      { scale: 0.72 },
    ) +
    at(176, 168, bucket(c.white, c.leaf), { scale: 0.7 })
  );
};

/**
 * The arm that reaches over the client is a separate limb, drawn after her; as part of the
 * standing woman it would vanish behind the chair. Its skin colour must match hers. The hand and
 * the dark tool add the same wave, which keeps the tool in the hand.
 */
const beauty = (t) =>
  rect(0, 0, 204, 168, 0, '#FBD9C8') +
  oval(40, 62, 26, 36, c.white) +
  oval(40, 62, 21, 31, glass) +
  rect(12, 112, 62, 8, 3, c.brick) +
  rect(20, 98, 9, 14, 2, c.green) +
  rect(34, 94, 8, 18, 2, c.orange) +
  rect(48, 100, 12, 12, 3, c.violet) +
  at(
    142,
    222,
    person({
      wear: 'saree',
      color: c.violet,
      second: c.orange,
      hair: 'bun',
      skin: c.skin[2],
      look: -0.7,
      tilt: -4,
      left: [-40, -130],
      right: [-26, -168],
    }),
    { scale: 0.72 },
  ) +
  at(
    92,
    248,
    rect(-34, -214, 68, 120, 16, c.teal) +
      person({ wear: 'kameez', color: c.mint, second: c.green, hair: 'long', skin: c.skin[3], look: -0.5 }),
    { scale: 0.68 },
  ) +
  limb(
    [
      [124, 74],
      [128, 98],
      [111, 82 + 9 * wave(t, 5)],
    ],
    10,
    c.skin[2],
  ) +
  limb(
    [
      [124, 72],
      [127, 88],
    ],
    14,
    c.orange,
  ) +
  at(108, 82 + 9 * wave(t, 5), rect(-9, -3, 18, 6, 2, c.ink), { turn: 70 });

/**
 * Here y 0 is the top of the roof, and everything stands above it. The phase shifts by index keep
 * pots and washing from swaying in step, while the can's tilt and its drops share one wave.
 */
const roofGarden = (t) =>
  [
    [150, 62, c.brick],
    [196, 48, c.teal],
    [238, 56, c.brick],
  ]
    .map(([x, size, color], i) => at(x, 0, plant(size, { potColor: color, sway: 4 * wave(t, 2, i * 0.2) })))
    .join('') +
  at(
    330,
    0,
    person({
      wear: 'saree',
      color: c.brick,
      second: c.teal,
      hair: 'bun',
      skin: c.skin[1],
      look: -0.6,
      tilt: -5,
      left: [-56, -170 + 3 * wave(t, 2)],
      right: [-28, -150],
      inLeft: at(-2, 4, wateringCan(wave(t, 2)), { turn: -8 + 5 * wave(t, 2) }),
    }),
    { scale: 0.46 },
  ) +
  line('M404 0V-104M584 0V-104', '#7B5C3F', 6) +
  line('M404 -98Q494 -80 584 -98', c.ink, 2) +
  [
    [424, 34, c.teal],
    [464, 40, c.amber],
    [510, 32, c.rose],
    [548, 30, c.white],
  ]
    .map(([x, w, color], i) => {
      // The top edge follows the sag of the line between the posts at x 404 and 584: a piece at
      // 464 hangs at -92 + 5 × sin 60° = -87.7.
      const [sway, top] = [5 * wave(t, 2, i * 0.17), -92 + 2.5 * Math.sin(((x - 404) / 180) * Math.PI) * 2];
      // The top corners stay fixed, the sides bend by 0.4 of the sway and the hem takes all of it,
      // so the cloth swings from the line.
      return path(
        `M${x} ${top}h${w}Q${x + w + sway * 0.4} ${top + 28} ${x + w + sway} ${top + 54}Q${x + w / 2 + sway} ${top + 50 + sway} ${x + sway} ${top + 54}Q${x + sway * 0.4} ${top + 28} ${x} ${top}Z`,
        color,
      );
    })
    .join('');

/**
 * With phase 0 the kite flies a flat figure of eight, as it moves up and down twice for each swing
 * sideways. The phase also chooses the pose when t stays 0, as in the still picture.
 */
const kite = (t, phase, color) =>
  at(
    24 * wave(t, 1, phase),
    16 * wave(t, 2, phase),
    path('M0 -24L18 0L0 28L-18 0Z', color) +
      path('M0 -24L18 0H-18Z', c.white, { opacity: 0.35 }) +
      line(`M0 28Q${8 * wave(t, 3)} 44 ${6 * wave(t, 3, 0.3)} 62`, color, 3),
    { turn: 16 + 8 * wave(t, 1, phase + 0.2) },
  );

/** Draws a hanging stem with its leaves. */
const vine = (length, sway = 0) => {
  // The sway grows with the square of the depth: nothing at the root, a quarter halfway down, all
  // of it at the tip. The sine adds a fixed wiggle that does not depend on time.
  const bend = (y) => (sway * y * y) / (length * length) + 5 * Math.sin(y / 26);
  // A length of 330 gives 19 steps, so the stem ends at 323. Below 17 there would be no stem and
  // no leaves.
  const steps = Math.floor(length / 17);
  // Stem and leaves both take their x from bend, which keeps the leaves attached while the vine
  // moves. Leaves shrink from 24 towards 14 and switch sides at each step.
  return (
    line(
      `M0 0${[...Array(steps)].map((_, i) => `L${bend((i + 1) * 17).toFixed(1)} ${(i + 1) * 17}`).join('')}`,
      '#0B7A3E',
      3,
    ) +
    [...Array(steps)]
      .map((_, i) =>
        at(bend(i * 17 + 10), i * 17 + 10, leaf(24 - (10 * i) / steps, [c.green, c.leaf, '#0B7A3E'][i % 3]), {
          turn: i % 2 ? 38 : 142,
        }),
      )
      .join('')
  );
};
/** Draws vines along a ledge: [x, length]. */
const hanging = (t, list) =>
  list.map(([x, length], i) => at(x, 0, vine(length, 5 * wave(t, 1, i * 0.23)))).join('');
/**
 * The box reaches 4 below its y, so it overlaps the ledge, and painted after the vines it hides
 * their roots.
 */
const trough = (x, w, color = c.brick) =>
  rect(x, -16, w, 20, 4, color) + rect(x - 4, -20, w + 8, 7, 3, color);

const ledge = (x, y, w) => rect(x, y, w, 12, 4, '#D9BE8E');
const sun = (x, y, r) => circle(x, y, r, '#FFF0C4') + circle(x, y, r * 1.4, '#FFF0C4', { opacity: 0.25 });
const evening = ['#3B9585', '#8FCBAA', '#FFE1A3', '#FFBE72'];
/** Darkens the wall, on which the role chooser writes in white. */
const dusk = (w, top, bottom, h) =>
  `<linearGradient id="dusk" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${c.brand}" stop-opacity="0"/><stop offset="1" stop-color="${c.brand}" stop-opacity=".6"/></linearGradient>` +
  rect(0, top, w, bottom - top, 0, 'url(#dusk)') +
  rect(0, bottom, w, h - bottom, 0, c.brand, { opacity: 0.6 });

/** Draws the picture for phones, 720 × 1280: people above, and a wall with leaves behind the name. */
export const street = (t) => {
  // The result has two parts: def has to be in the output for the fill to find its gradient.
  const sky = gradient(evening);
  // The order is depth, from the sky to the plants at the door. The dusk has to stay last, because
  // it darkens what is already painted: it fades in from y 420 and keeps its full strength from
  // 780 to the bottom.
  return (
    sky.def +
    rect(0, 0, 720, 1280, 0, sky.fill) +
    sun(500, 104, 62) +
    at(120 + 14 * wave(t, 1, 0.1), 92, cloud(150, '#FFF6E0')) +
    at(520 - 12 * wave(t, 1, 0.3), 64, cloud(100, '#FFF6E0')) +
    at(
      7 * wave(t),
      0,
      skyline(
        [
          [-30, 200, 120],
          [84, 140, 80],
          [560, 150, 90],
          [640, 220, 120],
        ],
        '#8DBF9F',
        '#FFE9AE',
      ) +
        tank(100, 140, '#8DBF9F') +
        tank(590, 150, '#8DBF9F'),
    ) +
    at(400, 40, kite(t, 0, c.red), { scale: 0.7 }) +
    rect(110, 206, 500, 1074, 0, wall) +
    rect(110, 206, 26, 1074, 0, wallShade) +
    rect(96, 194, 528, 18, 5, '#D9BE8E') +
    at(0, 206, roofGarden(t)) +
    opening(136, 244, cleaning(t)) +
    opening(384, 244, wiring(t)) +
    ledge(110, 420, 500) +
    at(
      0,
      420,
      hanging(t, [
        [124, 330],
        [146, 190],
        [170, 92],
        [196, 52],
        [524, 48],
        [548, 104],
        [574, 176],
        [598, 300],
      ]) +
        trough(118, 96) +
        trough(506, 98),
    ) +
    at(118, 850, plant(190, { bare: true, sway: 3 * wave(t, 2) })) +
    at(604, 860, plant(210, { bare: true, sway: 3 * wave(t, 2, 0.3) })) +
    dusk(720, 420, 780, 1280)
  );
};

/** Draws the picture for wide windows, 1600 × 900, in which the film would be stretched. */
export const wideStreet = () => {
  const sky = gradient(evening);
  // Opening and sill are drawn at the origin and enlarged together, so a pane becomes 245 wide and
  // the sill stays right under it. In this function the name hides the browser's window.
  const window = (x, y, inside) => at(x, y, opening(0, 0, inside) + sill(0, 172), { scale: 1.2 });
  // The fixed times choose a pose for each room; painting(0.6), for example, holds the roller a
  // little below the middle of its stroke. Vines hang without sway here because the wave is taken
  // at 0 with small shifts by index.
  return (
    sky.def +
    rect(0, 0, 1600, 900, 0, sky.fill) +
    sun(1130, 120, 78) +
    at(120, 150, cloud(190, '#FFF6E0')) +
    at(560, 90, cloud(130, '#FFF6E0')) +
    at(1340, 210, cloud(160, '#FFF6E0')) +
    skyline(
      [
        [-40, 330, 130],
        [96, 260, 90],
        [1400, 290, 100],
        [1506, 370, 130],
      ],
      '#8DBF9F',
      '#FFE9AE',
    ) +
    tank(112, 260, '#8DBF9F') +
    tank(1430, 290, '#8DBF9F') +
    at(800, 70, kite(0, 0, c.red)) +
    at(480, 160, kite(0, 0.4, c.orange), { scale: 0.7 }) +
    rect(230, 250, 1140, 650, 0, wall) +
    rect(230, 250, 30, 650, 0, wallShade) +
    rect(212, 236, 1176, 20, 5, '#D9BE8E') +
    at(560, 250, roofGarden(0), { scale: 1.1 }) +
    at(330, 236, plant(74)) +
    at(400, 236, plant(58, { potColor: c.teal })) +
    window(290, 296, cleaning(0.1)) +
    window(1066, 296, wiring(0)) +
    window(290, 560, painting(0.6)) +
    window(1066, 560, beauty(0)) +
    at(
      0,
      256,
      hanging(0, [
        [570, 420],
        [596, 250],
        [624, 150],
        [652, 84],
        [684, 48],
        [918, 52],
        [950, 96],
        [978, 170],
        [1006, 280],
        [1030, 440],
      ]),
    ) +
    at(600, 900, plant(230, { bare: true })) +
    at(1010, 900, plant(240, { bare: true })) +
    at(120, 900, palm(430, { trunk: '#6E5237' })) +
    at(1490, 900, palm(470, { trunk: '#6E5237' }), { flip: true }) +
    dusk(1600, 420, 800, 900)
  );
};
