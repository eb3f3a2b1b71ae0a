import { at, c, circle, line, oval, path, rect } from './kit.mjs';
import { person } from './people.mjs';

// Tools and things, each around the point where it is held, hangs or stands.

export const bucket = (color = c.blue, filling = c.sky) => path('M-26 -44H26L20 -4Q19 0 14 0H-14Q-19 0 -20 -4Z', color) + oval(0, -44, 26, 7, filling) + line('M-26 -44Q0 -84 26 -44', c.grey, 3.5);

export const ladder = (height, spread = 26, color = '#C98F4E') => line(`M${-spread} 0L${-spread * 0.6} ${-height}M${spread} 0L${spread * 0.6} ${-height}`, color, 8)
  + [...Array(Math.floor(height / 32))].map((_, i) => { const half = spread * (1 - (0.4 * (18 + i * 32)) / height); return line(`M${-half} ${-18 - i * 32}H${half}`, color, 6); }).join('');

export const fan = (color = c.teal) => line('M0 -10V24', c.ink, 4) + line('M0 30L74 34M0 30L-66 37M0 30L-34 23', color, 9) + oval(0, 28, 17, 9, c.brand) + oval(0, 33, 10, 6, c.amber);

export const roller = (paint = c.leaf) => line('M0 6V-14Q0 -22 10 -22H22V-34', c.grey, 4) + rect(-4, -4, 8, 34, 4, c.red) + rect(2, -48, 40, 16, 7, paint) + rect(2, -48, 40, 6, 3, c.white, { opacity: 0.3 });

export const toolBag = (color = c.orange) => line('M-18 14Q0 -18 18 14', c.ink, 5) + line('M-12 12V-6M2 12V-10', c.silver, 5) + line('M13 12V-2', c.red, 6) + path('M-30 12H30L34 44Q34 50 28 50H-28Q-34 50 -34 44Z', color) + rect(-30, 12, 60, 8, 2, '#00000026') + rect(-8, 22, 16, 12, 3, c.cream);

export const wateringCan = (pour = 0) => path('M-12 0H16V30H-12Z', c.teal) + line('M16 4Q34 6 17 24', c.teal, 5) + line('M-12 20L-38 4', c.teal, 6) + line('M-42 10L-36 -3', c.teal, 6) + [0, 1, 2].map((i) => line(`M${-46 - i * 4} ${14 + i * 9 + pour * 2}l-3 8`, c.sky, 3)).join('');

const wheel = (x, y, r, turn) => circle(x, y, r, 'none', { stroke: c.ink, strokeWidth: 6 }) + at(x, y, [0, 45, 90, 135].map((a) => at(0, 0, line(`M${-r + 4} 0H${r - 4}`, c.silver, 2), { turn: a })).join(''), { turn: turn * 360 }) + circle(x, y, 5, c.grey);

const puller = (turn) => {
  const pedal = (phase) => [-24 + 11 * Math.cos(2 * Math.PI * (turn / 2 + phase)), -34 + 11 * Math.sin(2 * Math.PI * (turn / 2 + phase))];
  return at(-32, -8, person({ wear: 'shirt', color: c.white, trousers: c.blue, skin: c.skin[0], beard: '#DADFDC', hair: 'grey', look: -0.9, lean: -13, left: [-58, -150], right: [-30, -150], rightOver: false, elbows: [-1, -1], knees: [1, 1], leftFoot: pedal(0), rightFoot: pedal(0.5) }), { scale: 0.8 });
};

export const rickshaw = (turn = 0) => wheel(-100, -36, 36, -turn) + wheel(58, -38, 38, -turn)
  + line('M-100 -36L-80 -112H-92M-76 -98L-52 -42L58 -38M-52 -42L-34 -108', c.red, 6) + rect(-48, -116, 32, 8, 4, c.ink) + line('M-80 -114L-98 -118', c.ink, 6)
  + path('M-4 -62H96Q104 -62 104 -70V-120Q104 -128 96 -128H90Q84 -92 40 -90H2Q-4 -90 -4 -84Z', c.green) + path('M0 -88H82V-104H8Q0 -104 0 -96Z', c.red) + circle(50, -74, 7, c.amber) + circle(28, -74, 5, c.white) + circle(72, -76, 5, c.white)
  + path('M96 -122Q112 -190 60 -204Q22 -212 -2 -186Q30 -178 50 -156Q74 -140 96 -122Z', c.orange) + line('M96 -122Q70 -140 50 -156Q30 -178 -2 -186M96 -122Q92 -170 60 -204', c.red, 4) + puller(turn);
