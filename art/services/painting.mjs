/*
 * Builds the painting and coating scenes as SVG strings, keyed by service name, when the module
 * loads. Indoor entries pass room two colours and a string that begins with the wall surface or
 * door being treated, followed by the painter and buckets, so people and tools stay in front. The
 * roof scene uses svg instead: its sky, skyline and slab are laid down first, and the coating,
 * painter and bucket share a clearOfCorner group so that they keep their places relative to each
 * other.
 */
import { at, c, circle, cloud, line, path, rect, svg } from '../kit.mjs';
import * as thing from '../things.mjs';
import { clearOfCorner, room, stand, put, gleam, painter } from './room.mjs';

/**
 * Painted walls end at y 218: wall-painting says so directly, single-wall-painting reaches it as
 * -60 + 278, and the last illusion row as 160 + 58. An illusion tile is two triangles, and % 4
 * keeps the colour index within the four entries. Row 1, column 0 gives indexes 3 and 1, so amber
 * over teal. Going down a row, one colour sequence shifts right and the other left. On the roof
 * each building is 120 high and ends below y 186, so the slab painted afterwards hides its base;
 * the highest, at y 88, reaches 208.
 */
export const painting = {
  'wall-painting': room(
    '#FBF3E2',
    '#C8A880',
    path('M170 -60H400V218H162Q176 200 164 170Q182 140 168 104Q188 70 170 40Z', c.leaf) +
      stand(
        116,
        painter({ look: 0.7, right: [76, -232], inRight: at(0, -8, thing.roller('#DDF5E4'), { turn: 10 }) }),
      ) +
      put(300, 288, thing.bucket(c.white, c.leaf), 1.05) +
      put(352, 288, thing.bucket(c.white, c.orange), 0.85),
  ),
  'door-polish': room(
    '#EAF1DF',
    '#B0996E',
    put(280, 290, thing.doorway('#B5703A', 226), 1.06) +
      stand(
        130,
        painter({
          second: c.teal,
          trousers: c.teal,
          look: 0.7,
          right: [84, -190],
          inRight: at(2, -6, thing.brush(c.brick), { turn: 60 }),
        }),
      ) +
      put(202, 290, thing.bucket(c.grey, c.brick), 0.62) +
      gleam([
        [318, 80, 13],
        [262, 150, 9],
      ]),
  ),
  'single-wall-painting': room(
    '#F6ECD9',
    '#C8A880',
    rect(186, -60, 214, 278, 0, c.orange) +
      line('M186 -60V218', c.white, 3, { strokeDasharray: '12 8' }) +
      put(306, 262, thing.sofa(c.teal, c.cream), 0.86) +
      stand(
        124,
        painter({
          second: c.green,
          trousers: c.green,
          look: 0.7,
          right: [78, -232],
          inRight: at(0, -8, thing.roller(c.orange), { turn: 10 }),
        }),
      ) +
      put(48, 288, thing.bucket(c.white, c.orange), 0.9),
  ),
  'illusion-painting': room(
    '#E9F1F5',
    '#A9B5BC',
    [-72, -14, 44, 102, 160]
      .map((y, row) =>
        [0, 1, 2, 3]
          .map(
            (i) =>
              path(`M${176 + i * 56} ${y}h56v58Z`, [c.teal, c.leaf, c.mint, c.amber][(i + row * 3) % 4]) +
              path(`M${176 + i * 56} ${y}l56 58h-56Z`, [c.mint, c.teal, c.amber, c.leaf][(i + row) % 4]),
          )
          .join(''),
      )
      .join('') +
      stand(
        120,
        painter({
          second: c.violet,
          trousers: c.violet,
          look: 0.7,
          right: [82, -210],
          inRight: at(2, -6, thing.brush(c.amber), { turn: 50 }),
        }),
      ) +
      put(290, 290, thing.bucket(c.white, c.teal), 0.9) +
      put(342, 290, thing.bucket(c.white, c.amber), 0.9),
  ),
  'damp-proofing': room(
    '#E4EEE6',
    '#A9BDB0',
    path('M236 60Q290 20 330 64Q392 80 372 140Q388 196 320 200Q260 220 240 170Q196 130 236 60Z', '#A8B89A', {
      opacity: 0.75,
    }) +
      path(
        'M258 84Q296 58 320 90Q356 108 340 142Q340 176 304 172Q266 182 262 146Q236 118 258 84Z',
        '#84967A',
        { opacity: 0.7 },
      ) +
      path('M212 96L268 76L280 150L222 168Z', c.white) +
      stand(
        130,
        painter({
          look: 0.7,
          second: c.blue,
          trousers: c.blue,
          right: [88, -200],
          inRight: rect(-2, -20, 40, 9, 3, c.grey) + rect(-14, -16, 20, 7, 3, '#B98350'),
        }),
      ) +
      put(318, 290, thing.bucket(c.white, c.white), 1),
  ),
  'roof-waterproofing': svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#CFE9F3') +
      circle(332, 56, 26, c.amber) +
      at(60, 70, cloud(90)) +
      [
        [-10, 130, 70],
        [64, 100, 54],
        [230, 116, 60],
        [296, 88, 50],
        [350, 130, 60],
      ]
        .map(([x, y, w]) => rect(x, y, w, 120, 3, '#A9D0DC'))
        .join('') +
      rect(0, 186, 400, 114, 0, '#D9C29A') +
      rect(0, 178, 400, 14, 3, '#C3A878') +
      clearOfCorner(
        path('M180 214H400V300H190L178 262L196 240Z', c.blue, { opacity: 0.85 }) +
          stand(
            112,
            painter({
              look: 0.6,
              right: [76, -160],
              inRight: line('M0 0L62 110', '#B98350', 7) + rect(38, 104, 52, 18, 7, c.blue),
            }),
          ) +
          put(330, 250, thing.bucket(c.white, c.blue), 0.9),
      ),
  ),
};
