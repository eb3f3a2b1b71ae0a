/*
 * Puts together the sample pictures of a service catalogue and exports them as one object from
 * picture name to drawing. The pictures are made when the module is loaded: small helpers such as
 * sign, banner, cover and card give each series its size and ground, and people and things are
 * joined on top in painting order. Entries in plain lists get their number from their position,
 * the others their name from their key. named and numbered then add the prefix of the series, and
 * samplePictures merges the results.
 */
import { at, c, circle, clipped, cloud, line, oval, path, plant, rect, sparkle, svg } from './kit.mjs';
import { person } from './people.mjs';
import { customer, electrician, portrait, worker } from './scenes.mjs';
import { appliances } from './services/appliances.mjs';
import { beauty } from './services/beauty.mjs';
import { carpentry } from './services/carpentry.mjs';
import { cleaning } from './services/cleaning.mjs';
import { cooling } from './services/cooling.mjs';
import { electrical } from './services/electrical.mjs';
import { moving } from './services/moving.mjs';
import { painting } from './services/painting.mjs';
import { pests } from './services/pests.mjs';
import { plumbing } from './services/plumbing.mjs';
import { beautician, bride, carpenter, cleaner, gleam, painter, plumber, put } from './services/room.mjs';
import * as thing from './things.mjs';

// The catalogue that the stand-in server shows: categories, services, providers' logos, banners and faces.

const services = {
  ...cleaning,
  ...electrical,
  ...plumbing,
  ...cooling,
  ...beauty,
  ...painting,
  ...appliances,
  ...pests,
  ...moving,
  ...carpentry,
};

// Categories: one thing in a pale disc, which must be recognisable at 40 pixels
const category = (color, what) => svg(200, 200, circle(100, 100, 98, color) + what, { scale: 1.2 });
/**
 * The keys become part of the picture names, as in category-ac-repair, and are the same ten as in
 * covers, so a new category needs an entry in both to get both pictures. Each drawing uses a field
 * of 200 by 200, which the scale of 1.2 makes 240 pixels wide. The disc has a radius of 98 and so
 * leaves 2 units free at the edge. Later pieces cover earlier ones: the forbidden sign must follow
 * the cockroach, and the bolt the bulb.
 */
const categories = {
  cleaning: category('#D6F0E0', put(118, 50, thing.broom(130), 1) + put(72, 160, thing.bucket(c.green), 1.3)),
  electrical: category(
    '#FFE9BF',
    put(100, 104, thing.bulb(42)) + path('M106 84l-20 28h14l-6 22l22 -31h-14Z', c.orange),
  ),
  plumbing: category('#D3E9F6', put(106, 80, thing.tap(), 1.08)),
  'ac-repair': category('#DBE7F8', put(100, 62, thing.airConditioner(true), 0.86)),
  beauty: category(
    '#FADCE6',
    put(78, 148, thing.mirror(), 0.95) + put(146, 108, thing.scissors(), 1.5, { turn: 12 }),
  ),
  painting: category(
    '#FDE3CF',
    put(86, 110, thing.roller(c.orange), 1.7) + put(140, 166, thing.bucket(c.white, c.orange), 0.9),
  ),
  'appliance-repair': category(
    '#E4E0F5',
    put(88, 166, thing.washer(), 0.84) + put(152, 120, thing.wrench(c.orange), 1.2, { turn: 25 }),
  ),
  'pest-control': category(
    '#E6F0CF',
    put(100, 96, thing.cockroach(), 1.15) + put(100, 100, thing.forbidden(70)),
  ),
  moving: category('#D5EEEA', put(108, 140, thing.truck(), 0.6)),
  carpentry: category(
    '#F3E3CB',
    put(86, 94, thing.hammer(), 1.7, { turn: -30 }) +
      put(136, 106, thing.screwdriver(c.green), 1.6, { turn: 25 }),
  ),
};

// Logos of the providers, in the order of the sample businesses
const sign = (ground, what) => svg(200, 200, rect(0, 0, 200, 200, 0, ground) + what);
/**
 * The position gives the number in the name, so a logo inserted in the middle renumbers all that
 * follow. Repeated parts are drawn once and turned around one centre: seven sun rays in steps of
 * 30 degrees, five petals in steps of 72, and three double-ended bars at 0, 60 and 120 that make a
 * snowflake with six arms. The lower part of the sun is hidden by a rectangle in the ground
 * colour, which must change together with the ground; the same goes for the windows of the white
 * houses on teal.
 */
const providers = [
  sign(
    c.green,
    at(100, 136, path('M-56 -16L0 -66L56 -16V36H-56Z', c.white) + at(0, 6, sparkle(30, c.green))),
  ),
  sign(
    '#6A4BB0',
    at(
      100,
      118,
      circle(0, 0, 34, c.amber) +
        [-90, -60, -30, 0, 30, 60, 90]
          .map((a) => at(0, 0, line('M0 -46V-60', c.amber, 9), { turn: a }))
          .join('') +
        rect(-70, 8, 140, 60, 0, '#6A4BB0') +
        line('M-62 12H62M-38 32H38', c.white, 9),
    ),
  ),
  sign(
    '#E9F3FB',
    at(
      100,
      100,
      [0, 60, 120]
        .map((a) =>
          at(0, 0, line('M0 -58V58M-14 -48L0 -34L14 -48M-14 48L0 34L14 48', '#2B7FC4', 9), { turn: a }),
        )
        .join(''),
    ),
  ),
  sign(c.orange, path('M112 34L62 112H98L84 166L140 84H102Z', c.white)),
  sign(
    '#C2477F',
    at(
      100,
      104,
      [0, 72, 144, 216, 288].map((a) => at(0, 0, oval(0, -34, 20, 30, '#FFD9E7'), { turn: a })).join('') +
        circle(0, 0, 15, c.amber),
    ),
  ),
  sign(
    '#1D6FA8',
    path('M100 34Q48 104 58 130A44 44 0 0 0 142 130Q152 104 100 34Z', c.white) +
      path('M76 126q4 22 26 24', 'none', { stroke: '#1D6FA8', strokeWidth: 8, strokeLinecap: 'round' }),
  ),
  sign(
    '#F4ECDD',
    at(100, 100, circle(0, 0, 66, c.brick) + at(-6, 16, thing.brush(c.amber), { scale: 1.9, turn: 35 })),
  ),
  sign('#2A3A44', at(110, 124, thing.truck(), { scale: 0.52 })),
  sign(
    '#DDF2E5',
    at(
      100,
      150,
      [-120, -90, -60]
        .map((turn, i) =>
          at(0, 0, path('M0 0C30 -24 70 -20 92 0C70 14 30 16 0 0Z', [c.green, c.leaf, '#0B7A3E'][i]), {
            turn,
          }),
        )
        .join(''),
    ),
  ),
  sign(
    c.amber,
    at(
      100,
      100,
      at(-8, 0, thing.hammer(), { turn: -40, scale: 1.7 }) +
        at(8, 0, thing.wrench(c.brand), { turn: 40, scale: 1.7 }),
    ),
  ),
  sign(
    c.teal,
    at(
      100,
      158,
      path('M-60 0V-56L-22 -84L16 -56V0ZM24 0V-100H60V0Z', c.white) +
        [-44, -14].map((x) => rect(x, -46, 16, 18, 2, c.teal)).join('') +
        [-88, -62, -36].map((y) => rect(35, y, 14, 13, 2, c.teal)).join(''),
    ),
  ),
  sign(c.brand, at(100, 100, thing.gear(62, c.orange, c.brand))),
];

/**
 * The ground and two large circles in the second colour lie behind everything else, and what goes
 * beyond 1200 by 400 is cut off by the view box. A person is about 300 high, so one standing on
 * the lower edge at y = 400 with a scale of 1.16 takes about 350 and leaves 50 above the head.
 */
const banner = (ground, far, what) =>
  svg(
    1200,
    400,
    rect(0, 0, 1200, 400, 0, ground) + circle(1010, 120, 330, far) + circle(120, 460, 230, far) + what,
  );
/**
 * Like the logos, banners are numbered by position. The figure from bride is placed at y = 474, so
 * 74 / 1.14, about 65 units of its height, fall below the edge; the chair's back is joined before
 * it and so lies behind. The carried box is given as front, which person draws after the body and
 * before the arms. In the last banner the cream wall starts near x = 700, and the painter's hand
 * at 620 + 78 * 1.18 = 712 meets its edge, so painter and wall must move together.
 */
const banners = [
  banner(
    '#0B7A4A',
    '#12905A',
    at(
      150,
      70,
      rect(-8, -8, 236, 186, 8, c.white) +
        rect(0, 0, 220, 170, 4, c.sky) +
        at(30, 90, cloud(90)) +
        line('M110 0V170', c.white, 9),
    ) +
      at(
        430,
        400,
        person(worker({ look: -0.6, left: [-84, -236], inLeft: rect(-30, -16, 38, 26, 6, c.amber) })),
        { scale: 1.16 },
      ) +
      put(560, 396, thing.bucket(c.orange), 1.3) +
      put(980, 396, thing.sofa(c.orange, c.white), 1.5) +
      at(730, 400, person(cleaner({ look: 0.5, left: [-74, -170], inLeft: at(0, 10, thing.mop(200)) })), {
        scale: 1.16,
      }) +
      put(90, 400, plant(130)) +
      gleam([
        [600, 90, 22, c.amber],
        [1090, 70, 18, c.amber],
        [860, 80, 14],
      ]),
  ),
  banner(
    '#1D6FA8',
    '#2A82BF',
    put(960, 70, thing.airConditioner(true), 1.9) +
      at(
        720,
        400,
        person(
          worker({ look: 0.6, right: [84, -240], inRight: at(0, -4, thing.wrench(c.white), { turn: 50 }) }),
        ),
        { scale: 1.2 },
      ) +
      put(1130, 400, plant(120)) +
      put(270, 396, thing.sofa(c.orange, c.white), 1.5) +
      at(
        540,
        400,
        person(customer({ wear: 'saree', color: c.green, second: c.amber, hair: 'bun', look: 0.6 })),
        { scale: 1.12 },
      ) +
      gleam([
        [620, 70, 18],
        [1150, 230, 14],
        [180, 110, 20],
        [340, 170, 13],
        [440, 80, 16],
      ]),
  ),
  banner(
    '#A23A6B',
    '#B84D7F',
    put(1080, 330, thing.mirror(), 2) +
      at(890, 400, person(customer({ look: -0.2, color: c.amber, second: c.white })), { scale: 1.14 }) +
      put(730, 400, thing.cabinet(150, 84, c.amber, 2)) +
      put(730, 316, plant(76)) +
      at(
        452,
        474,
        rect(-58, -300, 116, 230, 22, c.teal) +
          person(bride({ wear: 'kameez', color: c.white, second: c.mint, hair: 'long', look: -0.2 })),
        { scale: 1.14 },
      ) +
      at(
        290,
        400,
        person(
          beautician({
            wear: 'kameez',
            color: c.orange,
            second: c.white,
            trousers: c.cream,
            look: 0.6,
            right: [70, -250],
            inRight: at(4, 0, thing.hairdryer(c.white), { scale: 0.9 }),
          }),
        ),
        { scale: 1.16 },
      ) +
      put(110, 400, plant(120, { potColor: c.amber })) +
      gleam([
        [600, 80, 20, c.amber],
        [980, 70, 18, c.amber],
      ]),
  ),
  banner(
    '#E58A00',
    '#F5A32A',
    put(940, 392, thing.truck(), 1.5) +
      at(
        640,
        400,
        person(
          worker({ look: 0.5, left: [-22, -172], right: [24, -172], front: at(0, -128, thing.box(84)) }),
        ),
        { scale: 1.14 },
      ) +
      at(
        230,
        400,
        path('M-130 0V-190L0 -290L130 -190V0Z', c.cream) +
          line('M-150 -180L0 -296L150 -180', c.brick, 22) +
          rect(-30, -110, 60, 110, 4, c.brand) +
          rect(-100, -150, 50, 50, 4, c.sky) +
          rect(50, -150, 50, 50, 4, c.sky),
      ) +
      put(450, 396, thing.box(100)) +
      put(456, 322, thing.box(70)) +
      put(520, 396, thing.box(60)) +
      at(900, 90, cloud(150, '#FFE2AE')) +
      at(480, 90, cloud(110, '#FFE2AE')),
  ),
  banner(
    '#013513',
    '#0A4A22',
    at(966, -24, thing.fan(c.leaf), { scale: 2 }) +
      put(920, 400, thing.ladder(250, 46)) +
      at(
        920,
        340,
        person(
          electrician({
            look: 0.4,
            right: [46, -294],
            left: [-40, -140],
            inRight: at(0, 0, thing.screwdriver()),
          }),
        ),
        { scale: 1 },
      ) +
      at(660, 130, thing.bulb(44)) +
      line('M660 0V64', c.silver, 4) +
      put(1110, 300, thing.toolBag(), 1.8) +
      put(250, 396, thing.cabinet(300, 70, '#8E6A48', 3)) +
      put(250, 326, thing.television(), 1.5) +
      put(660, 396, thing.inverter(), 1.6) +
      at(480, 400, person(customer({ look: 0.6, color: c.orange, second: c.white })), { scale: 1.1 }),
  ),
  banner(
    '#2F8F7F',
    '#3DA392',
    at(940, 392, thing.gift(190, c.orange, c.white)) +
      at(1100, 392, thing.gift(130, c.red, c.amber)) +
      at(
        700,
        400,
        person(
          customer({ color: c.orange, second: c.white, look: 0.3, right: [72, -280], left: [-74, -276] }),
        ),
        { scale: 1.16 },
      ) +
      at(450, 400, person(worker({ look: 0.3, right: [72, -280], left: [-40, -130] })), { scale: 1.16 }) +
      at(230, 392, thing.gift(150, c.green, c.amber)) +
      at(110, 392, thing.gift(90, c.violet, c.white)) +
      [
        [60, 90, c.red, 30],
        [180, 60, c.amber, -20],
        [290, 130, c.white, 50],
        [370, 60, c.orange, 10],
        [580, 70, c.amber, 20],
        [840, 60, c.red, 50],
        [960, 90, c.white, -20],
        [1080, 60, c.amber, 40],
        [1150, 150, c.red, 10],
        [860, 150, c.white, 70],
      ]
        .map(([x, y, color, turn]) => at(x, y, rect(-8, -14, 16, 28, 3, color), { turn }))
        .join(''),
  ),
  banner(
    '#17718F',
    '#2386A6',
    put(960, 130, thing.tap(), 2) +
      put(1046, 396, thing.bucket(c.orange), 1.5) +
      at(
        700,
        400,
        person(
          plumber({ look: 0.6, right: [84, -220], inRight: at(0, -6, thing.wrench(c.white), { turn: 70 }) }),
        ),
        { scale: 1.18 },
      ) +
      put(420, 396, thing.basin(), 1.7) +
      at(
        196,
        400,
        person(
          customer({ wear: 'saree', color: c.amber, second: c.red, trim: c.red, hair: 'bun', look: 0.6 }),
        ),
        {
          scale: 1.12,
        },
      ) +
      put(70, 400, plant(120)) +
      gleam([
        [560, 80, 18],
        [300, 110, 14],
        [1120, 90, 16],
      ]),
  ),
  banner(
    '#C4573A',
    '#D26D50',
    path('M700 0H1200V400H690Q716 330 694 270Q724 200 698 130Q722 70 700 0Z', c.cream) +
      at(
        620,
        400,
        person(
          painter({
            second: c.green,
            trousers: c.green,
            look: 0.6,
            right: [78, -240],
            inRight: at(0, -8, thing.roller('#E9C88F'), { turn: 10 }),
          }),
        ),
        { scale: 1.18 },
      ) +
      put(960, 396, thing.sofa(c.teal, c.amber), 1.5) +
      put(1130, 396, plant(110)) +
      put(470, 396, thing.bucket(c.white, c.cream), 1.2) +
      put(390, 396, thing.bucket(c.white, c.amber), 1) +
      put(230, 396, thing.ladder(290, 50)) +
      gleam([
        [120, 90, 18, c.amber],
        [360, 80, 14, c.amber],
      ]),
  ),
];

// Pictures behind a service's name. The middle is free for it, and windows of any width show all things.
const cover = (ground, floor, what) =>
  svg(
    1200,
    400,
    rect(0, 0, 1200, 400, 0, ground) +
      circle(600, 190, 300, c.white, { opacity: 0.12 }) +
      rect(0, 268, 1200, 132, 0, floor) +
      what,
  );
/**
 * Things keep to two zones, with x from 170 to 330 on the left and from 860 to 1070 on the right.
 * The floor begins at y = 268, and things that stand on it are placed near 300, a little in front
 * of the wall. The cords in the electrical cover start at -10, where the edge cuts off their round
 * ends, and each bulb is placed 52 below the end of its cord, so both must move together. Where a
 * banner shows the same trade, the cover uses its two colours the other way round.
 */
const covers = {
  cleaning: cover(
    '#12905A',
    '#0B7A4A',
    put(190, 214, thing.broom(190), 0.9, { turn: 10 }) +
      put(276, 302, thing.bucket(c.orange), 1.7) +
      put(950, 300, thing.sofa(c.amber, c.white), 1.3) +
      gleam([
        [330, 130, 16],
        [880, 110, 18, c.amber],
        [1050, 130, 13],
      ]),
  ),
  electrical: cover(
    '#0A4A22',
    '#013513',
    line('M180 -10V130M300 -10V90', c.silver, 4) +
      put(180, 182, thing.bulb(34)) +
      put(300, 142, thing.bulb(34)) +
      put(900, 300, thing.inverter(), 1.3) +
      put(1070, 240, thing.toolBag(c.orange), 1.4),
  ),
  plumbing: cover(
    '#2386A6',
    '#17718F',
    put(220, 130, thing.tap(), 1.4) +
      put(268, 306, thing.bucket(c.orange), 1) +
      put(960, 304, thing.basin(), 1.2),
  ),
  'ac-repair': cover(
    '#2A82BF',
    '#1D6FA8',
    put(240, 96, thing.airConditioner(true), 1.3) +
      put(900, 300, thing.acOutdoor(), 1.5) +
      put(1040, 302, plant(100)),
  ),
  beauty: cover(
    '#B84D7F',
    '#A23A6B',
    put(210, 284, thing.mirror(), 1.5) +
      put(320, 302, plant(84, { potColor: c.amber })) +
      put(930, 190, thing.hairdryer(c.white), 1.9) +
      put(1050, 190, thing.scissors(), 2.4, { turn: 20 }) +
      gleam([
        [330, 110, 16, c.amber],
        [860, 110, 14],
      ]),
  ),
  painting: cover(
    '#D26D50',
    '#C4573A',
    put(180, 300, thing.ladder(210, 40)) +
      put(300, 302, thing.bucket(c.white, c.amber), 1.5) +
      put(920, 190, thing.roller(c.amber), 2.4) +
      put(1050, 302, thing.bucket(c.white, c.leaf), 1.5),
  ),
  'appliance-repair': cover(
    '#6E67B5',
    '#5A539E',
    put(170, 300, thing.fridge(), 0.86) +
      put(300, 300, thing.washer(), 0.96) +
      put(960, 300, thing.television(), 1.4),
  ),
  'pest-control': cover(
    '#5E8C3A',
    '#4C762C',
    put(240, 180, thing.cockroach(), 1.2) +
      put(240, 184, thing.forbidden(80)) +
      put(920, 220, thing.sprayer(c.amber), 2.2) +
      put(1040, 302, plant(110)),
  ),
  moving: cover(
    '#F5A32A',
    '#E58A00',
    put(200, 300, thing.box(110)) +
      put(200, 218, thing.box(70)) +
      put(310, 300, thing.box(80)) +
      put(950, 302, thing.truck(), 1),
  ),
  carpentry: cover(
    '#9C6B43',
    '#835634',
    put(170, 300, thing.chair('#E3B27C'), 1.2) +
      put(330, 242, thing.toolBag(c.green), 1.5) +
      put(960, 300, thing.cabinet(210, 180, '#E3B27C', 2)),
  ),
};

/**
 * Pairs of a ground and the options of a figure; the position gives the number, from person-01 to
 * person-17. In the entry with grey hair, hairColor is there for the moustache, as the grey style
 * brings its own colour. With the tupi it colours the strips of hair beside the face, and the
 * beard has a colour of its own. A scarf replaces the hair in front, so that entry names no style.
 */
const people = [
  ['#CFEBD8', worker()],
  ['#FFE3B3', customer({ look: 0.2 })],
  [
    '#D3E9F6',
    { wear: 'punjabi', color: c.white, second: c.orange, hair: 'short', beard: true, skin: c.skin[1] },
  ],
  ['#FADCE6', beautician()],
  ['#E4E0F5', { wear: 'kameez', color: c.violet, second: c.mint, scarf: c.teal, skin: c.skin[3] }],
  ['#FDE3CF', electrician()],
  [
    '#D5EEEA',
    {
      wear: 'shirt',
      color: c.blue,
      hair: 'grey',
      glasses: true,
      moustache: true,
      hairColor: '#B9BDBA',
      skin: c.skin[0],
    },
  ],
  [
    '#E6F0CF',
    {
      wear: 'saree',
      color: c.green,
      second: c.red,
      hair: 'parted',
      hairColor: '#6B625C',
      glasses: true,
      skin: c.skin[2],
    },
  ],
  ['#FFE9BF', { wear: 'polo', color: c.red, hair: 'curly', skin: c.skin[0] }],
  ['#DBE7F8', plumber()],
  ['#F3E3CB', carpenter()],
  ['#DDF2E5', { wear: 'kameez', color: c.orange, second: c.brand, hair: 'braid', skin: c.skin[3] }],
  ['#D6ECF3', cleaner()],
  ['#E3F0F6', { wear: 'shirt', color: c.teal, hair: 'short', glasses: true, skin: c.skin[2] }],
  [
    '#F6ECD9',
    {
      wear: 'punjabi',
      color: c.mint,
      second: c.green,
      hat: 'tupi',
      hatColor: c.white,
      hairColor: '#B9BDBA',
      beard: '#E3E6E4',
      skin: c.skin[1],
    },
  ],
  ['#FCE3B4', { wear: 'kameez', color: c.red, second: c.cream, hair: 'bun', skin: c.skin[1] }],
  ['#DFEDE4', { wear: 'polo', color: c.brand, hair: 'short', moustache: true, skin: c.skin[1] }],
].map(([ground, who]) => svg(200, 200, rect(0, 0, 200, 200, 0, ground) + at(100, 112, portrait(who, 112))));

// The two sides of an identity card, without any text that could belong to a real person
const card = (what) =>
  svg(300, 200, rect(0, 0, 300, 200, 0, c.fog) + rect(18, 22, 264, 156, 12, c.white) + what);
/**
 * Draws bars in place of writing, 8 high and with one row every 20 units, the first dark and the
 * rest pale. The four widths on the front of the card start at y = 76 and so give rows at 76, 96,
 * 116 and 136.
 */
const written = (x, y, ...widths) =>
  widths.map((width, i) => rect(x, y + i * 20, width, 8, 4, i ? c.silver : c.ink)).join('');
/**
 * The front comes first and becomes document-01, the back document-02. The second green strip is
 * square and covers y from 44 to 56, where the first one has its lower round corners. The portrait
 * is clipped to the photo's frame, whose rounded shape cuts the square sky behind it as well. In
 * the bar code the numbers are multiplied by 1.6; those divisible by 3 give a bar of 7, the others
 * one of 4. Neighbours are at least 5 apart, which is 8 units, so a gap of 1 remains even after a
 * wide bar.
 */
const documents = [
  card(
    rect(18, 22, 264, 34, 12, c.green) +
      rect(18, 44, 264, 12, 0, c.green) +
      circle(42, 39, 9, c.red) +
      rect(62, 35, 110, 8, 4, c.white) +
      clipped(
        rect(34, 70, 72, 90, 6, c.sky),
        rect(34, 70, 72, 90, 0, c.sky) + at(70, 122, portrait(worker(), 62)),
      ) +
      written(122, 76, 110, 140, 90, 120),
  ),
  card(
    written(36, 44, 150, 210, 180) +
      [0, 7, 12, 22, 27, 36, 44, 49, 60, 66, 74, 84, 89, 98, 108, 113, 124, 132]
        .map((x) => rect(36 + x * 1.6, 118, x % 3 ? 4 : 7, 42, 0, c.ink))
        .join(''),
  ),
];

/**
 * Counting starts at 1 and is padded to two digits, so the first logo is provider-01 and names
 * sort in list order up to 99.
 */
const numbered = (name, list) =>
  Object.fromEntries(list.map((drawing, i) => [`${name}-${String(i + 1).padStart(2, '0')}`, drawing]));
/**
 * Joins the prefix to each key, so cleaning in covers becomes cover-cleaning. categories and
 * covers have equal keys, and only the prefix keeps them apart.
 */
const named = (name, list) =>
  Object.fromEntries(Object.entries(list).map(([key, drawing]) => [`${name}-${key}`, drawing]));
/**
 * Each series has its own prefix, so no spread overwrites the entries of another. The services are
 * merged before they get their prefix, so if two of their modules used the same key, only the
 * later drawing would remain.
 */
export const samplePictures = {
  ...named('category', categories),
  ...named('service', services),
  ...numbered('provider', providers),
  ...numbered('banner', banners),
  ...named('cover', covers),
  ...numbered('person', people),
  ...numbered('document', documents),
};
