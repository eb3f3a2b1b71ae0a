/*
 * Draws the appliance service pictures, each by passing two colours and one string of markup to
 * room. The string is a sum of placed objects and one person, whose options come from the worker
 * and electrician presets shared with the customer app scenes. Positions here are positive with y
 * growing downwards, so floor items sit near y = 288, unlike the scenes, which are drawn upwards
 * from 0.
 */
import { at, c, line, plant, rect } from '../kit.mjs';
import { person } from '../people.mjs';
import { electrician, worker } from '../scenes.mjs';
import * as thing from '../things.mjs';
import { room, stand, put, frame } from './room.mjs';

/**
 * Order decides what covers what: the pipes in washing-machine-installation come first, so the
 * washer paints over them where they meet. In tv-mounting a strip from y 148 to 172 covers
 * whatever the television draws there, so its colour must stay equal to the first colour given to
 * room; the vertical line and cabinet follow it and remain visible. The person there goes through
 * at with scale 0.72 and stands at y 266, 24 above the ladder's 290.
 */
export const appliances = {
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
  'fridge-gas': room(
    '#E9E6F5',
    '#B3ABCB',
    put(306, 288, thing.fridge(), 1.02) +
      put(222, 288, thing.gasCylinder(c.green), 0.92) +
      line('M222 164Q240 120 268 190', c.ink, 5) +
      stand(
        116,
        worker({ look: 0.6, right: [80, -178], inRight: at(0, -4, thing.wrench(c.orange), { turn: 70 }) }),
      ) +
      frame(44, 54, c.leaf),
  ),
  'washing-machine-installation': room(
    '#F6ECD9',
    '#C6A273',
    line('M330 176V70H400', c.blue, 9) +
      line('M356 190V104H400', c.grey, 9) +
      put(276, 288, thing.washer(), 1.12) +
      stand(
        122,
        worker({
          look: 0.6,
          left: [-40, -130],
          right: [76, -190],
          inRight: at(2, -2, thing.screwdriver(c.green), { turn: 80 }),
        }),
      ) +
      put(46, 288, thing.box(66)),
  ),
  'tv-mounting': room(
    '#DDEFEA',
    '#A3C4BB',
    at(284, 166, thing.television(), { scale: 0.98 }) +
      rect(184, 148, 200, 24, 0, '#DDEFEA') +
      line('M284 146V220', c.ink, 4) +
      put(284, 262, thing.cabinet(190, 40, '#8E6A48', 3)) +
      put(352, 222, plant(46)) +
      put(122, 290, thing.ladder(120, 30)) +
      at(
        122,
        266,
        person(electrician({ look: 0.7, right: [78, -210], inRight: at(2, 0, thing.drill(), { turn: -4 }) })),
        {
          scale: 0.72,
        },
      ),
  ),
};
