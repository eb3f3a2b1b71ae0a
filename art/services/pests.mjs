/*
 * Builds one SVG string for each of six pest scenes while the module loads. Five of them share the
 * man from sprayMan, and the net scene sets up its own worker with a screwdriver. Each scene is a
 * chain of strings handed to room, which adds wall and floor and shrinks the content, so the
 * numbers here are not final picture coordinates. What comes later in a chain is painted over what
 * comes before.
 */
import { at, c, circle, line, path, plant, rect } from '../kit.mjs';
import { worker } from '../scenes.mjs';
import * as thing from '../things.mjs';
import { room, stand, put } from './room.mjs';

/**
 * In the net scene the nine upright threads run from x 214 to 350 and the eight level ones from y
 * 60 to 179, inside the pane; the green frame follows them and covers their ends. The termite
 * scene's white disc has the ring's radius, 46, and sets the pale ant off from the wood.
 */
export const pests = {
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
  'ant-control': room(
    '#FBE9D8',
    '#D3AE86',
    sprayMan() +
      [
        [226, 262, -6],
        [268, 254, 4],
        [310, 262, -4],
        [352, 252, 6],
        [388, 260, 0],
      ]
        .map(([x, y, turn]) => at(x, y, thing.ant(), { turn }))
        .join('') +
      at(308, 130, thing.ant() + thing.forbidden(32), { scale: 1.9 }),
  ),
  'bed-bug-control': room(
    '#E4E0F5',
    '#B3ABCB',
    put(286, 288, thing.bed(c.violet), 1) + sprayMan() + at(300, 92, thing.bug() + thing.forbidden(48)),
  ),
  'termite-control': room(
    '#F3E3CB',
    '#B99A70',
    put(300, 290, thing.cabinet(130, 214, '#A8703F')) +
      [
        [256, 250, 10],
        [284, 264, 7],
        [272, 224, 6],
        [330, 256, 9],
        [346, 228, 6],
        [318, 234, 5],
      ]
        .map(([x, y, r]) => circle(x, y, r, '#5A3418'))
        .join('') +
      sprayMan() +
      at(300, 118, circle(0, 0, 46, c.white) + thing.ant('#E0B070') + thing.forbidden(46)),
  ),
  'window-net': room(
    '#DCEBF8',
    '#AFC3D6',
    rect(192, 34, 178, 168, 6, c.white) +
      rect(202, 44, 158, 148, 2, c.sky) +
      at(252, 84, thing.mosquito(), { scale: 0.55 }) +
      at(330, 140, thing.mosquito(), { scale: 0.45, flip: true }) +
      [...Array(9)].map((_, i) => line(`M${214 + i * 17} 44V192`, c.grey, 1.6, { opacity: 0.6 })).join('') +
      [...Array(8)].map((_, i) => line(`M202 ${60 + i * 17}H360`, c.grey, 1.6, { opacity: 0.6 })).join('') +
      rect(202, 44, 158, 148, 2, 'none', { stroke: c.green, strokeWidth: 7 }) +
      stand(
        116,
        worker({ look: 0.7, right: [86, -206], inRight: at(2, -2, thing.screwdriver(), { turn: 80 }) }),
      ) +
      put(340, 284, plant(60)),
  ),
};

/**
 * The scenes above call this while the module is still loading. That works because function
 * declarations are hoisted; a const arrow in this place would throw.
 */
function sprayMan() {
  // The puffs lie outside stand, so they use the scene's units and not the man's scale of 0.78.
  // His right hand lands near x 120 + 70 × 0.78 = 175 and y 284 - 168 × 0.78 = 153, and the puffs
  // begin to the right of it, at x 210. If he moves, they must be moved too.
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
