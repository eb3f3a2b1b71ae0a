import { drawn } from './icons.mjs';
import { at, c, circle, line, path, svg } from './kit.mjs';

// Icons on a coloured background.

/** Draws a white sign in a coloured disc, for dialogs. */
export const disc = (color, sign, size = 300) =>
  svg(60, 60, circle(30, 30, 29, color, { opacity: 0.16 }) + circle(30, 30, 21, color) + at(30, 30, sign), {
    scale: size / 60,
  });
export const glyph = (d, width = 3) => line(d, c.white, width);

/**
 * Draws a large, light icon of what is missing, for empty pages. In dark mode, the app tints some of them.
 */
export const empty = (what, size = 260) =>
  svg(
    60,
    60,
    path('M30 3C46 1 58 12 57 28C57 45 47 57 31 57C14 58 3 47 3 31C2 15 13 4 30 3Z', c.green, {
      opacity: 0.12,
    }) +
      at(13.8, 13.8, drawn(what, { weight: 1.15 }), { scale: 1.35 }) +
      line('M7 15v4M5 17h4M51 43v4M49 45h4', c.orange, 1.3) +
      circle(50, 12, 1.6, 'none', { stroke: c.green, strokeWidth: 1.1 }) +
      circle(10, 46, 1.2, c.green),
    { scale: size / 60 },
  );
