/*
 * Builds indoor repair and assembly scenes as SVG strings, keyed by service name, when the module
 * loads. Each entry hands room two colours and a single string made by joining furniture, figure
 * and tools, and the joining order decides which shape lies in front. A carpenter's right pair is
 * in the figure's own coordinates and goes with the tool in inRight, so the tool follows when the
 * figure is moved or scaled. The imported window is a drawing helper that hides the browser global
 * of that name throughout this module.
 */
import { at, c, circle, line, path, plant, rect } from '../kit.mjs';
import { person } from '../people.mjs';
import * as thing from '../things.mjs';
import { room, stand, put, frame, window, carpenter } from './room.mjs';

/**
 * In shelf-installation a book's height is its shelf's y minus its own top: 70 - 40 = 30 on the
 * upper shelf, 136 - 104 = 32 on the lower. The y < 80 test picks the shelf, so a lower book
 * taller than 56 would be measured against the wrong one and could get a negative height. In
 * door-repair the dark opening precedes the door turned by 6 degrees, so it shows only where the
 * door leaves it uncovered. The curtain-rod figure follows its ladder and uses person with at,
 * because it needs its own height and 0.7 scale.
 */
export const carpentry = {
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
  'bed-repair': room(
    '#DFEDE4',
    '#B99A70',
    put(280, 284, thing.bed(c.orange), 1.04) +
      stand(
        108,
        carpenter({ look: 0.7, right: [80, -166], inRight: at(0, -6, thing.hammer(), { turn: 40 }) }),
      ) +
      frame(250, 40, c.teal),
  ),
  'wardrobe-assembly': room(
    '#E3F0F6',
    '#B3A58C',
    put(296, 288, thing.cabinet(150, 236, '#B98350')) +
      stand(
        136,
        carpenter({
          look: 0.7,
          second: c.teal,
          right: [82, -190],
          inRight: at(4, -2, thing.screwdriver(c.green), { turn: 80 }),
        }),
      ) +
      at(48, 284, rect(-22, -200, 34, 200, 4, '#A8703F'), { turn: -7 }),
  ),
  'curtain-rod': room(
    '#FCE9CE',
    '#B98F63',
    window(240, 70) +
      line('M196 42H382', '#8E6A48', 8) +
      circle(196, 42, 8, c.amber) +
      circle(382, 42, 8, c.amber) +
      path('M204 46H250Q244 140 212 226H200Z', c.red) +
      path('M330 46H376L380 226H368Q336 140 330 46Z', c.red) +
      line(
        'M218 48Q216 140 206 222M234 48Q230 130 212 200M360 48Q364 140 374 222M346 48Q350 130 368 200',
        '#00000022',
        3,
      ) +
      put(132, 292, thing.ladder(150, 34)) +
      at(
        132,
        262,
        person(
          carpenter({
            look: 0.7,
            right: [80, -262],
            inRight: at(2, 0, thing.drill(), { turn: -20, scale: 0.8 }),
          }),
        ),
        {
          scale: 0.7,
        },
      ),
  ),
  'shelf-installation': room(
    '#DDF2E5',
    '#C6A273',
    [70, 136]
      .map((y) => rect(204, y, 172, 11, 3, '#A8703F') + line(`M222 ${y + 10}v16M358 ${y + 10}v16`, c.grey, 6))
      .join('') +
      [
        [216, 40, 12, c.red],
        [230, 34, 13, c.teal],
        [245, 44, 11, c.amber],
        [258, 36, 13, c.green],
        [214, 104, 14, c.blue],
        [230, 98, 12, c.orange],
      ]
        .map(([x, y, w, color]) => rect(x, y, w, (y < 80 ? 70 : 136) - y, 2, color))
        .join('') +
      put(336, 70, plant(40)) +
      put(320, 136, thing.box(34)) +
      stand(116, carpenter({ look: 0.7, right: [84, -214], inRight: at(2, 0, thing.drill()) })) +
      put(330, 240, thing.toolBag(c.green), 0.9),
  ),
  'door-repair': room(
    '#EAF1DF',
    '#A9B594',
    rect(216, 46, 132, 244, 4, '#7A4E2E') +
      rect(226, 56, 112, 234, 0, '#3B2A20', { opacity: 0.5 }) +
      at(306, 290, thing.doorway('#C98F4E', 226), { turn: 6 }) +
      stand(
        140,
        carpenter({
          look: 0.7,
          second: c.green,
          right: [82, -186],
          inRight: at(0, -6, thing.hammer(), { turn: 35 }),
        }),
      ) +
      put(50, 238, thing.toolBag(), 0.9),
  ),
};
