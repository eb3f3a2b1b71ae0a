import { at, c, circle, cloud, line, oval, path, plant, rect, shade, sparkle, svg } from './kit.mjs';
import { person } from './people.mjs';
import { customer, electrician, portrait, worker } from './scenes.mjs';
import * as thing from './things.mjs';

// The catalogue that the local server shows: categories, services, providers' signs, banners and faces.

const room = (wall, floor, what) =>
  svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, wall) +
      rect(0, 236, 400, 64, 0, floor) +
      rect(0, 230, 400, 7, 0, c.white, { opacity: 0.6 }) +
      what,
  );
const stand = (x, who, scale = 0.78, y = 284) => at(x, y, shade(0, 0, 42, 6) + person(who), { scale });
const put = (x, y, what, scale = 1, more = {}) => at(x, y, what, { scale, ...more });
const gleam = (list) => list.map(([x, y, r, color = c.white]) => at(x, y, sparkle(r, color))).join('');
const frame = (x, y, color) => rect(x, y, 44, 34, 3, c.white) + rect(x + 4, y + 4, 36, 26, 2, color);
const window = (x, y) =>
  rect(x - 5, y - 5, 100, 84, 5, c.white) +
  rect(x, y, 90, 74, 2, c.sky) +
  line(`M${x + 45} ${y}V${y + 74}`, c.white, 5);

const cleaner = (more) =>
  worker({
    wear: 'apron',
    color: c.mint,
    second: c.green,
    hat: undefined,
    scarf: c.orange,
    trousers: c.teal,
    skin: c.skin[2],
    ...more,
  });
const plumber = (more) =>
  worker({
    wear: 'overall',
    color: c.blue,
    second: c.brand,
    trousers: '#1D4A66',
    hatColor: c.blue,
    skin: c.skin[0],
    ...more,
  });
const painter = (more) =>
  worker({
    wear: 'overall',
    color: c.white,
    second: c.orange,
    trousers: c.orange,
    hatColor: c.white,
    skin: c.skin[1],
    ...more,
  });
const beautician = (more) => ({
  wear: 'saree',
  color: '#C2477F',
  second: c.teal,
  trim: c.amber,
  hair: 'bun',
  skin: c.skin[2],
  ...more,
});
const carpenter = (more) =>
  worker({
    wear: 'apron',
    color: c.amber,
    second: c.brick,
    trousers: '#5B4636',
    hat: undefined,
    hair: 'curly',
    beard: true,
    skin: c.skin[1],
    ...more,
  });
const bride = (more) => ({
  wear: 'saree',
  color: c.red,
  second: c.red,
  hair: 'parted',
  skin: c.skin[3],
  ...more,
});

const services = {
  'deep-cleaning': room(
    '#DDF2E5',
    '#C9A77A',
    window(40, 50) +
      put(300, 240, thing.sofa(), 0.78) +
      stand(176, cleaner({ look: 0.5, right: [52, -160], inRight: at(0, 6, thing.mop(190)) })) +
      put(70, 284, thing.bucket(c.orange), 0.9) +
      gleam([
        [250, 80, 14],
        [340, 60, 10],
        [230, 120, 8],
      ]),
  ),
  'regular-cleaning': room(
    '#FFF0CF',
    '#B98F63',
    frame(52, 44, c.teal) +
      frame(112, 60, c.orange) +
      oval(150, 268, 130, 20, c.red) +
      oval(150, 268, 108, 14, c.amber) +
      put(322, 262, thing.table(110, 70)) +
      put(322, 192, plant(62)) +
      stand(
        178,
        worker({ look: 0.5, left: [-40, -132], right: [50, -164], inRight: at(0, 6, thing.broom(190)) }),
      ),
  ),
  'move-in-cleaning': room(
    '#E4E0F5',
    '#C9A77A',
    window(288, 44) +
      put(58, 268, thing.cabinet(92, 196, '#B98350')) +
      stand(
        164,
        cleaner({
          scarf: undefined,
          hair: 'bun',
          second: c.orange,
          look: -0.6,
          left: [-70, -218],
          right: [42, -130],
          inLeft: rect(-20, -12, 26, 20, 5, c.white),
          inRight: at(0, 4, thing.sprayer(c.green)),
        }),
      ) +
      put(288, 270, thing.box(104)) +
      put(278, 192, thing.box(66)) +
      put(362, 282, thing.box(58)) +
      gleam([
        [66, 46, 13, c.amber],
        [110, 24, 9, c.amber],
      ]),
  ),
  'window-cleaning': room(
    '#D5EEEA',
    '#9FBCB4',
    rect(158, 22, 224, 194, 6, c.white) +
      rect(168, 32, 204, 174, 2, c.sky) +
      [
        [176, 92, 38],
        [218, 118, 46],
        [300, 82, 34],
        [338, 128, 34],
      ]
        .map(([x, y, w]) => rect(x, y, w, 206 - y, 2, '#9CC7DB'))
        .join('') +
      path('M168 32H252Q238 90 256 128Q240 170 250 206H168Z', c.white, { opacity: 0.62 }) +
      at(
        0,
        0,
        thing.bubbles(
          [
            [194, 66, 9],
            [216, 96, 6],
            [190, 140, 7],
          ],
          c.white,
        ),
      ) +
      line('M270 32V206', c.white, 7) +
      stand(
        124,
        worker({
          look: 0.7,
          left: [-40, -130],
          right: [82, -232],
          inRight: at(0, 0, rect(-4, -14, 8, 36, 4, c.orange) + rect(-28, -24, 56, 11, 4, c.ink), {
            turn: 50,
          }),
        }),
      ) +
      put(64, 286, thing.bucket(c.orange), 0.9) +
      gleam([
        [330, 60, 14],
        [300, 150, 9],
      ]),
  ),
  'sofa-cleaning': room(
    '#FCE9CE',
    '#B98F63',
    frame(60, 50, c.leaf) +
      put(236, 262, thing.sofa(c.brick, c.amber), 1.16) +
      stand(
        78,
        cleaner({
          look: 0.7,
          right: [80, -170],
          inRight: at(4, 0, rect(-6, -12, 40, 16, 5, c.ink) + rect(26, -20, 10, 32, 4, c.grey)),
        }),
      ) +
      at(
        0,
        0,
        thing.bubbles(
          [
            [180, 150, 9],
            [206, 132, 13],
            [238, 146, 8],
            [262, 120, 11],
          ],
          c.white,
        ),
      ),
  ),
  'kitchen-cleaning': room(
    '#E3F0F6',
    '#A9BBC2',
    put(276, 76, thing.cabinet(200, 66, c.leaf, 3)) +
      put(276, 290, thing.cabinet(220, 104, c.green, 3)) +
      rect(160, 178, 232, 12, 3, c.white) +
      put(320, 178, thing.stove(), 0.72) +
      put(206, 178, thing.sprayer(c.orange), 0.9, { turn: 0 }) +
      stand(92, cleaner({ look: 0.7, right: [84, -168], inRight: rect(-6, -6, 34, 14, 5, c.amber) })) +
      gleam([
        [210, 120, 10],
        [370, 130, 12],
      ]),
  ),
  'bathroom-cleaning': room(
    '#D6ECF3',
    '#9FBCC6',
    [0, 1, 2, 3, 4, 5, 6, 7].map((i) => line(`M${i * 54} 0V232`, c.white, 2, { opacity: 0.6 })).join('') +
      line('M0 60H400M0 120H400M0 180H400', c.white, 2, { opacity: 0.6 }) +
      put(300, 276, thing.toilet(), 1.15) +
      stand(
        140,
        cleaner({
          look: 0.6,
          scarf: undefined,
          hair: 'braid',
          right: [74, -150],
          inRight: at(0, 0, thing.sprayer(c.green)),
        }),
      ) +
      at(
        0,
        0,
        thing.bubbles(
          [
            [250, 120, 10],
            [272, 96, 7],
            [230, 92, 6],
          ],
          c.white,
        ),
      ) +
      gleam([[350, 100, 12]]),
  ),
  'water-tank-cleaning': svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#BFE3F2') +
      circle(330, 60, 28, c.amber) +
      at(40, 80, cloud(100)) +
      rect(0, 226, 400, 74, 0, '#D9C29A') +
      put(276, 258, thing.waterTank(), 1.06) +
      put(192, 262, thing.ladder(190, 22)) +
      stand(
        110,
        plumber({ look: 0.6, right: [80, -200], inRight: at(0, 0, thing.brush(c.blue), { turn: 60 }) }),
      ) +
      at(
        0,
        0,
        thing.bubbles(
          [
            [220, 60, 9],
            [240, 40, 12],
            [330, 90, 8],
          ],
          c.white,
        ),
      ),
  ),
  'fan-installation': room(
    '#FFF0CF',
    '#C08A58',
    at(150, -6, thing.fan(), { scale: 1.25 }) +
      put(214, 290, thing.ladder(180, 34)) +
      at(
        196,
        250,
        person(
          electrician({
            look: -0.5,
            left: [-38, -298],
            right: [40, -150],
            inLeft: at(0, 0, thing.screwdriver()),
          }),
        ),
        { scale: 0.72 },
      ) +
      put(330, 284, plant(76)) +
      put(66, 236, thing.toolBag(c.green), 0.95),
  ),
  'light-installation': room(
    '#FCE3B4',
    '#B98350',
    line('M250 0V52', c.ink, 3) +
      at(250, 92, thing.bulb(26)) +
      stand(186, electrician({ look: 0.5, right: [70, -258], left: [-40, -130] })) +
      put(70, 238, thing.toolBag(c.green), 0.95) +
      frame(50, 70, c.green) +
      put(340, 284, plant(80)),
  ),
  'switch-repair': room(
    '#E2EFE7',
    '#A5B8A9',
    put(282, 130, thing.switchboard(), 1.7) +
      line('M282 182V236', c.silver, 7) +
      stand(
        130,
        electrician({ look: 0.7, right: [86, -196], inRight: at(8, -4, thing.screwdriver(), { turn: 90 }) }),
      ) +
      gleam([
        [350, 70, 12, c.amber],
        [214, 66, 9, c.amber],
      ]) +
      put(350, 236, thing.toolBag(c.orange), 0.9),
  ),
  'ips-installation': room(
    '#E9E6F5',
    '#B3ABCB',
    put(270, 282, thing.inverter(), 1.5) +
      stand(
        110,
        electrician({
          look: 0.7,
          right: [74, -150],
          left: [-40, -130],
          inRight: at(6, 0, thing.screwdriver(c.green), { turn: 110 }),
        }),
      ) +
      at(286, 90, thing.bulb(20)) +
      line('M286 0V60', c.ink, 3),
  ),
  'tap-repair': room(
    '#D3EBF4',
    '#9DBECB',
    put(276, 110, thing.tap(), 1.2) +
      stand(
        110,
        plumber({ look: 0.7, right: [84, -210], inRight: at(0, -6, thing.wrench(c.ink), { turn: 70 }) }),
      ) +
      put(316, 288, thing.bucket(c.green), 1.05),
  ),
  'pipe-leak-repair': room(
    '#E4EEE6',
    '#A9BDB0',
    put(276, 190, thing.pipe(), 1.15) +
      stand(
        104,
        plumber({ look: 0.7, right: [84, -196], inRight: at(0, -6, thing.wrench(c.red), { turn: 80 }) }),
      ) +
      put(254, 292, thing.bucket(c.blue), 1),
  ),
  'basin-installation': room(
    '#DCEFEA',
    '#A3C4BB',
    put(282, 284, thing.basin(), 1.12) +
      put(282, 96, thing.mirror(), 0.74) +
      stand(118, plumber({ look: 0.7, right: [84, -176], inRight: at(0, -6, thing.wrench(), { turn: 60 }) })),
  ),
  'ac-cleaning': room(
    '#DCEBF8',
    '#AFC3D6',
    put(266, 44, thing.airConditioner(false), 1.25) +
      stand(
        120,
        worker({
          look: 0.6,
          right: [72, -254],
          left: [-40, -130],
          inRight: at(0, -6, thing.brush(c.blue), { turn: 40 }),
        }),
      ) +
      at(
        0,
        0,
        thing.bubbles(
          [
            [240, 138, 10],
            [270, 150, 7],
            [300, 134, 12],
            [216, 156, 6],
          ],
          c.white,
        ),
      ) +
      put(320, 284, plant(74)),
  ),
  'ac-gas-refill': room(
    '#E6F1F7',
    '#ABC0CC',
    put(284, 210, thing.acOutdoor(), 1.15) +
      rect(200, 210, 168, 9, 3, c.grey) +
      put(204, 286, thing.gasCylinder(), 0.9) +
      line('M204 166Q220 130 250 150', c.ink, 5) +
      stand(104, worker({ look: 0.7, right: [80, -170], inRight: at(0, -4, thing.wrench(), { turn: 70 }) })),
  ),
  'ac-installation': room(
    '#FDEFD6',
    '#C89F70',
    put(270, 40, thing.airConditioner(true), 1.2) +
      put(150, 290, thing.ladder(150, 34)) +
      at(
        150,
        262,
        person(
          worker({
            look: 0.6,
            right: [84, -248],
            left: [-40, -136],
            inRight: at(2, 0, thing.drill(), { turn: -10 }),
          }),
        ),
        { scale: 0.72 },
      ) +
      put(320, 282, thing.box(80)),
  ),
  haircut: room(
    '#FBE3D6',
    '#C99B7C',
    put(320, 150, thing.mirror(), 0.95) +
      rect(262, 168, 120, 10, 3, '#A8704C') +
      put(190, 292, rect(-44, -116, 88, 110, 16, c.teal)) +
      at(
        190,
        330,
        person(customer({ wear: 'shirt', color: c.white, hair: 'short', skin: c.skin[2], look: 0.2 })),
        { scale: 0.78 },
      ) +
      stand(
        96,
        worker({
          hat: undefined,
          hair: 'curly',
          wear: 'polo',
          color: c.brand,
          look: 0.7,
          right: [78, -238],
          inRight: at(4, 0, thing.scissors(), { turn: 60 }),
        }),
      ),
  ),
  facial: room(
    '#F9DDE6',
    '#D5A6B5',
    frame(40, 40, c.rose) +
      at(
        250,
        300,
        person({
          wear: 'kameez',
          color: c.white,
          second: c.mint,
          trousers: c.white,
          skin: c.skin[3],
          hair: 'none',
          look: 0,
          blink: true,
        }),
        { scale: 0.9 },
      ) +
      at(250, 64, path('M-30 -4C-30 -34 -14 -44 0 -44C14 -44 30 -34 30 -4Q0 -18 -30 -4Z', c.white)) +
      circle(241, 66, 8, c.leaf) +
      circle(260, 66, 8, c.leaf) +
      stand(
        112,
        beautician({ look: 0.7, right: [84, -214], inRight: at(6, -2, thing.brush(c.leaf), { turn: 70 }) }),
      ) +
      put(350, 236, plant(60, { potColor: c.rose })) +
      gleam([
        [330, 70, 12],
        [190, 40, 9],
      ]),
  ),
  'bridal-makeup': room(
    '#F8D9C7',
    '#C98F76',
    put(60, 140, thing.mirror(), 0.9) +
      at(
        262,
        296,
        person(
          bride({
            look: -0.3,
            left: [-30, -150],
            right: [30, -150],
            front:
              path(
                'M-30 -230C-40 -300 -20 -312 0 -312C20 -312 40 -300 30 -230Q38 -270 20 -290Q0 -300 -20 -290Q-38 -270 -30 -230Z',
                c.red,
              ) +
              line('M-31 -232C-38 -300 -18 -310 0 -310C18 -310 38 -300 31 -232', c.amber, 4) +
              circle(0, -284, 4, c.amber) +
              line('M-14 -222Q0 -206 14 -222', c.amber, 5),
          }),
        ),
        { scale: 0.84 },
      ) +
      stand(
        150,
        beautician({
          color: c.teal,
          second: c.orange,
          look: 0.6,
          right: [70, -238],
          inRight: at(4, 0, thing.brush(c.red), { turn: 50, scale: 0.7 }),
        }),
      ) +
      gleam([
        [340, 60, 13],
        [220, 36, 9],
      ]),
  ),
  mehndi: svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#FBE7C6') +
      circle(200, 150, 128, c.orange, { opacity: 0.18 }) +
      hand() +
      gleam([
        [80, 70, 14],
        [330, 90, 12],
        [320, 230, 9],
      ]),
  ),
  'wall-painting': room(
    '#FBF3E2',
    '#C8A880',
    path('M170 0H400V230H160Q176 200 164 170Q182 140 168 104Q188 70 170 40Z', c.leaf) +
      stand(
        116,
        painter({ look: 0.7, right: [76, -232], inRight: at(0, -8, thing.roller('#DDF5E4'), { turn: 10 }) }),
      ) +
      put(300, 288, thing.bucket(c.white, c.leaf), 1.05) +
      put(352, 288, thing.bucket(c.white, c.orange), 0.85),
  ),
  'door-polish': room(
    '#EAF1DF',
    '#B0996E',
    put(280, 290, thing.doorway('#B5703A', 226), 1.06) +
      stand(
        130,
        painter({
          second: c.teal,
          trousers: c.teal,
          look: 0.7,
          right: [84, -190],
          inRight: at(2, -6, thing.brush(c.brick), { turn: 60 }),
        }),
      ) +
      put(202, 290, thing.bucket(c.grey, c.brick), 0.62) +
      gleam([
        [318, 80, 13],
        [262, 150, 9],
      ]),
  ),
  'fridge-repair': room(
    '#E1F0EA',
    '#A9C3B6',
    put(286, 288, thing.fridge(true), 1.06) +
      stand(
        132,
        worker({ look: 0.7, right: [82, -176], inRight: at(4, -4, thing.screwdriver(), { turn: 80 }) }),
      ) +
      put(50, 238, thing.toolBag(), 0.9),
  ),
  'washing-machine-repair': room(
    '#E6EDF8',
    '#AEBDD6',
    put(286, 288, thing.washer(), 1.15) +
      stand(130, worker({ look: 0.7, right: [82, -168], inRight: at(0, -6, thing.wrench(), { turn: 70 }) })) +
      at(
        0,
        0,
        thing.bubbles(
          [
            [240, 90, 10],
            [266, 70, 7],
            [320, 84, 12],
          ],
          c.white,
        ),
      ),
  ),
  'tv-repair': room(
    '#ECE7F4',
    '#BBB0CF',
    put(270, 236, thing.cabinet(210, 46, '#8E6A48', 3)) +
      put(270, 190, thing.television(), 1.05) +
      stand(
        94,
        electrician({ look: 0.7, right: [78, -200], inRight: at(4, -2, thing.screwdriver(), { turn: 80 }) }),
      ),
  ),
  'oven-repair': room(
    '#FBE9D8',
    '#C79E78',
    put(274, 286, thing.table(220, 92)) +
      put(274, 194, thing.oven(), 1.08) +
      stand(
        104,
        electrician({
          look: 0.7,
          right: [82, -186],
          inRight: at(4, -2, thing.screwdriver(c.green), { turn: 80 }),
        }),
      ),
  ),
  'cockroach-control': room(
    '#E9F2D9',
    '#B5BF94',
    sprayMan() + at(300, 200, thing.cockroach() + thing.forbidden(58), { scale: 1.05 }),
  ),
  'mosquito-control': room(
    '#DDEFF0',
    '#A2BFC0',
    sprayMan() +
      at(300, 120, thing.mosquito() + thing.forbidden(60), { scale: 1.05 }) +
      put(340, 284, plant(70)),
  ),
  'house-shifting': svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#CFE9F3') +
      at(20, 70, cloud(90)) +
      at(290, 56, cloud(80)) +
      rect(0, 232, 400, 68, 0, '#B8C4BC') +
      put(236, 274, thing.truck(), 1.16) +
      stand(
        60,
        worker({ look: 0.6, left: [-22, -172], right: [24, -172], front: at(0, -130, thing.box(76)) }),
        0.72,
      ) +
      put(120, 290, thing.box(50)),
  ),
  'furniture-assembly': room(
    '#F6ECD9',
    '#C6A273',
    put(284, 286, thing.chair(), 1.35) +
      stand(
        140,
        carpenter({ look: 0.7, right: [78, -196], inRight: at(0, -6, thing.hammer(), { turn: 30 }) }),
      ) +
      put(60, 286, thing.cabinet(70, 120, '#B98350', 1)) +
      frame(290, 40, c.green),
  ),
  'door-lock-repair': room(
    '#E4EDF0',
    '#A7B6BB',
    put(286, 290, thing.doorway('#8C5A3A', 232), 1.06) +
      stand(
        150,
        carpenter({ look: 0.7, right: [84, -172], inRight: at(4, -2, thing.screwdriver(), { turn: 80 }) }),
      ) +
      at(60, 90, thing.padlock(60)) +
      at(50, 130, thing.key(), { scale: 0.8 }),
  ),
};

function sprayMan() {
  return (
    stand(
      120,
      worker({
        wear: 'overall',
        color: c.amber,
        second: c.green,
        trousers: c.green,
        hatColor: c.amber,
        look: 0.7,
        right: [70, -168],
        behind: rect(-46, -214, 30, 76, 10, c.orange),
        inRight: at(0, 0, line('M0 4L54 -18', c.grey, 6)),
        front: path('M-8 -252Q4 -260 20 -252V-240Q6 -232 -8 -240Z', c.white),
      }),
    ) +
    [
      [214, 140, 12],
      [232, 128, 9],
      [236, 150, 11],
      [252, 138, 8],
    ]
      .map(([x, y, r]) => circle(x - 4, y, r, c.white, { opacity: 0.75 }))
      .join('')
  );
}
function hand() {
  const skin = c.skin[3];
  const henna = '#8A3B1E';
  return at(
    200,
    300,
    path(
      'M-42 10L-46 -70Q-66 -100 -82 -128Q-84 -142 -70 -142Q-56 -130 -44 -116L-46 -196Q-44 -210 -34 -209Q-24 -208 -23 -196L-20 -130L-16 -222Q-14 -236 -3 -236Q8 -235 8 -222L8 -130L18 -212Q20 -224 30 -223Q41 -221 40 -208L32 -122L48 -178Q52 -190 62 -186Q71 -182 68 -170L48 -70L44 10Z',
      skin,
    ) +
      circle(0, -78, 22, 'none', { stroke: henna, strokeWidth: 4 }) +
      [0, 45, 90, 135, 180, 225, 270, 315]
        .map((a) => at(0, -78, oval(0, -31, 4, 8, henna), { turn: a }))
        .join('') +
      circle(0, -78, 8, henna) +
      [
        [-34, -150],
        [-4, -164],
        [28, -158],
        [56, -148],
      ]
        .map(
          ([x, y]) =>
            circle(x, y, 4, henna) +
            line(`M${x - 6} ${y - 14}q6 -6 12 0M${x - 5} ${y - 24}q5 -6 10 0`, henna, 3),
        )
        .join('') +
      line('M-44 -26Q0 -10 45 -26M-44 -14Q0 2 45 -14', henna, 4) +
      rect(-50, -10, 100, 12, 4, c.amber) +
      rect(-50, 4, 100, 9, 4, c.red),
  );
}

// Categories: one thing in a soft disc, to be known at 40 pixels
const category = (color, what) => svg(200, 200, circle(100, 100, 98, color) + what, { scale: 1.2 });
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

// Providers' signs
const sign = (ground, what) => svg(200, 200, rect(0, 0, 200, 200, 0, ground) + what);
const providers = [
  sign(
    c.green,
    at(100, 136, path('M-56 -16L0 -66L56 -16V36H-56Z', c.white) + at(0, 6, sparkle(30, c.green))),
  ),
  sign(c.orange, path('M112 34L62 112H98L84 166L140 84H102Z', c.white)),
  sign(
    '#1D6FA8',
    path('M100 34Q48 104 58 130A44 44 0 0 0 142 130Q152 104 100 34Z', c.white) +
      path('M76 126q4 22 26 24', 'none', { stroke: '#1D6FA8', strokeWidth: 8, strokeLinecap: 'round' }),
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
  sign(
    '#C2477F',
    at(
      100,
      104,
      [0, 72, 144, 216, 288].map((a) => at(0, 0, oval(0, -34, 20, 30, '#FFD9E7'), { turn: a })).join('') +
        circle(0, 0, 15, c.amber),
    ),
  ),
  sign(c.brand, at(100, 100, thing.gear(62, c.orange, c.brand))),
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
  sign(
    '#F4ECDD',
    at(100, 100, circle(0, 0, 66, c.brick) + at(-6, 16, thing.brush(c.amber), { scale: 1.9, turn: 35 })),
  ),
  sign('#6A4BB0', at(100, 128, thing.crown(110, c.amber))),
  sign(
    c.white,
    rect(8, 8, 184, 184, 20, 'none', { stroke: c.green, strokeWidth: 8 }) +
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
  sign('#2A3A44', at(104, 128, thing.truck(), { scale: 0.62 })),
];

const banner = (ground, far, what) =>
  svg(
    1200,
    400,
    rect(0, 0, 1200, 400, 0, ground) + circle(1010, 120, 330, far) + circle(120, 460, 230, far) + what,
  );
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
];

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

const numbered = (name, list) =>
  Object.fromEntries(list.map((drawing, i) => [`${name}-${String(i + 1).padStart(2, '0')}`, drawing]));
const named = (name, list) =>
  Object.fromEntries(Object.entries(list).map(([key, drawing]) => [`${name}-${key}`, drawing]));
export const samplePictures = {
  ...named('category', categories),
  ...named('service', services),
  ...numbered('provider', providers),
  ...numbered('banner', banners),
  ...numbered('person', people),
};
