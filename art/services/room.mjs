/*
 * Gives the service scenes their shared frame, placing helpers and cast. The cast functions return
 * options for person, which stand turns into a drawing with a shadow; put places things that are
 * drawn already. The joined result goes through room, which yields the finished SVG.
 */
import { at, c, line, rect, shade, sparkle, svg } from '../kit.mjs';
import { person } from '../people.mjs';
import { worker } from '../scenes.mjs';

// Rooms of 400 × 300, and the people who work there.

/** Moves a drawing down and right: in the upper left corner, the app's discount could cover a face. */
export const clearOfCorner = (what) => at(60, 45, what, { scale: 0.85 });

/**
 * Wall, floor and the pale strip stay outside clearOfCorner and fill the whole picture. Feet at y
 * 284 land at 45 + 284 × 0.85 = 286, on the floor.
 */
export const room = (wall, floor, what) =>
  svg(
    400,
    300,
    rect(0, 0, 400, 300, 0, wall) +
      rect(0, 236, 400, 64, 0, floor) +
      rect(0, 230, 400, 7, 0, c.white, { opacity: 0.6 }) +
      clearOfCorner(what),
  );
/**
 * The shadow lies inside the same group as the person, so both move and scale together.
 */
export const stand = (x, who, scale = 0.78, y = 284) => at(x, y, shade(0, 0, 42, 6) + person(who), { scale });
/**
 * A scale inside more replaces the scale argument, because more is spread last.
 */
export const put = (x, y, what, scale = 1, more = {}) => at(x, y, what, { scale, ...more });
export const gleam = (list) => list.map(([x, y, r, color = c.white]) => at(x, y, sparkle(r, color))).join('');
export const frame = (x, y, color) => rect(x, y, 44, 34, 3, c.white) + rect(x + 4, y + 4, 36, 26, 2, color);
export const window = (x, y) =>
  rect(x - 5, y - 5, 100, 84, 5, c.white) +
  rect(x, y, 90, 74, 2, c.sky) +
  line(`M${x + 45} ${y}V${y + 74}`, c.white, 5);

/**
 * The spread comes last here and in the other cast functions, so a scene's own keys win over these
 * defaults.
 */
export const cleaner = (more) =>
  worker({
    wear: 'apron',
    color: c.mint,
    second: c.green,
    hat: undefined,
    scarf: c.orange,
    trousers: c.teal,
    skin: c.skin[2],
    ...more,
  });
export const plumber = (more) =>
  worker({
    wear: 'overall',
    color: c.blue,
    second: c.brand,
    trousers: '#1D4A66',
    hatColor: c.blue,
    skin: c.skin[0],
    ...more,
  });
export const painter = (more) =>
  worker({
    wear: 'overall',
    color: c.white,
    second: c.orange,
    trousers: c.orange,
    hatColor: c.white,
    skin: c.skin[1],
    ...more,
  });
/**
 * Unlike the trades above, this one and bride skip worker and return plain options for person.
 */
export const beautician = (more) => ({
  wear: 'saree',
  color: '#C2477F',
  second: c.teal,
  trim: c.amber,
  hair: 'bun',
  skin: c.skin[2],
  ...more,
});
export const carpenter = (more) =>
  worker({
    wear: 'apron',
    color: c.amber,
    second: c.brick,
    trousers: '#5B4636',
    hat: undefined,
    hair: 'curly',
    beard: true,
    skin: c.skin[1],
    ...more,
  });
export const bride = (more) => ({
  wear: 'saree',
  color: c.red,
  second: c.red,
  hair: 'parted',
  skin: c.skin[3],
  ...more,
});
