/*
 * Builds the moving scenes as SVG strings, once at load. The outdoor entries paint their own sky
 * and ground through svg, and packing-only uses room. Paint order carries the sense of loading:
 * cargo comes before the vehicle or panel that should overlap it.
 */
import { at, c, circle, cloud, path, plant, rect, svg } from '../kit.mjs';
import { worker } from '../scenes.mjs';
import * as thing from '../things.mjs';
import { clearOfCorner, room, stand, put, frame } from './room.mjs';

/**
 * In packing-only the box's back and flap come first, then the plant, then a front panel that
 * hides whatever falls below y 130. The box ends at y 206, the top of an 84-high table standing on
 * 290. The pickup follows its cargo for the same overlap.
 */
export const moving = {
  'house-shifting': svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#CFE9F3') +
      at(20, 70, cloud(90)) +
      at(290, 56, cloud(80)) +
      rect(0, 232, 400, 68, 0, '#B8C4BC') +
      clearOfCorner(
        put(236, 274, thing.truck(), 1.16) +
          stand(
            60,
            worker({ look: 0.6, left: [-22, -172], right: [24, -172], front: at(0, -130, thing.box(76)) }),
            0.72,
          ) +
          put(120, 290, thing.box(50)),
      ),
  ),
  'packing-only': room(
    '#FDE3CF',
    '#C99B7C',
    frame(44, 48, c.teal) +
      put(280, 290, thing.table(210, 84)) +
      path('M214 206V130H318V206Z', '#D1995B') +
      path('M214 130L192 108H290L318 130Z', '#C08445') +
      put(268, 128, plant(48, { potColor: c.teal })) +
      path('M214 130H318V206H214Z', '#D1995B') +
      rect(256, 130, 18, 34, 0, '#F0CB94') +
      put(356, 206, thing.box(44)) +
      stand(
        132,
        worker({
          look: 0.6,
          right: [84, -170],
          inRight: circle(8, -2, 15, c.orange) + circle(8, -2, 7, c.cream),
        }),
      ) +
      put(42, 288, thing.box(64)) +
      put(46, 240, thing.box(44)),
  ),
  'pickup-rental': svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#FFE9BF') +
      circle(70, 66, 28, c.amber) +
      at(250, 66, cloud(110, '#FFF6E0')) +
      rect(0, 232, 400, 68, 0, '#C4BBA6') +
      put(214, 208, thing.cabinet(60, 70, '#B98350')) +
      put(150, 208, thing.box(62)) +
      put(104, 208, plant(46)) +
      put(206, 276, thing.pickup(), 1.16),
  ),
};
