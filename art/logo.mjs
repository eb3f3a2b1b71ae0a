/*
 * Draws the M mark and the whole word from stroked lines, both with the same dot over the M;
 * wordmark wraps its result in an svg, mark returns bare markup.
 */
import { circle, line, svg } from './kit.mjs';

// The letters are lines, not text. The M is two roofs with a person between them.
const weight = 20;
const letters = [
  ['M0 0V-92L46 -34L92 -92V0', 92],
  ['M0 -32a32 32 0 1 0 64 0a32 32 0 1 0 -64 0', 64],
  ['M0 0V-64M0 -34Q2 -62 32 -63', 32],
  ['M0 -63L29 -1L58 -63', 58],
  ['M0 -32a32 32 0 1 0 64 0a32 32 0 1 0 -64 0M64 -64V0', 64],
  ['M0 0V-64M0 -32a28 31 0 0 1 56 0V0', 56],
  ['M2 -31H63A32 32 0 1 0 47 -4', 63],
];
/**
 * Distances between the centre lines of strokes: with strokes 20 wide, 34 leaves 14 visible. The
 * second letter starts at 92 + 34 = 126.
 */
const gaps = [34, 32, 24, 26, 36, 33, 0];

export const mark = (color, dot) =>
  line('M0 0V-92L46 -34L92 -92V0', color, weight) + circle(46, -88, 13.5, dot);

export const wordmark = (color, dot, scale) => {
  let x = 0;
  const drawn = letters
    .map(([d, width], i) => {
      const letter = `<g transform="translate(${x} 0)">${line(d, color, weight)}</g>`;
      x += width + gaps[i];
      return letter;
    })
    .join('');
  return svg(x + weight + 4, 92 + weight + 10, drawn + circle(46, -88, 13.5, dot), {
    x: -weight / 2 - 2,
    y: -92 - weight / 2 - 5,
    scale,
  });
};
