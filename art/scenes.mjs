/*
 * Composes vector illustrations as markup strings while the module loads. Imported helpers return
 * fragments, at places a fragment drawn around its own origin, and + or join glues the pieces
 * together, so later pieces paint over earlier ones. The worker, electrician and customer
 * functions return plain option objects rather than markup, and these have to pass through person,
 * head or portrait before they can be added to a picture. Finished pictures collect in scenes,
 * each with two size numbers in front. Because const bindings are evaluated from top to bottom,
 * helpers and presets must stand above the first drawing that calls them.
 */
import {
  at,
  c,
  circle,
  clipped,
  cloud,
  line,
  oval,
  palm,
  path,
  plant,
  rect,
  shade,
  sparkle,
} from './kit.mjs';
import { head, person } from './people.mjs';
import * as thing from './things.mjs';

// The illustrations of the customer app. Each is drawn around its own middle, standing on y = 0.

export const hill = (w, h, color = c.green, opacity = 0.13) =>
  path(
    `M${-w / 2} 0C${-w * 0.56} ${-h * 0.5} ${-w * 0.36} ${-h} ${-w * 0.08} ${-h * 0.92}C${w * 0.1} ${-h * 1.1} ${w * 0.42} ${-h * 0.98} ${w * 0.46} ${-h * 0.55}C${w * 0.52} ${-h * 0.3} ${w * 0.5} ${-h * 0.12} ${w / 2} 0Z`,
    color,
    { opacity },
  );
/**
 * Capital H takes an absolute x, so both ends are worked out from the middle: ground(420) gives
 * M-210 0H210. The scenes that use it pass 20 to 40 less than the width of their hill, for example
 * 420 beside hill(440), whose base runs from -220 to 220, so the line ends just inside the hill on
 * both sides. Its opacity of 0.35 against the hill's default 0.13 keeps the same green visible on
 * top. Its place in the sum matters: in maintenance the figures come later and cover it, while
 * offline_payment and onboarding_three add it last or after the objects, so it crosses in front of
 * them.
 */
const ground = (w) => line(`M${-w / 2} 0H${w / 2}`, c.green, 4, { opacity: 0.35 });
/**
 * Turns [x, y, r, color] tuples into one string. The colour may be left out, because the
 * destructuring default fills in amber when the fourth entry is missing: [-190, -230, 12] becomes
 * an amber sparkle of size 12 placed 190 left of the middle and 230 up, while [96, -240, 8,
 * c.leaf] keeps its own colour. A null colour would not trigger the default. The join is needed
 * because adding a bare array to a string would put commas between the pieces. An empty list adds
 * nothing to the picture. Scenes append their stars last, so these paint above the rest.
 */
export const stars = (list) => list.map(([x, y, r, color = c.amber]) => at(x, y, sparkle(r, color))).join('');

/**
 * Gives a new options object on each call, holding data for person, head or portrait and no
 * markup. Since more is spread last, its keys win over the defaults, and an omitted key keeps
 * them. To take the cap off, a call must pass hat: undefined, as otp and refer_and_earn do; the
 * spread copies that undefined over 'cap', while leaving the key out would keep the cap. Calling
 * worker() with no argument also works, because spreading undefined adds nothing. The merge is
 * shallow: a nested value such as left: [-40, -130] replaces the whole pair, so both coordinates
 * must be given.
 */
export const worker = (more) => ({
  wear: 'uniform',
  hat: 'cap',
  trousers: '#2B6650',
  skin: c.skin[1],
  ...more,
});
/**
 * Merges like worker, with its own outfit. Overriding one key leaves its companions alone: a
 * different hat would still carry the amber hatColor, and a new color would leave second and
 * trousers teal. In error_404 the call adds smile, look and tilt to the defaults, then portrait
 * overwrites left and right with [-39, -126] and [39, -126], so a left or right given there has no
 * effect. Poses are measured from the person's own origin: right: [66, -236] on the ladder in
 * maintenance counts from the point at (-104, -92), which makes it (-38, -328) in the scene.
 */
export const electrician = (more) => ({
  wear: 'overall',
  color: c.orange,
  second: c.teal,
  trousers: c.teal,
  hat: 'helmet',
  hatColor: c.amber,
  moustache: true,
  skin: c.skin[1],
  ...more,
});
/**
 * Leaves out hat, left, right and look, so a key the call does not supply is absent from the
 * object and person has to manage without it; onboarding_two, for instance, gives right but not
 * left. Changing clothes takes several keys together: the saree in suggest_service_icon replaces
 * wear, color, second and hair and adds trim, yet the cream trousers entry stays in the object.
 * The sign of look goes with the side a figure faces: in refer_and_earn the customer at x -118 has
 * 0.6 and the worker at 124 has -0.6, so swapping their places means swapping the signs too.
 */
export const customer = (more) => ({
  wear: 'kameez',
  color: c.teal,
  second: c.amber,
  trousers: c.cream,
  hair: 'long',
  skin: c.skin[2],
  ...more,
});
/** A person with a megaphone, who looks for somebody to do a job. */
const caller = person(
  worker({
    wear: 'polo',
    color: c.green,
    hat: undefined,
    hair: 'short',
    look: 0.6,
    left: [-40, -130],
    right: [50, -196],
    inRight: at(4, -10, thing.megaphone()),
  }),
);

/**
 * One unclosed stroke makes the whole figure: up the stem from (30, 0) to (30, -120), down the
 * diagonal to (-36, -36), then right along the bar to x = 54, past the stem so that the two cross.
 * The points run from -36 to 54, so their middle lies 9 to the right of the origin. Placed at -150
 * and 146 in error_404, they cover -186 to -96 and 110 to 200, before the thickness of the stroke
 * is counted, on either side of a disc of radius 82. The disc is added afterwards and would cover
 * any overlap if these offsets moved inwards.
 */
const digit4 = (color) => line('M30 0V-120L-36 -36H54', color, 30);

// Head and shoulders in a disc around (0, 0)
export const portrait = (who, r) =>
  clipped(
    circle(0, 0, r),
    at(0, r * 3.02, person({ ...who, left: [-39, -126], right: [39, -126] }), { scale: r / 82 }),
  );

/**
 * Each key is a lookup name and each value is width, height and markup, with coordinates laid out
 * for that size, so changing the size alone does not rearrange a drawing. Adding order gives
 * depth: in help_and_support the desk follows the person and covers the lowest 112 units. In
 * onboarding_two the cards sit at -300 + i * 92, giving -300, -208 and -116; being 76 high, they
 * leave gaps of 16. Portraits stay aligned at any radius, since the r * 3.02 shift and the r / 82
 * scale together put the person's y of -247.64 on the disc centre.
 */
export const scenes = {
  error_404: [
    460,
    300,
    hill(440, 270) +
      at(-150, -14, digit4(c.green)) +
      at(146, -14, digit4(c.green)) +
      ground(420) +
      circle(0, -92, 82, c.green) +
      circle(0, -92, 62, c.cream) +
      at(0, -92, portrait(electrician({ smile: -0.7, look: -0.4, tilt: -6 }), 62)) +
      line('M-210 -3H-92Q-70 -3 -66 -16M210 -3H100Q76 -3 70 -16', c.ink, 6) +
      at(-66, -24, rect(-9, -10, 18, 18, 4, c.orange) + line('M-4 -10v-8M4 -10v-8', c.grey, 4)) +
      at(70, -24, rect(-11, -10, 22, 18, 4, c.orange)) +
      stars([
        [-190, -230, 12],
        [186, -220, 15],
        [96, -240, 8, c.leaf],
      ]),
  ],
  maintenance: [
    600,
    470,
    hill(580, 400) +
      ground(540) +
      at(
        60,
        -16,
        thing.phone(
          220,
          380,
          rect(-86, -330, 172, 60, 12, c.mist) +
            rect(-70, -312, 90, 10, 5, c.leaf) +
            rect(-70, -294, 60, 8, 4, c.mint) +
            at(0, -186, thing.gear(60, c.green)) +
            at(58, -120, thing.gear(34, c.orange)) +
            rect(-70, -66, 140, 26, 13, c.mint) +
            rect(-70, -66, 86, 26, 13, c.green),
        ),
      ) +
      at(-104, 0, thing.ladder(250, 40)) +
      at(
        -104,
        -92,
        person(
          electrician({
            look: 0.7,
            right: [66, -236],
            left: [-30, -150],
            inRight: at(0, 0, thing.wrench(), { turn: 30 }),
          }),
        ),
      ) +
      at(
        224,
        0,
        person(
          worker({
            look: -0.7,
            left: [-60, -228],
            right: [36, -130],
            hair: 'short',
            inRight: at(0, 6, thing.toolBag()),
          }),
        ),
        { scale: 0.96 },
      ) +
      at(-228, 0, plant(110)) +
      stars([
        [-200, -330, 16],
        [-30, -420, 12, c.leaf],
        [232, -356, 18],
      ]),
  ],
  update: [
    420,
    420,
    hill(400, 360) +
      ground(370) +
      at(
        40,
        0,
        thing.phone(
          180,
          330,
          circle(0, -190, 54, c.mist) +
            line('M0 -162V-216M-24 -194L0 -218L24 -194', c.green, 13) +
            rect(-58, -104, 116, 14, 7, c.mint) +
            rect(-58, -104, 78, 14, 7, c.green) +
            rect(-40, -72, 80, 28, 14, c.orange),
        ),
      ) +
      at(-110, 0, person(customer({ look: 0.7, right: [82, -196], left: [-36, -128] })), { scale: 0.92 }) +
      at(166, 0, plant(70)) +
      stars([
        [150, -340, 15],
        [-160, -320, 12, c.leaf],
      ]),
  ],
  otp: [
    420,
    360,
    hill(400, 310) +
      ground(370) +
      at(
        70,
        0,
        thing.phone(
          160,
          290,
          at(0, -176, thing.padlock(62)) +
            rect(-62, -146, 124, 34, 8, c.mist) +
            at(0, -129, thing.dots(4, 26, 6.5, c.green)) +
            rect(-50, -88, 100, 26, 13, c.green),
        ),
      ) +
      at(
        -82,
        0,
        person(
          worker({
            wear: 'polo',
            color: c.orange,
            hat: undefined,
            hair: 'short',
            look: 0.6,
            right: [44, -182],
            left: [-38, -128],
            inRight: at(4, 6, thing.phone(22, 40)),
          }),
        ),
        { scale: 0.9 },
      ) +
      at(-20, -276, thing.speech(110, 48, c.green, thing.dots(4, 20, 5, c.white))) +
      stars([
        [176, -280, 13],
        [-170, -260, 11, c.leaf],
      ]),
  ],
  forgot_pass: [
    300,
    300,
    circle(0, -150, 140, c.green, { opacity: 0.13 }) +
      at(-10, -62, thing.padlock(132)) +
      circle(-10, -116, 15, c.white) +
      line('M-10 -114V-92', c.white, 10) +
      at(50, -70, thing.key(), { turn: -28, scale: 1.25 }) +
      at(
        72,
        -218,
        circle(0, 0, 30, c.orange) + line('M-8 -6q0 -9 8.5 -9t8.5 8q0 6 -8.5 9.5v3M0 14v.1', c.white, 6),
      ) +
      stars([[-100, -230, 13]]),
  ],
  help_and_support: [
    400,
    350,
    hill(390, 300) +
      ground(360) +
      at(
        -20,
        -6,
        person(
          customer({
            look: 0.3,
            hair: 'parted',
            left: [-60, -118],
            right: [58, -116],
            front:
              line('M-28 -262A29 31 0 0 1 29 -262', c.ink, 6) +
              rect(-36, -270, 12, 24, 6, c.orange) +
              rect(26, -270, 12, 24, 6, c.orange) +
              line('M-30 -248Q-28 -234 -8 -238', c.ink, 4),
          }),
        ),
      ) +
      rect(-170, -112, 300, 112, 8, c.green) +
      rect(-180, -122, 320, 18, 6, c.brand) +
      at(-118, -122, plant(50)) +
      at(
        82,
        -122,
        rect(-40, -54, 80, 50, 5, c.ink) + rect(-50, -6, 100, 6, 3, c.silver) + circle(0, -30, 8, c.green),
      ) +
      at(122, -222, thing.speech(112, 58, c.orange, thing.dots(3, 24, 6, c.white))) +
      at(-130, -236, thing.speech(84, 48, c.green, line('M-22 -6H22M-22 7H8', c.white, 6)), { flip: true }),
  ],
  refer_and_earn: [
    460,
    380,
    hill(440, 320) +
      ground(410) +
      at(-118, 0, person(customer({ look: 0.6, right: [90, -178], left: [-40, -128] })), { scale: 1 }) +
      at(
        124,
        0,
        person(
          worker({
            wear: 'punjabi',
            color: c.cream,
            second: c.orange,
            trousers: c.white,
            sleeves: 'long',
            hat: undefined,
            hair: 'short',
            beard: true,
            look: -0.6,
            left: [-90, -178],
            right: [40, -128],
          }),
        ),
        { scale: 1 },
      ) +
      at(2, -176, thing.gift(104)) +
      at(-46, -318, thing.coin(18)) +
      at(6, -346, thing.coin(24)) +
      at(56, -312, thing.coin(16)) +
      at(2, 0, plant(80)) +
      stars([
        [-186, -300, 14],
        [190, -310, 14, c.leaf],
      ]),
  ],
  map_location: [
    460,
    420,
    hill(440, 380) +
      at(
        0,
        -14,
        path('M-180 -190L-60 -230L60 -190L180 -230V-30L60 10L-60 -30L-180 10Z', c.white, {
          stroke: c.mint,
          strokeWidth: 6,
          strokeLinejoin: 'round',
        }) +
          path('M-60 -230L60 -190V10L-60 -30Z', c.mist) +
          line('M-170 -80Q-110 -130 -60 -110T60 -90T172 -140', c.amber, 13) +
          line('M-100 -18L-20 -210M100 -6L130 -205', c.mint, 10) +
          path('M20 -60q30 -30 60 -6t20 40Z', c.sky) +
          rect(-150, -160, 40, 26, 4, c.mint) +
          rect(-40, -74, 34, 26, 4, c.amber, { opacity: 0.6 }) +
          oval(2, -104, 26, 8, c.ink, { opacity: 0.2 }) +
          at(
            2,
            -102,
            thing.pinMark(
              190,
              c.green,
              circle(0, 0, 42, c.white) + at(0, 16, head({ ...worker(), look: 0.2 }), { scale: 0.85 }),
            ),
          ) +
          at(-128, -52, thing.pinMark(66, c.orange)) +
          at(126, -62, thing.pinMark(66, c.red)),
      ),
  ],
  offline_payment: [
    320,
    280,
    hill(310, 250) +
      at(
        -40,
        0,
        thing.phone(
          120,
          210,
          circle(0, -124, 30, c.mist) +
            at(0, -124, thing.taka(c.green, 3.2), { scale: 1.7 }) +
            rect(-40, -78, 80, 10, 5, c.mint) +
            rect(-30, -54, 60, 20, 10, c.green),
        ),
      ) +
      at(72, -86, thing.note(120), { turn: -8 }) +
      at(80, -52, thing.note(120), { turn: 5 }) +
      at(42, -18, thing.coin(20)) +
      at(92, -14, thing.coin(16)) +
      ground(290),
  ],
  provider_unavailable: [
    300,
    300,
    circle(0, -150, 140, c.orange, { opacity: 0.16 }) +
      at(0, -150, portrait(worker({ smile: -0.6, look: -0.3 }), 140)) +
      at(84, -62, thing.badge(42, c.red, false)),
  ],
  provider_not_avilable: [
    420,
    360,
    hill(400, 310) +
      ground(370) +
      at(0, 0, person(worker({ smile: -0.5, left: [-72, -182], right: [72, -182] })), { scale: 1 }) +
      at(78, -250, thing.badge(34, c.red, false)) +
      at(-150, 0, plant(84)) +
      at(140, -60, thing.toolBag(), { scale: 1.2 }),
  ],
  service_not_available: [
    420,
    360,
    hill(400, 310) +
      ground(370) +
      at(10, -4, thing.box(190)) +
      path('M-86 -146L-116 -196H-16L10 -146ZM106 -146L136 -196H36L10 -146Z', '#C08445') +
      at(-20, -150, thing.wrench(), { turn: -20, scale: 1.3 }) +
      at(36, -156, thing.hammer(), { turn: 18, scale: 1.2 }) +
      at(
        90,
        -70,
        circle(0, 0, 38, c.sky, { opacity: 0.85 }) +
          circle(0, 0, 38, 'none', { stroke: c.brand, strokeWidth: 10 }) +
          line('M28 28L62 62', c.brand, 14),
      ) +
      at(-160, 0, plant(74)) +
      stars([
        [140, -250, 14],
        [-120, -260, 12],
      ]),
  ],
  'no-provider': [
    300,
    320,
    shade(0, 0, 70, 8) +
      at(
        -16,
        0,
        person(
          worker({
            look: 0.6,
            smile: -0.3,
            right: [70, -190],
            left: [-38, -128],
            inRight: at(
              14,
              -22,
              line('M-12 18L-4 8', c.orange, 11) +
                circle(14, -12, 26, c.sky, { opacity: 0.85 }) +
                circle(14, -12, 26, 'none', { stroke: c.orange, strokeWidth: 8 }),
            ),
          }),
        ),
        { scale: 0.96 },
      ),
  ],
  welcome_icon: [
    400,
    380,
    hill(390, 330) +
      ground(360) +
      at(-74, 0, person(customer({ left: [-72, -286], right: [40, -130], look: 0.3 })), { scale: 0.98 }) +
      at(76, 0, person(worker({ left: [-36, -130], right: [70, -288], look: -0.3 })), { scale: 0.98 }) +
      [
        [-160, -320, c.red, 20],
        [-110, -350, c.green, 60],
        [-20, -356, c.orange, -30],
        [30, -330, c.blue, 40],
        [120, -356, c.red, 10],
        [168, -300, c.green, -50],
        [-176, -250, c.blue, 70],
        [0, -290, c.amber, 15],
      ]
        .map(([x, y, color, turn]) => at(x, y, rect(-6, -10, 12, 20, 3, color), { turn }))
        .join('') +
      stars([
        [60, -350, 12],
        [-64, -318, 10],
      ]),
  ],
  suggest_service_icon: [
    420,
    380,
    hill(400, 330) +
      ground(370) +
      at(
        -60,
        0,
        person(
          customer({
            wear: 'saree',
            color: c.orange,
            second: c.green,
            trim: c.red,
            hair: 'bun',
            look: 0.5,
            right: [78, -256],
            left: [-38, -130],
          }),
        ),
        { scale: 0.98 },
      ) +
      at(96, -278, thing.bulb(34)) +
      at(90, -64, thing.speech(150, 92, c.white, line('M-50 -20H50M-50 2H50M-50 24H10', c.mint, 9)), {
        scale: 1,
      }) +
      at(-170, 0, plant(70)) +
      stars([[170, -320, 14]]),
  ],
  home_create_post_man: [
    260,
    284,
    at(-12, 30, caller, { scale: 0.98 }) + line('M108 -208l10 -8M112 -178h12M108 -146l10 8', c.amber, 6),
  ],
  bottom_create_post_man: [
    340,
    340,
    hill(330, 300) +
      ground(300) +
      at(-20, 0, caller, { scale: 0.98 }) +
      line('M100 -240l12 -8M104 -210h14M100 -180l12 8', c.amber, 6) +
      at(
        100,
        0,
        rect(-34, -112, 68, 112, 6, c.white, { stroke: c.mint, strokeWidth: 5 }) +
          line('M-20 -88H20M-20 -68H20M-20 -48H4', c.leaf, 7),
      ),
  ],
  explore_provider: [
    260,
    300,
    at(
      -6,
      14,
      person(worker({ look: 0.3, left: [-50, -150], right: [80, -176], inLeft: at(0, 6, thing.toolBag()) })),
      { scale: 0.94 },
    ) + at(72, -164, thing.pinMark(86, c.orange)),
  ],
  highlight_provider: [
    140,
    170,
    at(
      0,
      -104,
      path('M-26 26L-40 92L-12 78L4 96L6 30ZM26 26L40 92L12 78L-4 96L-6 30Z', c.green) +
        circle(0, 0, 50, c.orange) +
        circle(0, 0, 38, c.amber) +
        thing.starShape(20, c.white),
    ),
  ],
  favorite_provider: [
    300,
    280,
    circle(0, -140, 130, c.red, { opacity: 0.12 }) +
      at(0, -140, portrait(worker(), 130)) +
      at(82, -70, thing.heartShape(46)),
  ],
  favorite_service: [
    300,
    280,
    circle(0, -140, 130, c.red, { opacity: 0.12 }) +
      at(-14, -180, thing.toolBag(), { scale: 2 }) +
      at(82, -70, thing.heartShape(46)),
  ],
  voucher_image: [
    200,
    200,
    at(
      0,
      -100,
      rect(-80, -46, 160, 92, 12, c.green) +
        rect(-80, -46, 54, 92, 12, c.orange) +
        rect(-36, -46, 12, 92, 0, c.orange) +
        line('M-22 -38V40', c.white, 4, { strokeDasharray: '2 11' }) +
        circle(-80, 0, 13, c.mist) +
        circle(80, 0, 13, c.mist) +
        line('M50 -20L10 20', c.white, 8) +
        circle(12, -14, 8, c.white) +
        circle(48, 14, 8, c.white) +
        at(-52, 0, thing.starShape(13, c.white)),
      { turn: -8 },
    ),
  ],
  subscription_icon: [
    220,
    220,
    path(
      'M0 -214l24 17l30 -2l9 28l25 17l-9 28l9 29l-25 17l-9 28l-30 -2l-24 17l-24 -17l-30 2l-9 -28l-25 -17l9 -29l-9 -28l25 -17l9 -28l30 2Z',
      '#8B5CD6',
      { transform: 'translate(0 4)' },
    ) +
      circle(0, -110, 66, '#A97CF0') +
      at(0, -80, thing.crown(82)),
  ],
  area_top_icon: [
    200,
    240,
    path('M-90 -70L-30 -90L30 -70L90 -90V-14L30 6L-30 -14L-90 6Z', c.mist, {
      stroke: c.leaf,
      strokeWidth: 6,
      strokeLinejoin: 'round',
      transform: 'translate(0 -10)',
    }) +
      line('M-30 -98V-26M30 -78V-6', c.leaf, 5) +
      at(0, -52, thing.pinMark(170, c.green)),
  ],
  onboarding_one: [
    640,
    520,
    hill(620, 430) +
      ground(580) +
      at(-150, 0, thing.sofa(), { scale: 1.25 }) +
      at(
        30,
        0,
        person(
          worker({ look: -0.4, left: [-72, -262], right: [52, -160], inRight: at(0, 10, thing.mop(200)) }),
        ),
        { scale: 1.2 },
      ) +
      at(190, 0, person(customer({ look: -0.6, left: [-40, -134], right: [44, -130] })), { scale: 1.12 }) +
      at(-240, 0, plant(112)) +
      stars([
        [-170, -210, 16],
        [-90, -250, 11],
        [120, -420, 16, c.leaf],
      ]),
  ],
  onboarding_two: [
    640,
    520,
    hill(620, 430) +
      ground(580) +
      at(
        0,
        -10,
        thing.phone(
          210,
          400,
          [0, 1, 2]
            .map((i) =>
              at(
                0,
                -300 + i * 92,
                rect(-84, -34, 168, 76, 12, c.mist) +
                  circle(-50, 4, 24, [c.green, c.orange, c.teal][i]) +
                  rect(-14, -14, 80, 10, 5, c.leaf) +
                  rect(-14, 6, 50, 8, 4, c.mint) +
                  at(-50, 4, thing.starShape(9, c.white)),
              ),
            )
            .join('') + rect(-70, -60, 140, 30, 15, c.green),
        ),
      ) +
      at(
        -196,
        0,
        person(
          customer({
            wear: 'saree',
            color: c.red,
            second: c.green,
            hair: 'bun',
            look: 0.7,
            right: [76, -196],
          }),
        ),
        { scale: 1.15 },
      ) +
      at(
        198,
        0,
        person(
          electrician({
            look: -0.7,
            left: [-76, -196],
            right: [42, -128],
            inRight: at(0, 6, thing.toolBag(c.green)),
          }),
        ),
        { scale: 1.15 },
      ) +
      stars([
        [-150, -410, 16],
        [170, -410, 13, c.leaf],
      ]),
  ],
  onboarding_three: [
    640,
    460,
    hill(620, 400) +
      at(-190, 0, palm(220)) +
      at(40, 0, thing.rickshaw(0.1), { scale: 1.35 }) +
      ground(600) +
      at(-226, -300, cloud(120, c.mint)) +
      at(120, -350, thing.pinMark(90, c.green)),
  ],
};
