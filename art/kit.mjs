/*
 * Builds SVG drawings as plain strings. Basic shapes such as rect and path return one element, and
 * at, faded and clipped wrap markup in a group, so a picture is made by joining strings with + and
 * a later piece covers an earlier one. svg comes last: it takes the joined markup, adds the font
 * if there is text and renumbers the ids. The id counters are shared by all drawings of a run, and
 * the font is read once and kept.
 */
import { readFileSync } from 'node:fs';

// The palette and the basic shapes of all pictures.

export const c = {
  brand: '#013513',
  green: '#00A34C',
  leaf: '#3DBE73',
  mint: '#BFE8CF',
  mist: '#E4F5EA',
  orange: '#FF9900',
  amber: '#FFC15A',
  cream: '#FFF3DC',
  sand: '#F2DDB8',
  brick: '#C4573A',
  red: '#E5484D',
  rose: '#F28B82',
  teal: '#1F7A6D',
  blue: '#3E8EDE',
  sky: '#CBE6F5',
  violet: '#7D5BA6',
  ink: '#26332C',
  grey: '#7C8A82',
  silver: '#BCC7C0',
  fog: '#E3E9E5',
  white: '#FFFFFF',
  skin: ['#95603F', '#B27850', '#C99167', '#DBAB83'],
  hair: '#231A17',
};

/**
 * Turns camelCase names into SVG's hyphenated ones, strokeWidth into stroke-width, and leaves out
 * undefined values. Callers spread their own options last, so these replace the default fill or
 * stroke.
 */
const attributes = (a) =>
  Object.entries(a)
    .filter(([, v]) => v !== undefined)
    .map(([k, v]) => ` ${k.replace(/[A-Z]/g, (l) => '-' + l.toLowerCase())}="${v}"`)
    .join('');
const n = (v) => Math.round(v * 100) / 100;

export const rect = (x, y, w, h, r, fill, a = {}) =>
  `<rect x="${n(x)}" y="${n(y)}" width="${n(w)}" height="${n(h)}" rx="${r}"${attributes({ fill, ...a })}/>`;
export const circle = (x, y, r, fill, a = {}) =>
  `<circle cx="${n(x)}" cy="${n(y)}" r="${n(r)}"${attributes({ fill, ...a })}/>`;
export const oval = (x, y, rx, ry, fill, a = {}) =>
  `<ellipse cx="${n(x)}" cy="${n(y)}" rx="${n(rx)}" ry="${n(ry)}"${attributes({ fill, ...a })}/>`;
export const path = (d, fill, a = {}) => `<path d="${d}"${attributes({ fill, ...a })}/>`;
export const line = (d, stroke, width, a = {}) =>
  `<path d="${d}" fill="none"${attributes({ stroke, strokeWidth: width, strokeLinecap: 'round', strokeLinejoin: 'round', ...a })}/>`;
export const limb = (points, width, stroke) =>
  line('M' + points.map(([x, y]) => `${n(x)} ${n(y)}`).join('L'), stroke, width);
/**
 * SVG applies the list from right to left: the piece is scaled and mirrored around its own origin,
 * then turned, then moved. A positive turn is clockwise because y grows downwards.
 */
export const at = (x, y, what, { scale = 1, turn = 0, flip = false } = {}) =>
  `<g transform="translate(${n(x)} ${n(y)})${turn ? ` rotate(${n(turn)})` : ''}${scale !== 1 || flip ? ` scale(${flip ? -scale : scale} ${scale})` : ''}">${what}</g>`;
export const faded = (opacity, what) => `<g opacity="${opacity}">${what}</g>`;

let clips = 0;
export const clipped = (shape, what) => {
  const id = `clip${clips++}`;
  return `<clipPath id="${id}">${shape}</clipPath><g clip-path="url(#${id})">${what}</g>`;
};
let fades = 0;
/**
 * Spreads the colours evenly, so three get the offsets 0, 0.5 and 1. It needs at least two,
 * because the step divides by their number less one. The caller must put def into the same drawing
 * that uses fill.
 */
export const gradient = (stops, { x2 = 0, y2 = 1 } = {}) => {
  const id = `fade${fades++}`;
  const list = stops
    .map((color, i) => `<stop offset="${n(i / (stops.length - 1))}" stop-color="${color}"/>`)
    .join('');
  return {
    fill: `url(#${id})`,
    def: `<linearGradient id="${id}" x1="0" y1="0" x2="${x2}" y2="${y2}">${list}</linearGradient>`,
  };
};

// Texts use the app's own font, which is embedded in the drawing.
let roboto;
const fontFace = () =>
  (roboto ??= `<style>@font-face{font-family:Roboto;font-weight:400 700;src:url(data:font/woff2;base64,${readFileSync(new URL('../src/ui/fonts/roboto.woff2', import.meta.url)).toString('base64')})}</style>`);
export const words = (x, y, text, size, fill, a = {}) =>
  `<text x="${x}" y="${y}"${attributes({ fill, fontFamily: 'Roboto', fontSize: size, fontWeight: 800, textAnchor: 'middle', ...a })}>${text}</text>`;

/**
 * Numbers the ids of clips and gradients from 0 in each drawing, so that its file doesn't change with others.
 */
const counted = (what) => {
  // Ids are numbered by first appearance, with one count for both kinds: clip7, fade3, clip7
  // become clip0, fade1, clip0. A definition and its url reference thus keep matching.
  const ids = [];
  return what.replace(/(clip|fade)\d+/g, (id, kind) => {
    if (!ids.includes(id)) ids.push(id);
    return `${kind}${ids.indexOf(id)}`;
  });
};

/**
 * The view box keeps the unscaled size, so scale changes only the pixel size: 200 at 1.2 gives
 * 240. The font stays outside counted, whose pattern could otherwise match and change letters
 * inside its base64 data.
 */
export const svg = (w, h, what, { x = 0, y = 0, scale = 1 } = {}) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${Math.round(w * scale)}" height="${Math.round(h * scale)}" viewBox="${x} ${y} ${w} ${h}">${what.includes('<text') ? fontFace() : ''}${counted(what)}</svg>`;

export const shade = (x, y, rx, ry = rx * 0.1) => oval(x, y, rx, ry, c.ink, { opacity: 0.14 });

export const leaf = (length, fill) =>
  path(
    `M0 0C${n(length * 0.35)} ${n(-length * 0.3)} ${n(length * 0.75)} ${n(-length * 0.25)} ${length} 0C${n(length * 0.75)} ${n(length * 0.18)} ${n(length * 0.35)} ${n(length * 0.2)} 0 0Z`,
    fill,
  );

export const pot = (w, h, fill) =>
  path(
    `M${-w / 2} ${-h}H${w / 2}L${w * 0.37} ${-h * 0.12}Q${w * 0.35} 0 ${w * 0.25} 0H${-w * 0.25}Q${-w * 0.35} 0 ${-w * 0.37} ${-h * 0.12}Z`,
    fill,
  ) +
  rect(-w * 0.57, -h * 1.08, w * 1.14, h * 0.24, 3, fill) +
  rect(-w * 0.57, -h * 0.88, w * 1.14, 3, 0, c.ink, { opacity: 0.12 });

/**
 * Seven leaves fan around -90 degrees, straight up, and the middle ones take more of the sway.
 * Potted leaves start just below the pot's top and are drawn first, so that the pot hides their
 * base.
 */
export const plant = (
  size = 60,
  { sway = 0, potColor = c.brick, colors = [c.green, c.leaf, '#0B7A3E'], bare = false } = {},
) => {
  const leaves = [-155, -132, -112, -90, -68, -48, -25]
    .map((turn, i) =>
      at(0, 0, leaf(size * [0.62, 0.85, 0.95, 1.05, 0.97, 0.82, 0.6][i], colors[i % colors.length]), {
        turn: turn + sway * [0.6, 0.9, 1, 1.1, 1, 0.9, 0.6][i],
      }),
    )
    .join('');
  return bare ? leaves : at(0, -size * 0.5, leaves) + pot(size * 0.62, size * 0.52, potColor);
};

export const palm = (height, { sway = 0, trunk = '#8C6B4A', colors = ['#0B7A3E', c.green, c.leaf] } = {}) => {
  const [x, y] = [height * 0.08 + sway * 0.8, -height];
  const frond = (length, fill) =>
    path(
      `M0 0Q${length * 0.5} ${-length * 0.42} ${length} ${length * 0.2}Q${length * 0.5} ${-length * 0.08} 0 0Z`,
      fill,
    );
  // The left fronds are mirrored and turned by the negative angle. Sway is added after the side is
  // applied, so both sides bend the same way.
  const fronds = [
    [-1, 25],
    [1, 25],
    [-1, -8],
    [1, -8],
    [-1, -42],
    [1, -42],
  ]
    .map(([side, turn], i) =>
      at(0, 0, frond(height * 0.46, colors[i % colors.length]), {
        turn: side * turn + sway * 1.2,
        flip: side < 0,
      }),
    )
    .join('');
  return (
    line(`M0 0Q${-height * 0.04} ${-height * 0.55} ${n(x)} ${n(y)}`, trunk, height * 0.05) +
    at(x, y, fronds + circle(-4, 5, height * 0.025, c.brick) + circle(5, 6, height * 0.025, '#A5532F'))
  );
};

/**
 * The arcs' vertical steps add up to zero, for a width of 100 these are -26 - 7 + 10 + 23, which
 * keeps the base flat. The minus signs between the numbers are literal, so w must be positive.
 */
export const cloud = (w, fill = c.white) =>
  path(
    `M${w * 0.15} 0a${w * 0.13} ${w * 0.13} 0 0 1 ${w * 0.02}-${w * 0.26}a${w * 0.2} ${w * 0.2} 0 0 1 ${w * 0.37}-${w * 0.07}a${w * 0.15} ${w * 0.15} 0 0 1 ${w * 0.25} ${w * 0.1}a${w * 0.12} ${w * 0.12} 0 0 1 ${w * 0.02} ${w * 0.23}Z`,
    fill,
  );

export const sparkle = (r, fill = c.amber) =>
  path(
    `M0 ${-r}Q${r * 0.15} ${-r * 0.15} ${r} 0Q${r * 0.15} ${r * 0.15} 0 ${r}Q${-r * 0.15} ${r * 0.15} ${-r} 0Q${-r * 0.15} ${-r * 0.15} 0 ${-r}Z`,
    fill,
  );
