/*
 * Builds the air conditioner scenes as SVG strings, keyed by service name, once at load. Every
 * entry is a room with two colours and one string, in which the unit usually comes early so that
 * water, foam and the worker are painted over it. Positions outside a figure are picture
 * coordinates, while left, right and front inside the worker options belong to the figure and move
 * with it. The foam groups are wrapped in at(0, 0), which adds no offset, so their points can be
 * compared directly with the unit's position.
 */
import { at, c, circle, line, path, plant, rect } from '../kit.mjs';
import { person } from '../people.mjs';
import { worker } from '../scenes.mjs';
import * as thing from '../things.mjs';
import { room, stand, put } from './room.mjs';

/**
 * The jet-wash unit, funnel, drip and bucket share x 284: the funnel narrows from 176 units wide
 * to 112 around that axis, and moving one part means moving the rest. In ac-water-drop only the
 * start point is absolute and the curves are relative, so [236, 130] gives a drop from y 130 to
 * 149. In ac-shifting the hands at x -30 and 34 are centred on 2, the x of the carried unit, which
 * goes in front. In ac-installation the worker, at scale 0.72, has his hand near (210, 83), since
 * 150 + 84 * 0.72 is about 210.
 */
export const cooling = {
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
  'ac-jet-wash': room(
    '#D3EBF4',
    '#9DBECB',
    put(284, 44, thing.airConditioner(false), 1.2) +
      path('M196 106L250 66L262 112Z', c.white, { opacity: 0.8 }) +
      path('M196 112H372L340 164H228Z', c.blue, { opacity: 0.28 }) +
      line('M284 164V214', c.blue, 6, { opacity: 0.5 }) +
      put(284, 290, thing.bucket(c.green), 1.1) +
      stand(
        112,
        worker({
          look: 0.6,
          right: [78, -226],
          left: [-40, -130],
          inRight: rect(-8, -10, 42, 13, 5, c.orange) + rect(-8, -2, 12, 26, 4, c.ink),
        }),
      ) +
      at(
        0,
        0,
        thing.bubbles(
          [
            [214, 60, 8],
            [228, 38, 5],
          ],
          c.white,
        ),
      ),
  ),
  'ac-checkup': room(
    '#DFEDE4',
    '#A5B8A9',
    put(276, 40, thing.airConditioner(true), 1.2) +
      stand(
        120,
        worker({
          look: 0.5,
          left: [14, -166],
          right: [46, -186],
          leftOver: true,
          front: at(
            18,
            -176,
            rect(-22, -32, 44, 56, 4, '#B98350') +
              rect(-17, -25, 34, 45, 2, c.white) +
              line('M-10 -14l4 4l7 -8M-10 2l4 4l7 -8', c.green, 4),
            { turn: -6 },
          ),
        }),
      ) +
      at(
        306,
        284,
        rect(-13, -110, 26, 80, 13, c.white) +
          circle(0, -22, 22, c.white) +
          circle(0, -22, 14, c.blue) +
          rect(-5, -66, 10, 44, 5, c.blue),
      ) +
      put(56, 284, plant(66)),
  ),
  'ac-water-drop': room(
    '#E6EDF8',
    '#AEBDD6',
    put(272, 40, thing.airConditioner(false), 1.25) +
      [
        [236, 130],
        [250, 168],
        [236, 196],
        [304, 140],
      ]
        .map(([x, y]) => path(`M${x} ${y}q-9 14 0 19q9 -5 0 -19Z`, c.blue))
        .join('') +
      put(244, 290, thing.bucket(c.orange), 1.05) +
      put(340, 286, thing.ladder(160, 26)) +
      stand(
        110,
        worker({ look: 0.6, right: [74, -252], inRight: at(2, -2, thing.screwdriver(), { turn: 50 }) }),
      ),
  ),
  'ac-shifting': room(
    '#F3E3CB',
    '#B98F63',
    put(308, 288, thing.acOutdoor(), 0.9) +
      put(312, 206, thing.box(70)) +
      stand(
        150,
        worker({
          look: 0.4,
          left: [-30, -166],
          right: [34, -166],
          front: at(2, -196, thing.airConditioner(false), { scale: 0.92 }),
        }),
      ) +
      put(42, 286, thing.box(56)) +
      rect(220, 40, 120, 40, 8, 'none', { stroke: c.grey, strokeWidth: 4, strokeDasharray: '9 8' }),
  ),
};
