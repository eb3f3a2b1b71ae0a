/*
 * Builds a table of SVG illustrations as strings, evaluated once when the module loads. Indoor
 * scenes go through room, which receives two colours and one concatenated string of shapes, while
 * close-ups of hands call svg and paint their own 400 by 300 background first. SVG paints in
 * document order, so the order of the + operands is the depth order and moving a term changes what
 * hides what. The hand close-ups share hand, which hoisting makes available to the table above it,
 * and hand picks either polish or henna for its decoration.
 */
import { at, c, circle, line, oval, path, plant, rect, svg } from '../kit.mjs';
import { person } from '../people.mjs';
import { customer, worker } from '../scenes.mjs';
import * as thing from '../things.mjs';
import { room, stand, put, gleam, frame, beautician, bride } from './room.mjs';

/**
 * Figures come in two forms: stand takes the options object directly, while at needs finished
 * markup, so those figures pass through person first. Seated customers are painted after their
 * chair back, which would otherwise cover them. In party-makeup one y list gives both bulb
 * columns, at x 268 and 268 + 108 = 376, the two edges of the mirror. In beard-styling stripe i
 * moves down 30 units, so the last one spans y 146 to 176 and stays inside the pole, which ends at
 * 180.
 */
export const beauty = {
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
  'hair-spa': room(
    '#E4E0F5',
    '#B6A6CC',
    put(56, 140, thing.mirror(), 0.86) +
      put(242, 292, rect(-48, -124, 96, 118, 18, c.orange)) +
      at(
        242,
        330,
        person(customer({ wear: 'shirt', color: c.white, hair: 'long', skin: c.skin[3], look: -0.2 })),
        {
          scale: 0.8,
        },
      ) +
      stand(
        136,
        beautician({
          look: 0.6,
          color: c.green,
          second: c.amber,
          trim: c.red,
          right: [76, -246],
          inRight: at(6, 2, thing.hairdryer(c.rose), { scale: 0.8 }),
        }),
      ) +
      rect(318, 168, 74, 9, 3, c.brick) +
      rect(328, 134, 14, 34, 4, c.green) +
      rect(350, 124, 14, 44, 4, c.rose) +
      rect(370, 142, 14, 26, 4, c.amber) +
      gleam([[330, 70, 12]]),
  ),
  'manicure-pedicure': svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#F9DDE6') +
      circle(176, 150, 126, c.rose, { opacity: 0.28 }) +
      at(-24, 0, hand({ nails: c.red })) +
      at(
        322,
        232,
        rect(-20, -56, 40, 56, 10, c.red) +
          rect(-9, -100, 18, 48, 5, c.ink) +
          rect(-12, -44, 8, 30, 4, c.white, { opacity: 0.4 }),
      ) +
      gleam([
        [70, 70, 14],
        [316, 80, 14],
        [350, 130, 8],
      ]),
  ),
  'party-makeup': room(
    '#FFE3B3',
    '#CB9A5C',
    rect(268, 40, 108, 130, 10, c.white) +
      rect(278, 50, 88, 110, 6, c.sky) +
      [52, 82, 112, 142].map((y) => circle(268, y, 6, c.amber) + circle(376, y, 6, c.amber)).join('') +
      rect(250, 182, 144, 10, 3, c.brick) +
      at(226, 300, person(customer({ color: c.violet, second: c.amber, look: -0.4, blink: true })), {
        scale: 0.82,
      }) +
      stand(
        112,
        beautician({
          look: 0.7,
          right: [78, -236],
          inRight: at(4, 0, thing.brush(c.rose), { turn: 60, scale: 0.8 }),
        }),
      ) +
      gleam([
        [60, 60, 12],
        [196, 40, 9],
      ]),
  ),
  'bridal-mehendi': svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#F3CFC2') +
      circle(200, 160, 138, c.red, { opacity: 0.16 }) +
      at(-28, 66, at(0, 0, hand(), { scale: 0.78 })) +
      at(428, 66, at(0, 0, hand(), { scale: 0.78, flip: true })) +
      [
        [200, 38, 20],
        [160, 26, 12],
        [240, 26, 12],
      ]
        .map(([x, y, r]) => circle(x, y, r, c.orange) + circle(x, y, r * 0.5, c.red))
        .join(''),
  ),
  'beard-styling': room(
    '#DBE7F8',
    '#A3B3CB',
    rect(326, 50, 26, 130, 4, c.white) +
      [0, 1, 2, 3]
        .map((i) =>
          path(
            `M326 ${72 + i * 30}L352 ${56 + i * 30}V${70 + i * 30}L326 ${86 + i * 30}Z`,
            i % 2 ? c.blue : c.red,
          ),
        )
        .join('') +
      rect(320, 40, 38, 12, 5, c.ink) +
      rect(320, 178, 38, 12, 5, c.ink) +
      put(206, 292, rect(-44, -116, 88, 110, 16, c.red)) +
      at(
        206,
        330,
        person(
          customer({
            wear: 'shirt',
            color: c.white,
            hair: 'short',
            beard: true,
            skin: c.skin[1],
            look: -0.2,
          }),
        ),
        { scale: 0.78 },
      ) +
      stand(
        102,
        worker({
          hat: undefined,
          hair: 'short',
          wear: 'polo',
          color: c.teal,
          look: 0.7,
          right: [78, -214],
          inRight: at(4, 0, thing.scissors(), { turn: 70 }),
        }),
      ),
  ),
};

/**
 * Draws one upright hand in local coordinates whose origin is the wrist, with negative y running
 * up towards the fingertips. The default {} lets it be called with no argument. Polish and henna
 * are placed by numbers measured on this palm outline, so a change to the path means changing
 * their tables too.
 */
function hand({ nails } = {}) {
  const palm = path(
    'M-42 10L-46 -70Q-66 -100 -82 -128Q-84 -142 -70 -142Q-56 -130 -44 -116L-46 -196Q-44 -210 -34 -209Q-24 -208 -23 -196L-20 -130L-16 -222Q-14 -236 -3 -236Q8 -235 8 -222L8 -130L18 -212Q20 -224 30 -223Q41 -221 40 -208L32 -122L48 -178Q52 -190 62 -186Q71 -182 68 -170L48 -70L44 10Z',
    c.skin[3],
  );
  // The bands run from x -50 to 50, wider than the wrist at about -42 to 44, so they overlap its
  // outline on both sides.
  const bangles = rect(-50, -10, 100, 12, 4, c.amber) + rect(-50, 4, 100, 9, 4, c.red);
  // The wrist is fixed at (200, 300), so callers shift the finished hand from there: -24 puts it
  // at x 176, on the manicure circle's centre. In bridal-mehendi the 0.78 scale pulls the wrist to
  // (156, 234), and the offsets -28 and 66 bring it to (128, 300), with the flipped copy at 428 -
  // 156 = 272, mirrored about x 200. A missing or empty nails value selects henna, so a hand never
  // has both. Bangles come last to cover the wrist end of the decoration.
  return at(200, 300, palm + (nails ? polish(nails) : henna()) + bangles);
}

/**
 * Paints a nail and its pale highlight for each finger inside one at call, so the highlight turns
 * with the nail. The result must be drawn in the palm's own coordinates, on top of the palm.
 */
function polish(color) {
  // Entries are x, y and turn in degrees, from thumb to little finger. Each centre sits 11 or 12
  // units below its fingertip in the palm path: the middle finger peaks at y -236 and its nail is
  // at -224. Negative turns lean left, as the thumb does.
  return [
    [-74, -131, -38],
    [-35, -197, 0],
    [-4, -224, 3],
    [29, -211, 8],
    [60, -175, 18],
  ]
    .map(([x, y, turn]) =>
      at(x, y, oval(0, 0, 7, 10, color) + oval(-2, -2, 1.8, 4, c.white, { opacity: 0.5 }), { turn }),
    )
    .join('');
}

/**
 * Builds the palm flower, the finger motifs and two wrist arcs. A petal is drawn 31 units above
 * the flower's centre and then turned about it, so 90 degrees carries it to the right side; its
 * inner end, 31 - 8 = 23, just meets the ring's outer edge at 22 + 2 = 24. Finger motifs use
 * relative curves centred on x: for (-4, -164) the lower arc runs from -10 to 2 at y -178. The
 * thumb has no motif. The lower wrist arc dips to about y -6, where the amber bangle painted
 * afterwards covers it.
 */
function henna() {
  // Shared by the strokes and the fills, so the whole design keeps one colour.
  const brown = '#8A3B1E';
  return (
    circle(0, -78, 22, 'none', { stroke: brown, strokeWidth: 4 }) +
    [0, 45, 90, 135, 180, 225, 270, 315]
      .map((a) => at(0, -78, oval(0, -31, 4, 8, brown), { turn: a }))
      .join('') +
    circle(0, -78, 8, brown) +
    [
      [-34, -150],
      [-4, -164],
      [28, -158],
      [56, -148],
    ]
      .map(
        ([x, y]) =>
          circle(x, y, 4, brown) +
          line(`M${x - 6} ${y - 14}q6 -6 12 0M${x - 5} ${y - 24}q5 -6 10 0`, brown, 3),
      )
      .join('') +
    line('M-44 -26Q0 -10 45 -26M-44 -14Q0 2 45 -14', brown, 4)
  );
}
