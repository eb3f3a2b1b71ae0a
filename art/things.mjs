/*
 * Draws tools, furniture, machines and pests as strings of SVG shapes, which callers place, turn
 * and scale with at. Since y grows downwards, whatever stands on its origin has negative heights.
 * Shapes later in a string cover earlier ones, and many drawings rely on this to hide joints.
 * Nothing here keeps state: the same arguments give the same string, and movement comes from
 * callers that pass a changing turn or pour. A few drawings are made of others, such as coin and
 * note around taka, or rickshaw from wheel and puller.
 */
import { at, c, circle, line, oval, path, rect } from './kit.mjs';
import { person } from './people.mjs';

// Tools and things. (0, 0) is the point where each of them is held, hangs or stands.

export const bucket = (color = c.blue, filling = c.sky) =>
  path('M-26 -44H26L20 -4Q19 0 14 0H-14Q-19 0 -20 -4Z', color) +
  oval(0, -44, 26, 7, filling) +
  line('M-26 -44Q0 -84 26 -44', c.grey, 3.5);

/**
 * The rails lean in to 0.6 of the spread at the top. There is one rung for each full 32 units of
 * height, so 214 gives six, and a ladder under 32 has none.
 */
export const ladder = (height, spread = 26, color = '#C98F4E') =>
  line(`M${-spread} 0L${-spread * 0.6} ${-height}M${spread} 0L${spread * 0.6} ${-height}`, color, 8) +
  [...Array(Math.floor(height / 32))]
    .map((_, i) => {
      // Narrows each rung in step with the rails, so that its ends meet them. With height 214 and
      // spread 44, the top rung is 178 up and reaches 44 × (1 - 0.4 × 178 / 214) = 29 to each
      // side.
      const half = spread * (1 - (0.4 * (18 + i * 32)) / height);
      return line(`M${-half} ${-18 - i * 32}H${half}`, color, 6);
    })
    .join('');

/**
 * It hangs: the rod starts 10 above the origin to overlap the ceiling. The three blades differ in
 * length and slope, which shows the fan from the side and not from below.
 */
export const fan = (color = c.teal) =>
  line('M0 -10V24', c.ink, 4) +
  line('M0 30L74 34M0 30L-66 37M0 30L-34 23', color, 9) +
  oval(0, 28, 17, 9, c.brand) +
  oval(0, 33, 10, 6, c.amber);

export const roller = (paint = c.leaf) =>
  line('M0 6V-14Q0 -22 10 -22H22V-34', c.grey, 4) +
  rect(-4, -4, 8, 34, 4, c.red) +
  rect(2, -48, 40, 16, 7, paint) +
  rect(2, -48, 40, 6, 3, c.white, { opacity: 0.3 });

export const toolBag = (color = c.orange) =>
  line('M-18 14Q0 -18 18 14', c.ink, 5) +
  line('M-12 12V-6M2 12V-10', c.silver, 5) +
  line('M13 12V-2', c.red, 6) +
  path('M-30 12H30L34 44Q34 50 28 50H-28Q-34 50 -34 44Z', color) +
  rect(-30, 12, 60, 8, 2, '#00000026') +
  rect(-8, 22, 16, 12, 3, c.cream);

/**
 * The pour value moves the three drops by twice its amount, so a wave from -1 to 1 shifts them by
 * 2 either way. The drops are there at 0 too.
 */
export const wateringCan = (pour = 0) =>
  path('M-12 0H16V30H-12Z', c.teal) +
  line('M16 4Q34 6 17 24', c.teal, 5) +
  line('M-12 20L-38 4', c.teal, 6) +
  line('M-42 10L-36 -3', c.teal, 6) +
  [0, 1, 2].map((i) => line(`M${-46 - i * 4} ${14 + i * 9 + pour * 2}l-3 8`, c.sky, 3)).join('');

/**
 * The turn is counted in full turns, not degrees. Four lines through the hub make eight spokes, so
 * the wheel looks the same after each eighth of a turn.
 */
const wheel = (x, y, r, turn) =>
  circle(x, y, r, 'none', { stroke: c.ink, strokeWidth: 6 }) +
  at(
    x,
    y,
    [0, 45, 90, 135].map((a) => at(0, 0, line(`M${-r + 4} 0H${r - 4}`, c.silver, 2), { turn: a })).join(''),
    { turn: turn * 360 },
  ) +
  circle(x, y, 5, c.grey);

/**
 * The rider's hands, seat and feet are fitted to the frame in rickshaw, in units scaled by 0.8; a
 * change to the frame needs new numbers here.
 */
const puller = (turn) => {
  // Moves a foot on a circle of radius 11 around (-24, -34), once for every two turns of the
  // wheels. A film that loops therefore needs an even number of wheel turns, or the feet end on
  // swapped sides.
  const pedal = (phase) => [
    -24 + 11 * Math.cos(2 * Math.PI * (turn / 2 + phase)),
    -34 + 11 * Math.sin(2 * Math.PI * (turn / 2 + phase)),
  ];
  // The feet are half a circle apart: at turn 0 one is at x -13 and the other at x -35, both at
  // the same height.
  return at(
    -32,
    -8,
    person({
      wear: 'shirt',
      color: c.white,
      trousers: c.blue,
      skin: c.skin[0],
      beard: '#DADFDC',
      hair: 'grey',
      look: -0.9,
      lean: -13,
      left: [-58, -150],
      right: [-30, -150],
      rightOver: false,
      elbows: [-1, -1],
      knees: [1, 1],
      leftFoot: pedal(0),
      rightFoot: pedal(0.5),
    }),
    { scale: 0.8 },
  );
};

/**
 * The rickshaw faces left, so the wheels get the negative turn and roll anticlockwise. Each axle
 * is as high as its wheel's radius, 36 or 38, which puts both wheels on y 0. The rider comes last
 * and sits in front of the frame.
 */
export const rickshaw = (turn = 0) =>
  wheel(-100, -36, 36, -turn) +
  wheel(58, -38, 38, -turn) +
  line('M-100 -36L-80 -112H-92M-76 -98L-52 -42L58 -38M-52 -42L-34 -108', c.red, 6) +
  rect(-48, -116, 32, 8, 4, c.ink) +
  line('M-80 -114L-98 -118', c.ink, 6) +
  path('M-4 -62H96Q104 -62 104 -70V-120Q104 -128 96 -128H90Q84 -92 40 -90H2Q-4 -90 -4 -84Z', c.green) +
  path('M0 -88H82V-104H8Q0 -104 0 -96Z', c.red) +
  circle(50, -74, 7, c.amber) +
  circle(28, -74, 5, c.white) +
  circle(72, -76, 5, c.white) +
  path('M96 -122Q112 -190 60 -204Q22 -212 -2 -186Q30 -178 50 -156Q74 -140 96 -122Z', c.orange) +
  line('M96 -122Q70 -140 50 -156Q30 -178 -2 -186M96 -122Q92 -170 60 -204', c.red, 4) +
  puller(turn);

/**
 * The strokes are centred on the origin and reach about 9.5 up and down; coin divides by that
 * number, so a new shape must keep this height.
 */
export const taka = (color, width = 2.6) =>
  line('M-6 -9.5c3.5 0 5 1.2 5 4V4.5c0 3.4 1.8 5 4.6 4.6s4-2.7 3.4-5.6M-7 -2.5H5.5', color, width);
/**
 * The sign's half height becomes half the radius: for r = 20 the scale is 10 / 9.5 = 1.05.
 */
export const coin = (r = 20) =>
  circle(0, 0, r, c.orange) +
  circle(0, 0, r * 0.78, c.amber) +
  at(0, 0, taka('#B86A00', 3), { scale: (r * 0.5) / 9.5 });
/**
 * The inner border keeps a fixed margin of 5, so its height is w × 0.54 - 10. That turns negative
 * for a width under about 19.
 */
export const note = (w = 90) =>
  rect(-w / 2, -w * 0.27, w, w * 0.54, 5, c.green) +
  rect(-w / 2 + 5, -w * 0.27 + 5, w - 10, w * 0.54 - 10, 3, 'none', { stroke: c.mint, strokeWidth: 2 }) +
  circle(0, 0, w * 0.16, c.mint) +
  at(0, 0, taka(c.brand, 3), { scale: w * 0.0095 });

/**
 * The screen content uses the phone's own coordinates, with x from the middle and y from -h to 0,
 * and is not clipped here, so it has to fit the glass. The notch is painted after it and stays
 * visible.
 */
export const phone = (w, h, screen = '', color = c.ink) =>
  rect(-w / 2, -h, w, h, w * 0.13, color) +
  rect(-w / 2 + w * 0.05, -h + w * 0.05, w * 0.9, h - w * 0.1, w * 0.09, c.white) +
  screen +
  rect(-w * 0.13, -h + w * 0.09, w * 0.26, w * 0.05, w * 0.025, color);
/**
 * Each tooth reaches from r in to half of r, and the disc of 0.76 r covers its root. The hole is a
 * painted circle, so its colour has to match what lies behind the gear. Eight teeth stand 45
 * degrees apart.
 */
export const gear = (r, color, hole = c.white, teeth = 8) =>
  at(
    0,
    0,
    [...Array(teeth)]
      .map((_, i) =>
        at(0, 0, rect(-r * 0.17, -r, r * 0.34, r * 0.5, r * 0.07, color), { turn: (i * 360) / teeth }),
      )
      .join('') +
      circle(0, 0, r * 0.76, color) +
      circle(0, 0, r * 0.32, hole),
  );
/**
 * The shackle is drawn first, so that the body, whose top is at 0.76 w, hides its ends at 0.7 w.
 * The arc's radius is half the gap between the legs, which makes it a true half circle. For w =
 * 100 the shackle's centre line peaks at 123.
 */
export const padlock = (w, color = c.green) =>
  line(
    `M${-w * 0.28} ${-w * 0.7}V${-w * 0.95}a${w * 0.28} ${w * 0.28} 0 0 1 ${w * 0.56} 0V${-w * 0.7}`,
    c.grey,
    w * 0.12,
  ) +
  rect(-w / 2, -w * 0.76, w, w * 0.76, w * 0.12, color) +
  rect(-w / 2, -w * 0.76, w, w * 0.16, w * 0.08, c.white, { opacity: 0.2 });
export const key = (color = c.orange) =>
  circle(0, 0, 14, 'none', { stroke: color, strokeWidth: 8 }) + line('M16 0H58M46 0V12M56 0V10', color, 8);
/**
 * The box stands on y 0 and its tail points 16 below, near the left corner: for w = 120 the tip is
 * at x -46. Corners and tail have fixed sizes, so the outline needs a width of at least 44 and a
 * height of at least 20. The content is placed from the middle of the box.
 */
export const speech = (w, h, color, what = '') =>
  path(
    `M${-w / 2 + 10} ${-h}H${w / 2 - 10}Q${w / 2} ${-h} ${w / 2} ${-h + 10}V-10Q${w / 2} 0 ${w / 2 - 10} 0H${-w / 2 + 34}L${-w / 2 + 14} 16V0H${-w / 2 + 10}Q${-w / 2} 0 ${-w / 2} -10V${-h + 10}Q${-w / 2} ${-h} ${-w / 2 + 10} ${-h}Z`,
    color,
  ) + at(0, -h / 2, what);
/**
 * Centres the row on the origin: three dots with gap 10 lie at -10, 0 and 10, and four at -15, -5,
 * 5 and 15.
 */
export const dots = (count, gap, r, color) =>
  [...Array(count)].map((_, i) => circle((i - (count - 1) / 2) * gap, 0, r, color)).join('');
/**
 * The lid is wider than the box, and the ribbon follows both so that it runs over the lid's edge
 * without a break.
 */
export const gift = (w, color = c.green, ribbon = c.orange) =>
  rect(-w * 0.45, -w * 0.7, w * 0.9, w * 0.7, 5, color) +
  rect(-w / 2, -w * 0.82, w, w * 0.22, 4, color) +
  rect(-w / 2, -w * 0.62, w, 3, 0, c.ink, { opacity: 0.18 }) +
  rect(-w * 0.08, -w * 0.82, w * 0.16, w * 0.82, 0, ribbon) +
  line(
    `M0 ${-w * 0.84}C${-w * 0.5} ${-w * 0.9} ${-w * 0.3} ${-w * 1.25} 0 ${-w * 0.84}C${w * 0.3} ${-w * 1.25} ${w * 0.5} ${-w * 0.9} 0 ${-w * 0.84}`,
    ribbon,
    w * 0.07,
  );
/**
 * The tip is the origin, so the mark can be placed exactly on a spot. The round part is centred at
 * 0.64 h with radius 0.36 h, which makes the whole mark h tall. Without content, or with an empty
 * string, a white dot fills the middle.
 */
export const pinMark = (h, color = c.red, what) =>
  path(
    `M0 0C${-h * 0.12} ${-h * 0.2} ${-h * 0.36} ${-h * 0.4} ${-h * 0.36} ${-h * 0.64}A${h * 0.36} ${h * 0.36} 0 0 1 ${h * 0.36} ${-h * 0.64}C${h * 0.36} ${-h * 0.4} ${h * 0.12} ${-h * 0.2} 0 0Z`,
    color,
  ) + (what ? at(0, -h * 0.64, what) : circle(0, -h * 0.64, h * 0.15, c.white));
/**
 * Both the tick and the cross are sized from r, and good picks between them; the colour is the
 * caller's choice and does not follow from good.
 */
export const badge = (r, color, good = true) =>
  circle(0, 0, r, c.white) +
  circle(0, 0, r * 0.86, color) +
  line(
    good
      ? `M${-r * 0.36} ${r * 0.04}L${-r * 0.08} ${r * 0.3}L${r * 0.4} ${-r * 0.26}`
      : `M${-r * 0.28} ${-r * 0.28}L${r * 0.28} ${r * 0.28}M${r * 0.28} ${-r * 0.28}L${-r * 0.28} ${r * 0.28}`,
    c.white,
    r * 0.2,
  );
/**
 * The round stroke in the same colour softens the points and adds 0.09 r, so the star reaches
 * slightly beyond r.
 */
export const starShape = (r, color = c.orange) =>
  path(
    [...Array(10)]
      .map((_, i) => {
        // Ten points, 36 degrees apart, switch between r and 0.48 r. The quarter turn taken off
        // puts the first point straight up.
        const [a, l] = [(i * Math.PI) / 5 - Math.PI / 2, i % 2 ? r * 0.48 : r];
        // The first point moves the pen and the others draw lines. For r = 10 the path begins M0.0
        // -10.0L2.8 -3.9.
        return `${i ? 'L' : 'M'}${(Math.cos(a) * l).toFixed(1)} ${(Math.sin(a) * l).toFixed(1)}`;
      })
      .join('') + 'Z',
    color,
    { stroke: color, strokeWidth: r * 0.18, strokeLinejoin: 'round' },
  );
/**
 * The right half repeats the left with the signs of x changed, so edit both halves together.
 */
export const heartShape = (r, color = c.red) =>
  path(
    `M0 ${r * 0.9}C${-r * 1.5} 0 ${-r * 0.9} ${-r} ${-r * 0.42} ${-r * 0.82}Q${-r * 0.12} ${-r * 0.72} 0 ${-r * 0.42}Q${r * 0.12} ${-r * 0.72} ${r * 0.42} ${-r * 0.82}C${r * 0.9} ${-r} ${r * 1.5} 0 0 ${r * 0.9}Z`,
    color,
  );
/**
 * The stroke rounds the spikes and makes the crown a little larger than w.
 */
export const crown = (w, color = c.amber) =>
  path(
    `M${-w / 2} ${-w * 0.5}L${-w * 0.24} ${-w * 0.26}L0 ${-w * 0.66}L${w * 0.24} ${-w * 0.26}L${w / 2} ${-w * 0.5}L${w * 0.4} 0H${-w * 0.4}Z`,
    color,
    { stroke: color, strokeWidth: w * 0.08, strokeLinejoin: 'round' },
  ) + circle(0, -w * 0.18, w * 0.06, c.red);
export const megaphone = (color = c.orange) =>
  path('M0 -8L44 -30V26L0 8Z', color) +
  rect(-14, -9, 18, 18, 4, c.brand) +
  rect(40, -33, 8, 62, 4, c.brand) +
  line('M-2 10L4 26', c.brand, 8);

// Things that are held in the hand
export const wrench = (color = c.grey) =>
  path(
    'M-5 34Q-5 40 0 40Q5 40 5 34V-14Q14 -20 12 -31L5 -25L-3 -28L-4 -36Q-15 -33 -14 -22Q-13 -16 -5 -13Z',
    color,
  );
/**
 * The tip points up from the grip, as with wrench and brush; callers tilt it with the turn they
 * give to at.
 */
export const screwdriver = (color = c.red) =>
  rect(-2.5, -36, 5, 28, 2, c.grey) + rect(-6, -10, 12, 26, 5, color);
export const drill = (color = c.orange) =>
  rect(-10, -28, 44, 20, 6, color) +
  path('M-8 -10H8L4 22H-10Z', color) +
  rect(-12, 18, 22, 9, 3, c.ink) +
  rect(34, -23, 8, 10, 2, c.ink) +
  rect(42, -20, 18, 4, 2, c.grey);
export const sprayer = (color = c.blue) =>
  path('M-10 -4H10L13 32Q13 36 9 36H-9Q-13 36 -13 32Z', color) +
  rect(-5, -16, 10, 13, 2, c.white) +
  path('M-16 -24H10L12 -15H-10Z', c.orange) +
  rect(-10, 8, 20, 14, 3, c.white, { opacity: 0.7 });
export const brush = (color = c.green) =>
  rect(-4, -4, 8, 34, 4, '#B98350') +
  rect(-13, -16, 26, 13, 3, c.grey) +
  path('M-13 -16H13L10 -36Q0 -30 -10 -36Z', color);
/**
 * The origin lies between the rings and the tips, and the blades cross just above it.
 */
export const scissors = () =>
  line('M-6 14L8 -30M8 14L-6 -30', c.silver, 5) +
  circle(-10, 20, 7, 'none', { stroke: c.red, strokeWidth: 5 }) +
  circle(12, 20, 7, 'none', { stroke: c.red, strokeWidth: 5 });
export const hammer = () =>
  rect(-4, -20, 8, 58, 4, '#B98350') +
  rect(-20, -32, 34, 15, 4, c.grey) +
  path('M14 -30Q26 -30 28 -20L14 -20Z', c.grey);
/**
 * The head points down from the hand, unlike most tools here. The pole's lower end stays at y 40
 * whatever the length, which only moves the top: 190 puts it at -130.
 */
export const broom = (length = 190, color = c.amber) =>
  rect(-4, -length + 60, 8, length - 20, 4, '#B98350') +
  path('M-10 38H10L26 92Q0 98 -26 92Z', color) +
  rect(-12, 32, 24, 11, 3, c.green) +
  line('M-8 52L-14 88M0 52V90M8 52L14 88', '#00000022', 3);
/**
 * The pole follows the same rule as in broom, so both can be swapped in a hand without moving it.
 */
export const mop = (length = 190) =>
  rect(-4, -length + 60, 8, length - 20, 4, '#B98350') +
  rect(-14, 34, 28, 12, 4, c.teal) +
  path('M-14 44H14L34 84Q26 96 18 88Q10 98 0 89Q-10 98 -18 88Q-26 96 -34 84Z', c.white) +
  line('M-10 48L-18 86M0 48V88M10 48L18 86', c.silver, 2.5);

// Things that stand or hang in a room. (0, 0) is the middle of the foot, or of the top if it hangs.
export const sofa = (color = c.teal, cushion = c.amber) =>
  rect(-96, -92, 192, 70, 20, color) +
  rect(-112, -66, 36, 58, 14, color) +
  rect(76, -66, 36, 58, 14, color) +
  rect(-78, -48, 156, 38, 8, color) +
  rect(-78, -50, 77, 26, 9, c.white, { opacity: 0.18 }) +
  rect(1, -50, 77, 26, 9, c.white, { opacity: 0.18 }) +
  at(46, -64, rect(-20, -18, 40, 36, 8, cushion), { turn: 14 }) +
  line('M-92 -8V0M92 -8V0', '#6E5237', 9);
/**
 * It hangs from its top edge. With on set to false the three streams of air are left out and the
 * casing stays the same.
 */
export const airConditioner = (on = true) =>
  rect(-84, 0, 168, 54, 10, c.white) +
  rect(-84, 0, 168, 54, 10, 'none', { stroke: c.silver, strokeWidth: 2 }) +
  rect(-72, 36, 144, 9, 4, c.ink, { opacity: 0.75 }) +
  circle(66, 16, 4, c.green) +
  rect(-72, 12, 40, 5, 2, c.silver) +
  (on
    ? line('M-44 66q-8 12 0 24t0 24M0 66q-8 12 0 24t0 24M44 66q-8 12 0 24t0 24', c.blue, 5, { opacity: 0.45 })
    : '');
/**
 * Each blade is drawn straight up from the middle and then turned around it. Blades reach 17 + 15
 * = 32 and so stay inside the disc of 34.
 */
export const acOutdoor = () =>
  rect(-62, -88, 124, 88, 8, c.white) +
  rect(-62, -88, 124, 88, 8, 'none', { stroke: c.silver, strokeWidth: 2 }) +
  circle(-14, -44, 34, c.fog) +
  circle(-14, -44, 34, 'none', { stroke: c.silver, strokeWidth: 3 }) +
  [0, 120, 240].map((a) => at(-14, -44, oval(0, -17, 8, 15, c.grey), { turn: a })).join('') +
  circle(-14, -44, 6, c.ink) +
  line('M34 -70H50M34 -58H50M34 -46H50', c.silver, 4);
/**
 * The open state paints shelves and food over the lower door. That panel ends at x 26, so the
 * handle at 32 remains visible.
 */
export const fridge = (open = false) =>
  rect(-50, -236, 100, 236, 10, c.silver) +
  rect(-50, -236, 100, 80, 10, '#D5DDD8') +
  rect(-50, -158, 100, 5, 0, c.ink, { opacity: 0.25 }) +
  rect(32, -206, 6, 34, 3, c.ink) +
  rect(32, -140, 6, 50, 3, c.ink) +
  rect(-38, -222, 22, 12, 2, c.green) +
  (open
    ? rect(-44, -148, 70, 140, 4, c.white) +
      line('M-44 -104H26M-44 -60H26', c.silver, 4) +
      circle(-26, -116, 9, c.red) +
      rect(-10, -130, 12, 24, 3, c.green) +
      circle(0, -72, 9, c.orange) +
      rect(-34, -86, 16, 24, 3, c.blue)
    : '');
/**
 * The water's lower edge is an arc with the window's own radius of 35, so it follows the glass;
 * resize both together.
 */
export const washer = () =>
  rect(-64, -150, 128, 150, 10, c.white) +
  rect(-64, -150, 128, 150, 10, 'none', { stroke: c.silver, strokeWidth: 3 }) +
  rect(-64, -150, 128, 32, 10, c.fog) +
  circle(40, -134, 8, c.green) +
  rect(-50, -140, 40, 12, 3, c.silver) +
  circle(0, -60, 43, c.grey) +
  circle(0, -60, 35, c.sky) +
  path('M-34 -54Q-16 -66 0 -54T34 -54A35 35 0 0 1 -34 -54Z', c.blue, { opacity: 0.7 }) +
  circle(-10, -70, 5, c.white) +
  circle(8, -78, 4, c.white);
export const television = () =>
  rect(-92, -122, 184, 106, 8, c.ink) +
  rect(-84, -114, 168, 90, 4, c.teal) +
  path('M-84 -44L-40 -78L-6 -52L30 -86L84 -40V-24H-84Z', c.green) +
  circle(44, -94, 10, c.amber) +
  rect(-36, -16, 72, 6, 0, c.ink) +
  rect(-54, -10, 108, 8, 4, c.ink);
/**
 * dotsGrid is a const defined further down. This works because oven runs after the module has
 * loaded; calling it at the top level above that line would throw.
 */
export const oven = () =>
  rect(-80, -92, 160, 92, 8, c.silver) +
  rect(-70, -82, 106, 72, 5, c.ink) +
  rect(-62, -74, 90, 56, 3, '#5A3A20') +
  oval(-17, -32, 26, 7, c.amber) +
  rect(44, -78, 28, 14, 2, c.green) +
  dotsGrid(50, -54);
/**
 * Makes three rows of two buttons to the right and down from the given point: for (50, -54), x is
 * 50 or 66 and y is -54, -40 or -26.
 */
const dotsGrid = (x, y) =>
  [0, 1, 2].map((row) => [0, 1].map((col) => circle(x + col * 16, y + row * 14, 4, c.ink)).join('')).join('');
/**
 * The tap gets -126, the top of the rim, and has to change with it.
 */
export const basin = () =>
  rect(-12, -90, 24, 90, 4, c.fog) +
  path('M-70 -118H70Q66 -76 30 -74H-30Q-66 -76 -70 -118Z', c.white) +
  rect(-76, -126, 152, 14, 7, c.white, { stroke: c.silver, strokeWidth: 2 }) +
  faucet(-126);
/**
 * Here y is the surface the tap stands on. The neck rises 40 above it, and the spout ends 28 above
 * it.
 */
const faucet = (y) =>
  line(`M-20 ${y}V${y - 30}Q-20 ${y - 40} -10 ${y - 40}H6Q14 ${y - 40} 14 ${y - 28}`, c.grey, 11) +
  line(`M-34 ${y - 48}H-6M-20 ${y - 48}V${y - 36}`, c.grey, 6);
/**
 * The drops start at y 56, clear of the spout that ends at 42; pass false for a tap that does not
 * drip.
 */
export const tap = (drops = true) =>
  line('M-70 0H10Q34 0 34 26V34', c.grey, 26) +
  rect(20, 32, 28, 10, 4, c.ink) +
  line('M-20 -14V-32', c.grey, 12) +
  line('M-50 -38H10', c.red, 13) +
  rect(-84, -22, 16, 44, 4, c.silver) +
  (drops
    ? path('M34 56q-11 16 0 22q11 -6 0 -22Z', c.blue) + path('M34 90q-8 12 0 17q8 -5 0 -17Z', c.blue)
    : '');
/**
 * The darker middle piece is the joint. The two collars come after the pipes and cover its ends,
 * and the water sprays up from between them.
 */
export const pipe = () =>
  line('M-110 -60H-20V-10', c.silver, 26) +
  line('M20 -60H120', c.silver, 26) +
  line('M-20 -60H20', c.grey, 26) +
  rect(-34, -80, 14, 40, 4, c.ink) +
  rect(20, -80, 14, 40, 4, c.ink) +
  line('M0 -78L-12 -104M4 -78V-110M10 -78L24 -102', c.blue, 6);
export const toilet = () =>
  rect(-46, -116, 40, 66, 6, c.white, { stroke: c.silver, strokeWidth: 2 }) +
  path('M-44 -58H50Q52 -26 22 -18V0H-24V-18Q-44 -26 -44 -58Z', c.white, {
    stroke: c.silver,
    strokeWidth: 2,
  }) +
  rect(-50, -66, 106, 12, 6, c.fog);
/**
 * Shares the width less 6 among the doors, with gaps of 6. For w = 130 and two doors, they run
 * from -59 to -3 and from 3 to 59. Knobs sit at 0.82 of an even door's share and 0.12 of an odd
 * one's, so those of a pair meet in the middle.
 */
export const cabinet = (w, h, color = '#B98350', doors = 2) =>
  rect(-w / 2, -h, w, h, 5, color) +
  [...Array(doors)]
    .map(
      (_, i) =>
        rect(-w / 2 + 6 + (i * (w - 6)) / doors, -h + 8, (w - 6) / doors - 6, h - 16, 3, c.white, {
          opacity: 0.18,
        }) + circle(-w / 2 + 6 + ((i + (i % 2 ? 0.12 : 0.82)) * (w - 6)) / doors, -h / 2, 3.5, c.amber),
    )
    .join('');
/**
 * The width is fixed, while panels and knob follow the height. Below a height of about 117 the two
 * panels would overlap.
 */
export const doorway = (color = '#A86A3D', h = 240) =>
  rect(-62, -h - 8, 124, h + 8, 4, '#7A4E2E') +
  rect(-54, -h, 108, h, 3, color) +
  rect(-42, -h + 14, 84, h * 0.4, 3, '#00000018') +
  rect(-42, -h * 0.48, 84, h * 0.4, 3, '#00000018') +
  circle(42, -h * 0.46, 6, c.amber);
/**
 * The label comes after the pale bands and covers parts of them.
 */
export const waterTank = () =>
  path('M-60 -150Q-60 -162 -48 -164H48Q60 -162 60 -150V0H-60Z', c.ink) +
  rect(-22, -180, 44, 18, 6, c.ink) +
  [0, 1, 2, 3].map((i) => rect(-60, -132 + i * 34, 120, 6, 0, c.white, { opacity: 0.18 })).join('') +
  rect(-34, -100, 68, 26, 4, c.green);
export const box = (w, color = '#D1995B') =>
  rect(-w / 2, -w * 0.75, w, w * 0.75, 4, color) +
  rect(-w * 0.09, -w * 0.75, w * 0.18, w * 0.3, 0, '#F0CB94') +
  rect(w * 0.18, -w * 0.2, w * 0.22, w * 0.1, 2, '#00000025');
/**
 * The wheels reach from -42 to 2, slightly below the origin, and cover the lower edge of the body.
 */
export const truck = () =>
  rect(-150, -132, 180, 108, 8, c.green) +
  rect(-150, -60, 180, 10, 0, c.white, { opacity: 0.5 }) +
  path('M34 -100H78Q88 -100 94 -90L110 -60Q118 -58 118 -48V-24H34Z', c.orange) +
  path('M46 -90H74Q80 -90 84 -82L94 -60H46Z', c.sky) +
  rect(-156, -28, 280, 10, 4, c.ink) +
  [-100, 72].map((x) => circle(x, -20, 22, c.ink) + circle(x, -20, 9, c.silver)).join('');
/**
 * The red lead ends at (21, -62), the middle of the red terminal's top; move the two together.
 */
export const inverter = () =>
  rect(-60, -70, 52, 70, 6, c.white, { stroke: c.silver, strokeWidth: 2 }) +
  rect(-52, -60, 36, 18, 3, c.green) +
  circle(-44, -28, 4, c.red) +
  circle(-30, -28, 4, c.green) +
  rect(6, -54, 76, 54, 5, c.ink) +
  rect(14, -62, 14, 8, 2, c.red) +
  rect(58, -62, 14, 8, 2, c.grey) +
  line('M-20 -70Q0 -104 21 -62', c.red, 4) +
  path('M44 -42l-12 18h10l-4 14l14 -19h-10Z', c.amber);
/**
 * The origin is the centre of the round glass, with the cap above it. When off, the halo of 1.8 r
 * is dropped and the glass turns pale.
 */
export const bulb = (r = 26, on = true) =>
  (on ? circle(0, 0, r * 1.8, c.amber, { opacity: 0.25 }) : '') +
  path(
    `M${-r * 0.42} ${-r * 1.05}Q${-r} ${-r * 0.6} ${-r} 0A${r} ${r} 0 0 0 ${r} 0Q${r} ${-r * 0.6} ${r * 0.42} ${-r * 1.05}Z`,
    on ? c.amber : c.fog,
  ) +
  rect(-r * 0.45, -r * 1.55, r * 0.9, r * 0.55, r * 0.12, c.grey);
/**
 * The coloured half marks each switch's position: upper on the left one, lower on the right one.
 */
export const switchboard = () =>
  rect(-40, -30, 80, 60, 8, c.white, { stroke: c.silver, strokeWidth: 3 }) +
  rect(-28, -16, 16, 32, 4, c.fog) +
  rect(-6, -16, 16, 32, 4, c.fog) +
  rect(-28, -16, 16, 16, 4, c.green) +
  rect(-6, 0, 16, 16, 4, c.grey) +
  circle(24, -6, 3, c.ink) +
  circle(24, 7, 3, c.ink);
/**
 * The origin is the lowest point of the frame, so the y given to a hanging mirror is its bottom
 * edge.
 */
export const mirror = () =>
  oval(0, -60, 44, 60, c.orange) +
  oval(0, -60, 37, 53, c.sky) +
  line('M-16 -80L6 -100M-20 -56L20 -94', c.white, 5, { opacity: 0.7 });
export const cockroach = () =>
  line(
    'M-10 -24Q-30 -44 -26 -60M10 -24Q30 -44 26 -60M-16 -8L-36 -16M16 -8L36 -16M-17 6H-38M17 6H38M-14 20L-32 34M14 20L32 34',
    '#5A2E16',
    4,
  ) +
  oval(0, 4, 18, 32, '#8A4A24') +
  circle(0, -22, 11, '#5A2E16') +
  line('M0 -10V34', '#5A2E16', 3);
/**
 * The wings turn around their own centres, whose numbers are repeated in the transform; moving a
 * wing means changing both.
 */
export const mosquito = () =>
  line('M0 8L-24 34M4 10L-6 40M8 10L16 40M12 6L34 30', c.ink, 3) +
  oval(-6, -16, 9, 22, c.sky, { transform: 'rotate(-30 -6 -16)', opacity: 0.9 }) +
  oval(14, -16, 9, 22, c.sky, { transform: 'rotate(24 14 -16)', opacity: 0.9 }) +
  oval(8, 4, 22, 8, c.grey) +
  circle(-16, 0, 9, c.ink) +
  line('M-24 4L-42 14', c.ink, 3);
/**
 * The bar ends at 0.7 r in both directions, which is 0.99 r from the centre, so it meets the ring.
 * It is centred, as the pests are, and laid over them.
 */
export const forbidden = (r) =>
  circle(0, 0, r, 'none', { stroke: c.red, strokeWidth: r * 0.16 }) +
  line(`M${-r * 0.7} ${-r * 0.7}L${r * 0.7} ${r * 0.7}`, c.red, r * 0.16);
export const chair = (color = '#B98350') =>
  line('M-24 0V-54M24 0V-54', color, 8) +
  rect(-30, -62, 60, 12, 5, color) +
  rect(-28, -132, 10, 76, 4, color) +
  rect(18, -132, 10, 76, 4, color) +
  rect(-28, -128, 56, 14, 4, color) +
  rect(-28, -100, 56, 10, 4, color);
/**
 * The legs start 1 unit inside the 11 thick top and stand 14 in from its ends at any width.
 */
export const table = (w = 160, h = 76, color = '#B98350') =>
  rect(-w / 2, -h, w, 11, 4, color) +
  line(`M${-w / 2 + 14} ${-h + 10}V0M${w / 2 - 14} ${-h + 10}V0`, color, 9);
export const stove = () =>
  rect(-70, -16, 140, 16, 5, c.ink) +
  [-34, 34].map((x) => rect(x - 22, -22, 44, 6, 3, c.grey)).join('') +
  path('M-60 -58H-8L-14 -24H-54Z', c.silver) +
  line('M-8 -52H14', c.ink, 7) +
  circle(-50, -8, 4, c.red) +
  circle(50, -8, 4, c.red);
/**
 * Each entry is [x, y, r]. The shine sits 0.3 r up and to the left and is a quarter as large, so
 * it scales with the bubble; an empty list gives an empty string.
 */
export const bubbles = (list, color = c.sky) =>
  list
    .map(
      ([x, y, r]) =>
        circle(x, y, r, color, { opacity: 0.75 }) + circle(x - r * 0.3, y - r * 0.3, r * 0.25, c.white),
    )
    .join('');
export const gasCylinder = (color = c.blue) =>
  rect(-24, -104, 48, 104, 18, color) +
  rect(-9, -124, 18, 22, 4, c.grey) +
  circle(0, -134, 13, c.white, { stroke: c.ink, strokeWidth: 4 }) +
  line('M0 -134L6 -140', c.red, 3) +
  rect(-24, -66, 48, 14, 0, c.white, { opacity: 0.5 });
export const hairdryer = (color = c.rose) =>
  path('M-20 -22H26L42 -28V14L26 8H-20Q-34 4 -34 -7Q-34 -18 -20 -22Z', color) +
  path('M-18 6H2L-2 40H-16Z', color) +
  circle(-18, -7, 7, c.white, { opacity: 0.5 });

/**
 * The head end is on the right. The cover comes last and lies over the mattress up to x 26,
 * leaving the pillow free.
 */
export const bed = (color = c.teal) =>
  rect(86, -132, 20, 132, 8, '#8E5E38') +
  rect(-112, -76, 14, 76, 6, '#8E5E38') +
  rect(-106, -44, 204, 20, 4, '#A8703F') +
  rect(-100, -74, 188, 32, 9, c.white) +
  rect(38, -92, 46, 22, 10, c.cream) +
  path('M-100 -68Q-100 -80 -88 -80H14Q26 -80 26 -68V-40H-100Z', color);
/**
 * The wires follow the blades, so the blades appear behind the guard, and the hub hides where they
 * all cross.
 */
export const tableFan = (color = c.teal) =>
  rect(-34, -10, 68, 10, 5, color) +
  rect(-6, -58, 12, 52, 4, color) +
  circle(0, -92, 48, c.white, { stroke: color, strokeWidth: 5 }) +
  [0, 120, 240].map((a) => at(0, -92, oval(0, -22, 13, 21, c.leaf), { turn: a })).join('') +
  [0, 45, 90, 135].map((a) => at(0, -92, line('M-46 0H46', c.silver, 1.6), { turn: a })).join('') +
  circle(0, -92, 9, color);
/**
 * The outlet runs right to x 120, well past the base that ends at 74, so leave room on that side.
 */
export const pump = (color = c.blue) =>
  rect(-74, -12, 148, 12, 4, c.ink) +
  rect(-64, -68, 88, 56, 14, color) +
  [0, 1, 2, 3].map((i) => rect(-50 + i * 16, -62, 6, 44, 3, '#00000026')).join('') +
  rect(-42, -84, 44, 18, 5, c.ink) +
  circle(42, -40, 32, c.grey) +
  circle(42, -40, 18, c.silver) +
  rect(32, -98, 20, 34, 3, c.grey) +
  line('M74 -40H120', c.silver, 18);
/**
 * The carrying frame is drawn first and passes behind the machine; the bottom bar comes last and
 * closes it.
 */
export const generator = (color = c.red) =>
  line('M-88 -6V-100H88V-6', c.ink, 8) +
  rect(-76, -92, 152, 30, 8, color) +
  rect(-20, -100, 26, 10, 4, c.ink) +
  rect(-70, -58, 68, 50, 6, c.grey) +
  [0, 1, 2, 3].map((i) => line(`M-60 ${-48 + i * 10}H-14`, c.silver, 4)).join('') +
  rect(6, -58, 66, 50, 6, c.fog) +
  circle(24, -40, 7, c.ink) +
  circle(44, -40, 7, c.ink) +
  rect(18, -24, 40, 8, 3, color) +
  line('M-92 -4H92', c.ink, 8);
/**
 * It faces right like truck, with wheels of the same size and height, so both stand on the same
 * ground line.
 */
export const pickup = (color = c.blue) =>
  path('M-150 -76H24V-24H-150Z', color) +
  rect(-156, -84, 186, 12, 4, '#2B6FB4') +
  path('M24 -24V-104Q24 -112 32 -112H66Q76 -112 82 -104L104 -70Q128 -66 128 -50V-24Z', color) +
  path('M38 -100H62Q68 -100 72 -94L86 -72H38Z', c.sky) +
  rect(114, -56, 14, 10, 3, c.amber) +
  rect(-156, -30, 290, 9, 4, c.ink) +
  [-100, 84].map((x) => circle(x, -20, 22, c.ink) + circle(x, -20, 9, c.silver)).join('');
/**
 * One colour serves legs and body, so a caller can recolour the whole insect, as the termite scene
 * does.
 */
export const ant = (color = '#5A2E16') =>
  line('M-6 2L-14 12M0 2V13M6 2L14 12M15 -6L22 -14M13 -7L15 -16', color, 2) +
  oval(-11, -1, 9, 6, color) +
  circle(0, -1, 4.5, color) +
  circle(11, -3, 6, color);
/**
 * The curved stripes are painted last, over the body, and share the colour of the head.
 */
export const bug = () =>
  line('M-16 -8L-30 -16M16 -8L30 -16M-18 4H-32M18 4H32M-15 15L-27 25M15 15L27 25', '#5A2216', 3.5) +
  oval(0, 4, 20, 25, '#A4442C') +
  oval(0, -20, 9, 7, '#5A2216') +
  line('M-17 -4Q0 2 17 -4M-18 6Q0 13 18 6M-15 16Q0 22 15 16', '#5A2216', 2.5);
