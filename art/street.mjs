import {
  at,
  c,
  circle,
  cloud,
  clipped,
  faded,
  gradient,
  limb,
  line,
  oval,
  palm,
  path,
  plant,
  rect,
} from './kit.mjs';
import { person } from './people.mjs';
import { bucket, fan, ladder, roller, rickshaw, toolBag, wateringCan } from './things.mjs';

// A Dhaka street towards evening, 720 × 1280. `t` runs from 0 to 1 and every motion returns to where it began.

const wave = (t, times = 1, phase = 0) => Math.sin(2 * Math.PI * (t * times + phase));
const wall = '#F7E7C8',
  wallShade = '#E6D0A6',
  lit = '#FFE3A0',
  room = '#FFF1CE',
  glass = '#BFE3DA';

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
const tank = (x, y, color) =>
  rect(x, y - 30, 34, 24, 6, color) + line(`M${x + 6} ${y - 6}v6M${x + 28} ${y - 6}v6`, color, 4);

const opening = (x, y, inside, { back = room, w = 204, h = 168 } = {}) =>
  rect(x - 9, y - 9, w + 18, h + 18, 8, wallShade) +
  at(x, y, clipped(rect(0, 0, w, h, 4), rect(0, 0, w, h, 0, back) + inside));
const sill = (x, y, w = 236) => rect(x - 16, y, w, 12, 4, '#D9BE8E');
const railing = (x, y, w = 204) =>
  [...Array(12)].map((_, i) => line(`M${x + 6 + (i * (w - 12)) / 11} ${y - 44}V${y}`, c.teal, 4)).join('') +
  line(`M${x - 6} ${y - 46}h${w + 12}`, c.teal, 7);
const picture = (x, y, w, h, color) =>
  rect(x, y, w, h, 3, c.white) + rect(x + 4, y + 4, w - 8, h - 8, 2, color);

const cleaning = (t) => {
  const [x, y] = [62 + 26 * wave(t, 3), -212 + 24 * wave(t, 6, 0.25)];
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
  const y = -238 + 34 * wave(t, 4);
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

const roofGarden = (t) =>
  at(
    0,
    300,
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
          const [sway, top] = [
            5 * wave(t, 2, i * 0.17),
            -92 + 2.5 * Math.sin(((x - 404) / 180) * Math.PI) * 2,
          ];
          return path(
            `M${x} ${top}h${w}Q${x + w + sway * 0.4} ${top + 28} ${x + w + sway} ${top + 54}Q${x + w / 2 + sway} ${top + 50 + sway} ${x + sway} ${top + 54}Q${x + sway * 0.4} ${top + 28} ${x} ${top}Z`,
            color,
          );
        })
        .join(''),
  );

const kite = (t, phase, color) =>
  at(
    24 * wave(t, 1, phase),
    16 * wave(t, 2, phase),
    path('M0 -24L18 0L0 28L-18 0Z', color) +
      path('M0 -24L18 0H-18Z', c.white, { opacity: 0.35 }) +
      line(`M0 28Q${8 * wave(t, 3)} 44 ${6 * wave(t, 3, 0.3)} 62`, color, 3),
    { turn: 16 + 8 * wave(t, 1, phase + 0.2) },
  );

const walker = (t) => {
  const step = t * 11;
  const foot = (phase) => [30 * wave(step, 1, phase), -Math.max(0, 12 * wave(step, 1, phase + 0.25))];
  return at(
    -90 + 900 * t,
    1006,
    person({
      wear: 'uniform',
      hat: 'cap',
      trousers: c.brand,
      look: 0.9,
      leftFoot: foot(0),
      rightFoot: foot(0.5),
      knees: [-1, -1],
      elbows: [-1, -1],
      left: [-16 - 26 * wave(step), -130],
      right: [22 + 14 * wave(step), -126],
      inRight: at(0, 6, toolBag()),
      leftOver: false,
    }),
    { scale: 0.5 },
  );
};

const shops = (t) =>
  rect(110, 800, 500, 196, 0, '#EAD6AE') +
  rect(136, 838, 200, 158, 4, '#7A4E2E') +
  rect(146, 848, 180, 148, 2, lit) +
  [0, 1, 2]
    .map(
      (row) =>
        rect(146, 884 + row * 36, 180, 5, 0, '#B98350') +
        [...Array(7)]
          .map((_, i) =>
            rect(
              152 + i * 25,
              866 + row * 36,
              15,
              18,
              3,
              [c.green, c.red, c.amber, c.teal, c.blue][(i + row * 2) % 5],
            ),
          )
          .join(''),
    )
    .join('') +
  rect(384, 838, 200, 158, 4, c.brand) +
  rect(394, 848, 180, 148, 2, glass) +
  line('M484 848V996', c.brand, 6) +
  at(434, 996, plant(64, { sway: 3 * wave(t, 2) })) +
  [
    [128, c.green],
    [376, c.orange],
  ]
    .map(([x, color]) =>
      [...Array(8)]
        .map((_, i) => path(`M${x + i * 27} 818h27v32a13.5 13.5 0 0 1 -27 0Z`, i % 2 ? c.white : color))
        .join(''),
    )
    .join('');

export const street = (t) => {
  const sky = gradient(['#3B9585', '#8FCBAA', '#FFE1A3', '#FFBE72']);
  const far = 7 * wave(t),
    near = -14 * wave(t);
  return (
    sky.def +
    rect(0, 0, 720, 560, 0, sky.fill) +
    rect(0, 560, 720, 720, 0, '#FFBE72') +
    circle(520, 210, 74, '#FFF0C4') +
    circle(520, 210, 104, '#FFF0C4', { opacity: 0.25 }) +
    at(70 + 14 * wave(t, 1, 0.1), 120, cloud(170, '#FFF6E0'), { scale: 1 }) +
    at(400 - 12 * wave(t, 1, 0.3), 76, cloud(120, '#FFF6E0')) +
    at(
      far,
      0,
      skyline(
        [
          [-30, 330, 120],
          [84, 250, 80],
          [560, 270, 90],
          [640, 360, 120],
        ],
        '#8DBF9F',
        '#FFE9AE',
      ) +
        tank(100, 250, '#8DBF9F') +
        tank(590, 270, '#8DBF9F') +
        at(64, 330, palm(90, { trunk: '#7CB294', colors: ['#7CB294'] })) +
        at(662, 360, palm(110, { trunk: '#7CB294', colors: ['#7CB294'] })),
    ) +
    at(
      far * 0.4,
      0,
      skyline(
        [
          [-40, 470, 140],
          [620, 500, 150],
        ],
        '#5B9C86',
        '#FFDF94',
      ) + tank(20, 470, '#5B9C86'),
    ) +
    at(290, 118, kite(t, 0, c.red)) +
    at(150, 60, kite(t, 0.4, c.orange), { scale: 0.6 }) +
    rect(110, 300, 500, 700, 0, wall) +
    rect(110, 300, 26, 700, 0, wallShade) +
    rect(96, 288, 528, 18, 5, '#D9BE8E') +
    roofGarden(t) +
    opening(136, 340, cleaning(t)) +
    opening(384, 340, wiring(t)) +
    sill(136, 512) +
    sill(384, 512) +
    rect(110, 544, 500, 10, 0, wallShade) +
    opening(136, 578, painting(t)) +
    opening(384, 578, beauty(t)) +
    railing(136, 750) +
    railing(384, 750) +
    sill(136, 750) +
    sill(384, 750) +
    [
      [150, c.orange],
      [560, c.brick],
    ]
      .map(([x, color], i) => at(x, 750, plant(44, { potColor: color, sway: 4 * wave(t, 2, i * 0.3) })))
      .join('') +
    shops(t) +
    rect(0, 996, 720, 284, 0, '#9FB3A2') +
    rect(0, 996, 720, 14, 0, '#DCE3D2') +
    rect(0, 1120, 720, 6, 0, '#DCE3D2', { opacity: 0.6 }) +
    at(840 - 1000 * ((t + 0.35) % 1), 1060, rickshaw(t * 14), { scale: 0.62 }) +
    walker((t + 0.5) % 1) +
    line(
      `M-10 216Q300 ${292 + 4 * wave(t)} 730 180M-10 232Q330 ${318 + 4 * wave(t, 1, 0.1)} 730 196`,
      c.ink,
      2,
      { opacity: 0.55 },
    ) +
    at(
      near,
      0,
      at(8, 1010, palm(290, { sway: 4 * wave(t, 1, 0.15), trunk: '#6E5237' })) +
        at(728, 1010, palm(350, { sway: 4 * wave(t, 1, 0.4), trunk: '#6E5237' }), { flip: true }) +
        at(40, 1090, plant(170, { bare: true, sway: 3 * wave(t, 2) })) +
        at(690, 1100, plant(190, { bare: true, sway: 3 * wave(t, 2, 0.3) })),
    ) +
    // The chooser writes in white over the lower floors.
    `<linearGradient id="dusk" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="${c.brand}" stop-opacity="0"/><stop offset="1" stop-color="${c.brand}" stop-opacity=".6"/></linearGradient>` +
    rect(0, 520, 720, 400, 0, 'url(#dusk)') +
    rect(0, 920, 720, 360, 0, c.brand, { opacity: 0.6 })
  );
};
