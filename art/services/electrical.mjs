/*
 * Builds the electrical scenes as SVG strings in one object, computed at load. Indoor entries use
 * room, and generator-servicing uses svg with its own sky, cloud and ground, then puts the
 * machine, figure and bag in a clearOfCorner group. The figure's options pair a hand position with
 * the object held in it, both relative to the figure. Hanging wires start at y -60, above the
 * picture's zero line, so they have no visible upper end at y 0. A gleam point may carry a colour
 * as a fourth item after x, y and size.
 */
import { at, c, circle, cloud, line, oval, path, plant, rect, svg } from '../kit.mjs';
import { person } from '../people.mjs';
import { electrician } from '../scenes.mjs';
import * as thing from '../things.mjs';
import { clearOfCorner, room, stand, put, gleam, frame } from './room.mjs';

/**
 * In circuit-breaker a switch is red and low when (row + i) % 3 is 0, otherwise green and high:
 * row 0 has red at i 0 and 3, row 1 at i 2. A lever starts 7 units inside its 24-unit body and is
 * 10 wide, which centres it; both use the same 29 and 62 steps, so change them together. In
 * fan-repair the table is 84 high on y 286, so the fan is put at 202. In short-circuit-repair the
 * scorch mark comes before the socket and the bolt after it. The doorbell's side arcs lie 21 units
 * either side of x 207.
 */
export const electrical = {
  'fan-installation': room(
    '#FFF0CF',
    '#C08A58',
    line('M150 -60V0', c.ink, 5) +
      at(150, -6, thing.fan(), { scale: 1.25 }) +
      put(214, 290, thing.ladder(180, 34)) +
      at(
        196,
        250,
        person(
          electrician({
            look: -0.5,
            left: [-38, -298],
            right: [40, -150],
            inLeft: at(0, 0, thing.screwdriver()),
          }),
        ),
        { scale: 0.72 },
      ) +
      put(330, 284, plant(76)) +
      put(66, 236, thing.toolBag(c.green), 0.95),
  ),
  'light-installation': room(
    '#FCE3B4',
    '#B98350',
    line('M250 -60V52', c.ink, 3) +
      at(250, 92, thing.bulb(26)) +
      stand(186, electrician({ look: 0.5, right: [70, -258], left: [-40, -130] })) +
      put(70, 238, thing.toolBag(c.green), 0.95) +
      frame(50, 70, c.green) +
      put(340, 284, plant(80)),
  ),
  'switch-repair': room(
    '#E2EFE7',
    '#A5B8A9',
    put(282, 130, thing.switchboard(), 1.7) +
      line('M282 182V236', c.silver, 7) +
      stand(
        130,
        electrician({ look: 0.7, right: [86, -196], inRight: at(8, -4, thing.screwdriver(), { turn: 90 }) }),
      ) +
      gleam([
        [350, 70, 12, c.amber],
        [214, 66, 9, c.amber],
      ]) +
      put(350, 236, thing.toolBag(c.orange), 0.9),
  ),
  'ips-installation': room(
    '#E9E6F5',
    '#B3ABCB',
    put(270, 282, thing.inverter(), 1.5) +
      stand(
        110,
        electrician({
          look: 0.7,
          right: [74, -150],
          left: [-40, -130],
          inRight: at(6, 0, thing.screwdriver(c.green), { turn: 110 }),
        }),
      ) +
      at(286, 90, thing.bulb(20)) +
      line('M286 -60V60', c.ink, 3),
  ),
  'short-circuit-repair': room(
    '#F9DDD3',
    '#B8968A',
    oval(290, 120, 92, 74, '#8A6A5E', { opacity: 0.35 }) +
      rect(236, 76, 108, 88, 10, c.white, { stroke: c.silver, strokeWidth: 4 }) +
      [268, 312].map((x) => circle(x, 110, 8, c.ink)).join('') +
      circle(290, 136, 8, c.ink) +
      path('M306 18l-26 44h18l-10 36l38 -50h-20l14 -30Z', c.amber) +
      line('M226 64l-16 -14M222 120h-22M356 72l16 -14M358 130l20 6', c.orange, 6) +
      stand(
        126,
        electrician({
          look: 0.7,
          right: [82, -188],
          inRight: at(4, -4, thing.screwdriver(c.green), { turn: 80 }),
        }),
      ) +
      put(330, 238, thing.toolBag(c.green), 0.9),
  ),
  'circuit-breaker': room(
    '#DDEFF0',
    '#9FB5B6',
    rect(218, 42, 152, 158, 10, c.grey) +
      rect(228, 52, 132, 138, 6, c.white) +
      [0, 1]
        .map((row) =>
          [0, 1, 2, 3]
            .map(
              (i) =>
                rect(238 + i * 29, 64 + row * 62, 24, 48, 4, c.fog, { stroke: c.silver, strokeWidth: 2 }) +
                rect(
                  245 + i * 29,
                  (row + i) % 3 ? 70 + row * 62 : 88 + row * 62,
                  10,
                  18,
                  3,
                  (row + i) % 3 ? c.green : c.red,
                ),
            )
            .join(''),
        )
        .join('') +
      line('M294 200V236', c.silver, 9) +
      stand(
        124,
        electrician({
          color: c.amber,
          second: c.brand,
          trousers: c.brand,
          look: 0.7,
          right: [84, -204],
        }),
      ) +
      put(56, 238, thing.toolBag(), 0.9),
  ),
  doorbell: room(
    '#FFE9BF',
    '#B98350',
    put(296, 290, thing.doorway(c.teal, 232), 1.04) +
      rect(194, 116, 26, 40, 7, c.white, { stroke: c.silver, strokeWidth: 3 }) +
      circle(207, 132, 7, c.orange) +
      line('M186 104q-9 -10 0 -20M228 104q9 -10 0 -20M207 100v-16', c.orange, 5) +
      stand(116, electrician({ look: 0.6, hat: 'cap', hatColor: c.brand, right: [88, -192] })) +
      put(40, 284, plant(64)),
  ),
  'fan-repair': room(
    '#DFF0E4',
    '#A5B89A',
    put(288, 286, thing.table(170, 84)) +
      put(288, 202, thing.tableFan(), 1.1) +
      stand(
        116,
        electrician({ look: 0.7, right: [84, -196], inRight: at(4, -2, thing.screwdriver(), { turn: 80 }) }),
      ) +
      frame(40, 50, c.orange) +
      put(320, 238, thing.toolBag(c.teal), 0.7),
  ),
  'ips-servicing': room(
    '#E3F0F6',
    '#A3B6C2',
    rect(190, 196, 180, 12, 4, '#8E6A48') +
      line('M206 208V284M354 208V284', '#8E6A48', 9) +
      put(250, 196, thing.inverter(), 1.12) +
      stand(
        104,
        electrician({
          second: c.green,
          trousers: c.green,
          look: 0.7,
          right: [72, -160],
          inRight:
            rect(-10, -26, 30, 44, 5, c.amber) + rect(-5, -20, 20, 13, 2, c.ink) + circle(5, 6, 5, c.ink),
        }),
      ) +
      line('M180 170Q214 210 236 172', c.red, 4) +
      gleam([
        [300, 64, 12, c.amber],
        [230, 50, 8, c.amber],
      ]),
  ),
  'generator-servicing': svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, '#CFE9F3') +
      at(240, 70, cloud(110)) +
      rect(0, 232, 400, 68, 0, '#B8C4BC') +
      clearOfCorner(
        put(276, 278, thing.generator(), 1.1) +
          stand(
            104,
            electrician({ look: 0.7, right: [82, -160], inRight: at(0, -6, thing.wrench(), { turn: 70 }) }),
          ) +
          put(44, 244, thing.toolBag(c.green), 0.9),
      ),
  ),
};
