/*
 * Builds the cleaning scenes as SVG strings in a lookup object, filled once at load. Indoor
 * entries use room; the water tank and reservoir entries use svg, so they paint their own sky
 * before anything else. In those two, clearOfCorner wraps the foreground as one group while sky
 * and clouds stay outside it, so anything that must keep its position relative to the figures
 * belongs inside the group. Foam, water and highlights are separate layers whose place in the
 * concatenation sets what they cover. The imported window is a drawing helper, not the browser
 * global.
 */
import { at, c, circle, cloud, line, oval, path, plant, rect, svg } from '../kit.mjs';
import { person } from '../people.mjs';
import { worker } from '../scenes.mjs';
import * as thing from '../things.mjs';
import { clearOfCorner, room, stand, put, gleam, frame, window, cleaner, plumber } from './room.mjs';

/**
 * In window-cleaning a building's height is 206 - y, so y 92 gives 114 and ends on the pane's
 * lower edge, 32 + 174; the translucent foam must follow the buildings to veil them. In
 * reservoir-cleaning the blue strip comes after the ladder and the small figure, so it covers
 * their feet, and it ends at y 272 with the basin. The carpet tool is drawn from the hand: 138
 * down from a hand at -150 leaves its end 12 units above the figure's base. Kitchen items are put
 * at y 178, the top of the worktop.
 */
export const cleaning = {
  'deep-cleaning': room(
    '#DDF2E5',
    '#C9A77A',
    window(40, 50) +
      put(300, 240, thing.sofa(), 0.78) +
      stand(176, cleaner({ look: 0.5, right: [52, -160], inRight: at(0, 6, thing.mop(190)) })) +
      put(70, 284, thing.bucket(c.orange), 0.9) +
      gleam([
        [250, 80, 14],
        [340, 60, 10],
        [230, 120, 8],
      ]),
  ),
  'regular-cleaning': room(
    '#FFF0CF',
    '#B98F63',
    frame(52, 44, c.teal) +
      frame(112, 60, c.orange) +
      oval(150, 268, 130, 20, c.red) +
      oval(150, 268, 108, 14, c.amber) +
      put(322, 262, thing.table(110, 70)) +
      put(322, 192, plant(62)) +
      stand(
        178,
        worker({ look: 0.5, left: [-40, -132], right: [50, -164], inRight: at(0, 6, thing.broom(190)) }),
      ),
  ),
  'move-in-cleaning': room(
    '#E4E0F5',
    '#C9A77A',
    window(288, 44) +
      put(58, 268, thing.cabinet(92, 196, '#B98350')) +
      stand(
        164,
        cleaner({
          scarf: undefined,
          hair: 'bun',
          second: c.orange,
          look: -0.6,
          left: [-70, -218],
          right: [42, -130],
          inLeft: rect(-20, -12, 26, 20, 5, c.white),
          inRight: at(0, 4, thing.sprayer(c.green)),
        }),
      ) +
      put(288, 270, thing.box(104)) +
      put(278, 192, thing.box(66)) +
      put(362, 282, thing.box(58)) +
      gleam([
        [66, 46, 13, c.amber],
        [110, 24, 9, c.amber],
      ]),
  ),
  'window-cleaning': room(
    '#D5EEEA',
    '#9FBCB4',
    rect(158, 22, 224, 194, 6, c.white) +
      rect(168, 32, 204, 174, 2, c.sky) +
      [
        [176, 92, 38],
        [218, 118, 46],
        [300, 82, 34],
        [338, 128, 34],
      ]
        .map(([x, y, w]) => rect(x, y, w, 206 - y, 2, '#9CC7DB'))
        .join('') +
      path('M168 32H252Q238 90 256 128Q240 170 250 206H168Z', c.white, { opacity: 0.62 }) +
      at(
        0,
        0,
        thing.bubbles(
          [
            [194, 66, 9],
            [216, 96, 6],
            [190, 140, 7],
          ],
          c.white,
        ),
      ) +
      line('M270 32V206', c.white, 7) +
      stand(
        124,
        worker({
          look: 0.7,
          left: [-40, -130],
          right: [82, -232],
          inRight: at(0, 0, rect(-4, -14, 8, 36, 4, c.orange) + rect(-28, -24, 56, 11, 4, c.ink), {
            turn: 50,
          }),
        }),
      ) +
      put(64, 286, thing.bucket(c.orange), 0.9) +
      gleam([
        [330, 60, 14],
        [300, 150, 9],
      ]),
  ),
  'sofa-cleaning': room(
    '#FCE9CE',
    '#B98F63',
    frame(60, 50, c.leaf) +
      put(236, 262, thing.sofa(c.brick, c.amber), 1.16) +
      stand(
        78,
        cleaner({
          look: 0.7,
          right: [80, -170],
          inRight: at(4, 0, rect(-6, -12, 40, 16, 5, c.ink) + rect(26, -20, 10, 32, 4, c.grey)),
        }),
      ) +
      at(
        0,
        0,
        thing.bubbles(
          [
            [180, 150, 9],
            [206, 132, 13],
            [238, 146, 8],
            [262, 120, 11],
          ],
          c.white,
        ),
      ),
  ),
  'kitchen-cleaning': room(
    '#E3F0F6',
    '#A9BBC2',
    put(276, 76, thing.cabinet(200, 66, c.leaf, 3)) +
      put(276, 290, thing.cabinet(220, 104, c.green, 3)) +
      rect(160, 178, 232, 12, 3, c.white) +
      put(320, 178, thing.stove(), 0.72) +
      put(206, 178, thing.sprayer(c.orange), 0.9, { turn: 0 }) +
      stand(92, cleaner({ look: 0.7, right: [84, -168], inRight: rect(-6, -6, 34, 14, 5, c.amber) })) +
      gleam([
        [210, 120, 10],
        [370, 130, 12],
      ]),
  ),
  'bathroom-cleaning': room(
    '#D6ECF3',
    '#9FBCC6',
    [-1, 0, 1, 2, 3, 4, 5, 6, 7]
      .map((i) => line(`M${i * 54} -60V216`, c.white, 2, { opacity: 0.6 }))
      .join('') +
      line('M-80 0H400M-80 60H400M-80 120H400M-80 180H400', c.white, 2, { opacity: 0.6 }) +
      put(300, 276, thing.toilet(), 1.15) +
      stand(
        140,
        cleaner({
          look: 0.6,
          scarf: undefined,
          hair: 'braid',
          right: [74, -150],
          inRight: at(0, 0, thing.sprayer(c.green)),
        }),
      ) +
      at(
        0,
        0,
        thing.bubbles(
          [
            [250, 120, 10],
            [272, 96, 7],
            [230, 92, 6],
          ],
          c.white,
        ),
      ) +
      gleam([[350, 100, 12]]),
  ),
  'water-tank-cleaning': svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#BFE3F2') +
      circle(330, 60, 28, c.amber) +
      at(40, 80, cloud(100)) +
      rect(0, 226, 400, 74, 0, '#D9C29A') +
      clearOfCorner(
        put(276, 258, thing.waterTank(), 1.06) +
          put(192, 262, thing.ladder(190, 22)) +
          stand(
            110,
            plumber({ look: 0.6, right: [80, -200], inRight: at(0, 0, thing.brush(c.blue), { turn: 60 }) }),
          ) +
          at(
            0,
            0,
            thing.bubbles(
              [
                [220, 60, 9],
                [240, 40, 12],
                [330, 90, 8],
              ],
              c.white,
            ),
          ),
      ),
  ),
  'carpet-cleaning': room(
    '#F9DDE6',
    '#C9A77A',
    window(286, 44) +
      path('M128 248H366L394 294H92Z', c.teal) +
      path('M144 254H354L374 288H114Z', 'none', { stroke: c.amber, strokeWidth: 4 }) +
      path('M244 258L284 271L244 284L204 271Z', c.amber) +
      stand(
        112,
        cleaner({
          scarf: undefined,
          hair: 'braid',
          look: 0.7,
          right: [74, -150],
          inRight: line('M0 0L96 138', c.grey, 9) + rect(78, 134, 50, 14, 5, c.ink),
        }),
      ) +
      at(52, 280, rect(-30, -44, 56, 40, 16, c.red) + circle(-16, 0, 9, c.ink) + circle(14, 0, 9, c.ink)) +
      gleam([
        [320, 262, 9],
        [250, 110, 12],
      ]),
  ),
  'mattress-cleaning': room(
    '#D3E9F6',
    '#B98F63',
    frame(240, 50, c.orange) +
      put(276, 284, thing.bed(c.leaf), 1.02) +
      stand(
        92,
        cleaner({
          second: c.teal,
          look: 0.7,
          right: [82, -150],
          inRight: rect(-6, -6, 44, 13, 5, c.grey) + rect(32, -14, 10, 30, 4, c.ink),
        }),
      ) +
      at(
        0,
        0,
        thing.bubbles(
          [
            [214, 174, 9],
            [238, 154, 12],
            [266, 176, 7],
            [288, 146, 9],
          ],
          c.white,
        ),
      ),
  ),
  'reservoir-cleaning': svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#BFE3F2') +
      at(250, 60, cloud(100)) +
      clearOfCorner(
        put(60, 142, plant(64)) +
          rect(-80, 140, 480, 160, 0, '#C9A77A') +
          rect(-80, 140, 480, 10, 0, c.leaf) +
          rect(170, 150, 204, 132, 6, c.silver) +
          rect(180, 158, 184, 114, 3, '#2F6F8F') +
          rect(196, 134, 70, 12, 4, c.ink) +
          rect(208, 140, 46, 22, 0, '#2F6F8F') +
          put(232, 268, thing.ladder(120, 16)) +
          at(
            306,
            274,
            person(
              plumber({
                look: -0.6,
                left: [-74, -190],
                inLeft: at(0, 0, thing.brush(c.amber), { turn: -60 }),
              }),
            ),
            { scale: 0.36 },
          ) +
          rect(180, 254, 184, 18, 0, c.blue) +
          line('M150 92Q196 60 214 150V250', c.orange, 7) +
          at(120, 144, person(worker({ look: 0.6, right: [70, -180] })), { scale: 0.46 }) +
          gleam([[346, 176, 9]]),
      ),
  ),
};
