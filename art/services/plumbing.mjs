/*
 * Builds the plumbing scenes as SVG strings when the module loads. A scene joins fixtures from
 * things.mjs, placed with put, to a plumber placed with stand, whose options name the spot his
 * right hand reaches for and the tool in it. The tool has its own turn, so a new hand position
 * usually needs a new angle as well. The joined string goes to room for wall and floor, except in
 * the outdoor scene, which makes its own picture. Order in the chain is depth: the last part is in
 * front.
 */
import { at, c, circle, cloud, line, oval, path, rect, svg } from '../kit.mjs';
import * as thing from '../things.mjs';
import { clearOfCorner, room, stand, put, frame, plumber } from './room.mjs';

/**
 * Positions are given before clearOfCorner multiplies them by 0.85 and adds 60 and 45. This is why
 * the tile lines of the commode scene start at negative numbers: x -80 lands at -8, past the left
 * edge, and y 216 lands near 229, just above the pale strip at 230. The pump installation calls
 * svg directly and so has to apply clearOfCorner itself; its sky, cloud and ground stay outside
 * that call and keep their full size.
 */
export const plumbing = {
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
  'commode-installation': room(
    '#E3EEF8',
    '#A9B8CC',
    [-1, 0, 1, 2, 3, 4, 5, 6].map((i) => line(`M${i * 62} -60V216`, c.white, 2, { opacity: 0.7 })).join('') +
      line('M-80 0H400M-80 76H400M-80 152H400', c.white, 2, { opacity: 0.7 }) +
      put(290, 284, thing.toilet(), 1.35) +
      stand(
        120,
        plumber({ look: 0.7, right: [84, -150], inRight: at(0, -6, thing.wrench(c.orange), { turn: 70 }) }),
      ) +
      put(46, 288, thing.box(62)),
  ),
  'geyser-installation': room(
    '#FCE9CE',
    '#C8A880',
    rect(236, 34, 96, 136, 30, c.white, { stroke: c.silver, strokeWidth: 4 }) +
      circle(284, 134, 13, c.fog, { stroke: c.grey, strokeWidth: 4 }) +
      line('M284 134l6 -7', c.red, 4) +
      rect(262, 62, 44, 12, 4, c.green) +
      line('M264 172V214Q264 224 254 224H220', c.red, 9) +
      line('M304 172V214Q304 224 314 224H350', c.blue, 9) +
      line('M354 60q-10 12 0 24t0 24', c.orange, 5, { opacity: 0.6 }) +
      stand(
        116,
        plumber({ look: 0.7, right: [86, -212], inRight: at(0, -6, thing.wrench(c.ink), { turn: 70 }) }),
      ),
  ),
  'water-filter': room(
    '#DFF0E4',
    '#A9BDB0',
    put(292, 290, thing.cabinet(190, 96, c.teal, 2)) +
      rect(190, 184, 206, 11, 3, c.white) +
      rect(240, 40, 100, 112, 10, c.white, { stroke: c.silver, strokeWidth: 4 }) +
      [262, 290, 318]
        .map((x) => rect(x - 10, 56, 20, 54, 8, c.sky, { stroke: c.blue, strokeWidth: 3 }))
        .join('') +
      rect(280, 124, 20, 14, 3, c.ink) +
      path('M290 142q-6 10 0 14q6 -4 0 -14Z', c.blue) +
      path('M276 160H304L300 184H280Z', c.sky, { stroke: c.blue, strokeWidth: 2 }) +
      stand(
        118,
        plumber({
          look: 0.7,
          right: [84, -222],
          inRight: at(2, -2, thing.screwdriver(c.orange), { turn: 80 }),
        }),
      ),
  ),
  'drain-unblocking': room(
    '#D6ECF3',
    '#9DBECB',
    oval(292, 268, 92, 20, c.blue, { opacity: 0.5 }) +
      oval(292, 266, 42, 10, c.ink) +
      line('M266 266H318M276 260H308M276 272H308', c.silver, 3) +
      put(270, 100, thing.pipe(), 0.9) +
      stand(
        150,
        plumber({
          look: 0.6,
          right: [76, -170],
          inRight:
            line('M0 -40L70 90', '#B98350', 9) + path('M50 92L96 66Q112 96 88 112Q64 122 50 92Z', c.red),
        }),
      ) +
      put(56, 286, thing.bucket(c.orange), 1),
  ),
  'pump-repair': room(
    '#E9E6F5',
    '#B3ABCB',
    put(280, 282, thing.pump(), 1.15) +
      stand(
        112,
        plumber({ look: 0.7, right: [84, -158], inRight: at(0, -6, thing.wrench(c.red), { turn: 75 }) }),
      ) +
      put(46, 238, thing.toolBag(), 0.9) +
      frame(206, 54, c.blue),
  ),
  'pump-installation': svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#BFE3F2') +
      at(40, 70, cloud(100)) +
      rect(0, 232, 400, 68, 0, '#D9C29A') +
      clearOfCorner(
        put(334, 250, thing.waterTank(), 0.92) +
          line('M334 86V70H232V200', c.silver, 10) +
          put(226, 284, thing.pump(c.green), 0.86) +
          stand(
            92,
            plumber({ look: 0.7, right: [80, -166], inRight: at(0, -6, thing.wrench(), { turn: 75 }) }),
          ),
      ),
  ),
};
