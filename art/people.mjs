/*
 * Draws a person from flat shapes in layers that cover one another. person places the limbs
 * through joint, picks the garment from clothes, and sets the output of hairOf and faceOf around
 * the body, so that long hair falls behind it and the face lies before it. Heads are drawn around
 * their own centre and moved to y = -262, while clothes use the coordinates of the whole figure,
 * with negative y upwards. head gives the same head without a body.
 */
import { at, c, circle, limb, line, oval, path, rect } from './kit.mjs';

// People stand on y = 0 and are about 300 high. Elbows and knees follow from where hands and feet are.

const joint = ([ax, ay], [bx, by], upper, lower, side) => {
  // Solves a limb of two bones: the joint lies along on the straight line to the target and off to
  // its side. With bones of 44 and 46 and a hand 86.15 away, along is about 42 and off about 13.
  // The sign of side picks which way the limb bends.
  const [dx, dy] = [bx - ax, by - ay];
  // A target out of reach is approached only to just under the sum of the bones, so the limb is
  // straight and end stops short. The 1 avoids dividing by zero when both points coincide.
  const reach = Math.min(Math.hypot(dx, dy), upper + lower - 0.01) || 1;
  const along = (upper * upper - lower * lower + reach * reach) / (2 * reach);
  const off = Math.sqrt(Math.max(0, upper * upper - along * along)) * side;
  const [ux, uy] = [dx / (Math.hypot(dx, dy) || 1), dy / (Math.hypot(dx, dy) || 1)];
  return {
    middle: [ax + ux * along - uy * off, ay + uy * along + ux * off],
    end: [ax + ux * reach, ay + uy * reach],
  };
};

const headgear = {
  cap: (color) =>
    path('M-26 -8C-27 -33 -12 -40 1 -40C17 -40 27 -29 26 -8Q0 -15 -26 -8Z', color) +
    path('M-2 -12Q22 -19 39 -7Q40 -3 35 -3Q18 -9 -2 -7Z', color) +
    path('M-2 -12Q22 -19 39 -7L38 -5Q18 -13 -2 -9Z', c.ink, { opacity: 0.25 }),
  helmet: (color) =>
    path('M-28 -8C-28 -36 -12 -43 0 -43C14 -43 28 -34 28 -8Z', color) +
    rect(-33, -12, 67, 7, 3.5, color) +
    rect(-4, -43, 8, 32, 4, c.white, { opacity: 0.35 }),
  tupi: (color) =>
    path('M-26 -16C-26 -34 -14 -41 0 -41C14 -41 26 -34 26 -16Q0 -24 -26 -16Z', color) +
    line('M-25 -18Q0 -26 25 -18', c.silver, 2.5),
};

const hairBehind = {
  long: (h) => path('M-27 -8C-31 16 -32 40 -25 50Q0 58 25 50C32 40 31 16 27 -8Z', h),
  bun: (h) => circle(-22, -24, 13, h),
  braid: (h) => line('M-19 4Q-30 30 -24 58', h, 13) + circle(-24, 62, 5, c.orange),
  scarf: () => '',
};
/**
 * Each style is drawn around the head's centre. An unknown name falls back to short here, and to
 * nothing behind the head. grey ignores the given colour.
 */
const hairFront = {
  short: (h) =>
    path(
      'M-26 0C-31 -30 -14 -40 3 -39C22 -39 30 -25 26 1Q23 -9 20 -16Q4 -14 -8 -21Q-18 -17 -21 -9Q-24 -5 -26 0Z',
      h,
    ),
  curly: (h) =>
    [
      [-21, -13],
      [-17, -25],
      [-5, -32],
      [9, -32],
      [20, -23],
      [23, -11],
      [0, -25],
    ]
      .map(([x, y]) => circle(x, y, 9.5, h))
      .join(''),
  parted: (h) => path('M-26 6C-32 -28 -14 -39 0 -39C16 -39 32 -28 26 6Q23 -14 3 -27Q-19 -16 -26 6Z', h),
  grey: () => hairFront.short('#B9BDBA'),
  none: () => '',
};
// These styles differ only behind the head. They are set after the literal because it can't refer
// to itself while it is being built.
hairFront.long = hairFront.parted;
hairFront.bun = hairFront.parted;
hairFront.braid = hairFront.parted;

export const head = (look) => hairOf(look) + faceOf(look);

const hairOf = ({ hair, hairColor = c.hair }) => (hairBehind[hair] ?? (() => ''))(hairColor);

/**
 * look moves the features by 9 per unit and the ears by 5, which makes the head seem to turn; the
 * default 0.25 shifts the features 2.25 to the right. away replaces the face by hair and leaves
 * out the ears. A scarf wins over a hat, and a hat over the hair in front.
 */
const faceOf = ({
  skin = c.skin[1],
  hair = 'short',
  hairColor = c.hair,
  hat,
  hatColor = c.green,
  scarf,
  beard,
  moustache,
  glasses,
  look = 0.25,
  away = false,
  smile = 1,
  blink = false,
} = {}) => {
  const skull =
    (away ? '' : circle(-25.5 + look * 5, 2, 5, skin) + circle(25.5 + look * 5, 2, 5, skin)) +
    path('M-25 -8C-25 -30 -12 -34 0 -34C12 -34 25 -30 25 -8C25 14 14 27 0 27C-14 27 -25 14 -25 -8Z', skin);
  const x = look * 9;
  const eye = (dx) => (blink ? line(`M${x + dx - 3} 0h6`, c.ink, 2) : oval(x + dx, 0, 2.6, 3.2, c.ink));
  // The order matters: the beard goes under nose and mouth, the glasses on top. A smile above 0 is
  // an open mouth, 0 a straight line and a negative value a frown.
  const face = away
    ? path('M-26 6C-31 -28 -14 -39 0 -39C16 -39 31 -28 26 6Q18 18 0 18Q-18 18 -26 6Z', hairColor)
    : eye(-9) +
      eye(9) +
      line(`M${x - 13} -8q4 -3 8 -1M${x + 5} -9q4 -2 8 1`, c.ink, 2, { opacity: 0.75 }) +
      (beard
        ? path(
            `M${-24} 0Q-22 28 0 29Q22 28 24 0Q20 10 ${x + 9} 9Q${x} 5 ${x - 9} 9Q-20 10 -24 0Z`,
            beard === true ? hairColor : beard,
          )
        : '') +
      line(`M${x + 1} 2q3 4 -1 5`, '#00000055', 1.8) +
      (moustache ? line(`M${x - 7} 12Q${x} 7 ${x + 7} 12`, hairColor, 4) : '') +
      (smile > 0
        ? path(`M${x - 7} 13.5Q${x} ${13 + 9 * smile} ${x + 7} 13.5Q${x} 15.5 ${x - 7} 13.5Z`, c.white, {
            stroke: '#5A2A20',
            strokeWidth: 1.4,
            strokeLinejoin: 'round',
          })
        : line(`M${x - 6} 17Q${x} ${17 + smile * 6} ${x + 6} 17`, '#5A2A20', 2.2)) +
      oval(x - 16, 9, 4, 2.6, '#E8604C', { opacity: 0.25 }) +
      oval(x + 16, 9, 4, 2.6, '#E8604C', { opacity: 0.25 }) +
      (glasses
        ? circle(x - 9, 0, 7, 'none', { stroke: c.ink, strokeWidth: 2 }) +
          circle(x + 9, 0, 7, 'none', { stroke: c.ink, strokeWidth: 2 }) +
          line(`M${x - 2} 0h4`, c.ink, 2)
        : '');
  // The second outline is the opening for the face, which evenodd leaves unfilled.
  const covered = scarf
    ? path(
        'M-30 36C-36 -2 -34 -42 1 -42C35 -42 36 -2 30 36Q14 44 0 34Q-14 44 -30 36ZM-21 -4C-21 12 -12 25 0 25C12 25 21 12 21 -4C20 -20 12 -27 0 -27C-12 -27 -20 -20 -21 -4Z',
        scarf,
        { fillRule: 'evenodd' },
      )
    : '';
  const top = scarf
    ? covered
    : hat
      ? rect(-26, -14, 7, 18, 3, hairColor) + rect(20, -14, 6, 18, 3, hairColor) + headgear[hat](hatColor)
      : away
        ? ''
        : (hairFront[hair] ?? hairFront.short)(hairColor);
  return skull + face + top;
};

const torso = 'M-33 -212Q-31 -226 -14 -228H14Q31 -226 33 -212L28 -132Q0 -124 -28 -132Z';

const clothes = {
  shirt: (o) => path(torso, o.color),
  polo: (o) =>
    path(torso, o.color) +
    path('M-12 -229L0 -213L12 -229Z', o.skin) +
    line('M-13 -228L0 -212L13 -228', c.white, 4) +
    line('M0 -210v16', '#00000033', 2),
  uniform: (o) =>
    clothes.polo(o) +
    rect(9, -198, 13, 13, 2, '#00000022') +
    rect(-29, -140, 57, 9, 3, c.ink) +
    rect(-5, -141, 10, 11, 2, c.amber),
  overall: (o) =>
    path(torso, o.color) +
    path('M-12 -229L0 -214L12 -229Z', o.skin) +
    path('M-20 -190H20V-166L29 -150V-130Q0 -122 -29 -130V-150L-20 -166Z', o.second) +
    line('M-18 -190L-21 -226M18 -190L21 -226', o.second, 7) +
    rect(-10, -178, 20, 15, 3, '#00000022') +
    circle(-17, -187, 3, c.amber) +
    circle(17, -187, 3, c.amber),
  apron: (o) =>
    path(torso, o.color) +
    path('M-12 -229L0 -214L12 -229Z', o.skin) +
    line('M-15 -200L-13 -228M15 -200L13 -228', o.second, 5) +
    path('M-18 -202H18L24 -168L28 -84Q0 -76 -28 -84L-24 -168Z', o.second) +
    rect(-14, -146, 28, 22, 5, '#00000020'),
  punjabi: (o) =>
    path('M-33 -212Q-31 -226 -14 -228H14Q31 -226 33 -212L30 -140L36 -76Q0 -66 -36 -76L-30 -140Z', o.color) +
    line('M0 -226V-176', o.second ?? '#00000033', 5) +
    rect(-10, -232, 20, 8, 3, o.second ?? o.color) +
    line('M-27 -100V-78M27 -100V-78', '#00000022', 2),
  kameez: (o) =>
    path('M-31 -212Q-29 -226 -13 -228H13Q29 -226 31 -212L25 -160L38 -66Q0 -54 -38 -66L-25 -160Z', o.color) +
    path('M-11 -229Q0 -208 11 -229Z', o.skin) +
    line('M-37 -69Q0 -57 37 -69', o.second, 6) +
    line('M-26 -222Q-4 -186 24 -222', o.second, 11) +
    path('M-28 -222h12L-20 -118h-12Z', o.second),
  saree: (o) =>
    path('M-30 -212Q-28 -226 -12 -228H12Q28 -226 30 -212L25 -165Q0 -158 -25 -165Z', o.second) +
    path('M-11 -229Q0 -208 11 -229Z', o.skin) +
    path('M-26 -168Q0 -160 26 -168L40 -8Q0 4 -40 -8Z', o.color) +
    line('M-39 -13Q0 -1 39 -13', o.trim ?? c.amber, 7) +
    line('M-4 -130L-10 -14M8 -130L8 -12', '#00000018', 3) +
    path('M-26 -168L10 -228Q22 -228 29 -216L26 -160Q2 -140 -26 -146Z', o.color) +
    line('M-25 -168L11 -227', o.trim ?? c.amber, 5) +
    path('M16 -226Q32 -226 33 -210L42 -96L24 -100Z', o.color) +
    line('M42 -98L25 -102', o.trim ?? c.amber, 6),
  lungi: (o) =>
    path(torso, o.color) +
    path('M-28 -140Q0 -132 28 -140L34 -40Q0 -30 -34 -40Z', o.second) +
    line('M-30 -110Q0 -100 31 -110M-32 -75Q0 -66 33 -75M-8 -135L-10 -36M12 -135L14 -36', '#FFFFFF55', 3),
};

/**
 * left and right are the wanted hand positions, leftFoot and rightFoot the soles. The default
 * elbows read the hands, so they must be listed after them: on the left, 1 bends the elbow
 * outwards for a hand lower than y = -176, and a raised hand needs -1 for the same effect. The
 * remaining options, such as hair, hat or look, go on to the head.
 */
export const person = ({
  skin = c.skin[1],
  wear = 'polo',
  color = c.green,
  second = c.brand,
  trim,
  trousers = c.ink,
  shoes = '#3B2A20',
  sleeves = 'short',
  left = [-39, -126],
  right = [39, -126],
  leftFoot = [-15, 0],
  rightFoot = [15, 0],
  elbows = [left[1] > -176 ? 1 : -1, right[1] > -176 ? -1 : 1],
  knees = [-1, 1],
  lean = 0,
  tilt = 0,
  inLeft = '',
  inRight = '',
  behind = '',
  front = '',
  legs = true,
  leftOver = true,
  rightOver = true,
  hips = 0,
  ...face
} = {}) => {
  const long = sleeves === 'long';
  const sleeveColor = wear === 'saree' ? second : color;
  // The sleeve is drawn over the bare arm, down to 75% of the upper arm or, if long, 82% of the
  // forearm. What is held goes under the hand and at the reached end, so it stays in the hand when
  // the target is too far.
  const arm = (shoulder, hand, side, held) => {
    const { middle, end } = joint(shoulder, hand, 44, 46, side);
    const cuff = [
      shoulder[0] + (middle[0] - shoulder[0]) * 0.75,
      shoulder[1] + (middle[1] - shoulder[1]) * 0.75,
    ];
    const wrist = [middle[0] + (end[0] - middle[0]) * 0.82, middle[1] + (end[1] - middle[1]) * 0.82];
    const bare = limb([shoulder, middle, end], 14, skin) + circle(end[0], end[1], 8.5, skin);
    return (
      (held ? at(end[0], end[1], held) : '') +
      bare +
      (long ? limb([shoulder, middle, wrist], 18, sleeveColor) : limb([shoulder, cuff], 19, sleeveColor))
    );
  };
  const leg = (hip, foot, side) => {
    // The ankle is 10 above the sole. From the hip at -138 this leaves 128 of the 128.2 a leg can
    // span, so a standing leg is almost straight, while hips above 0 lower the body and bend the
    // knees.
    const { middle, end } = joint(hip, [foot[0], foot[1] - 10], 63, 65.2, side);
    const [dx, dy] = [end[0], end[1] + 10];
    return limb([hip, middle, end], 24, trousers) + path(`M${dx - 11} ${dy - 11}h20q14 4 14 11h-34Z`, shoes);
  };
  const l = arm([-25, -211], left, elbows[0], inLeft);
  const r = arm([25, -211], right, elbows[1], inRight);
  const under =
    wear === 'saree'
      ? path('M-24 -4h18q6 1 6 5h-24ZM4 -4h18q6 1 6 5h-24Z', shoes)
      : legs
        ? leg([-12, -138 + hips], leftFoot, knees[0]) + leg([12, -138 + hips], rightFoot, knees[1])
        : '';
  const neck =
    rect(-9, -246, 18, 28, 8, skin) + path('M-9 -236Q0 -226 9 -236V-230Q0 -222 -9 -230Z', '#00000026');
  const body = neck + clothes[wear]({ color, second, trim, skin });
  const top = at(0, -262, faceOf({ skin, ...face }), { turn: tilt });
  const back = at(0, -262, hairOf(face), { turn: tilt });
  // An arm that isn't over goes behind the hair and body. front comes after the face but before
  // the other arms, so hands lie on a box that is carried.
  const upper =
    (leftOver ? '' : l) +
    (rightOver ? '' : r) +
    back +
    body +
    top +
    front +
    (leftOver ? l : '') +
    (rightOver ? r : '');
  // Leaning turns the upper body around the waist while the legs stay. hips is applied outside the
  // turn and matches the shift of the hip joints in under.
  const bent = lean ? `<g transform="rotate(${lean} 0 -136)">${upper}</g>` : upper;
  return behind + under + (hips ? `<g transform="translate(0 ${hips})">${bent}</g>` : bent);
};
