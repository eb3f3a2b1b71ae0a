/*
 * Lists the pictures, the film and the sound as plain records and writes nothing itself. `kind`
 * tells which fields a record has: a PNG has a number of colours, a photo a quality, and a film
 * also a size, length and frame rate. The content sits behind a function, so whoever reads the
 * list asks for it file by file, though many drawings are already made by then.
 */
import { chime } from './chime.mjs';
import { customerPictures, placeholder } from './customer.mjs';
import { c, rect, svg } from './kit.mjs';
import { mark, wordmark } from './logo.mjs';
import { movingPin, restingPin } from './pin-animation.mjs';
import { samplePictures } from './samples.mjs';
import { street, wideStreet } from './street.mjs';
import { providerPictures, servicemanPictures } from './work.mjs';

// All files that `npm run pictures` creates, with their drawings.

const icon = (size) => () =>
  svg(
    512,
    512,
    rect(0, 0, 512, 512, 0, c.brand) +
      `<g transform="translate(137 366) scale(2.6)">${mark(c.white, c.orange)}</g>`,
    { scale: size / 512 },
  );

/**
 * Turns a table of [drawing, colours] into records, so `cart` in the customer table becomes
 * `assets/customer/images/cart.png`. The `svg` in the callback is a finished drawing and hides the
 * imported function.
 */
const pngs = (folder, pictures) =>
  Object.entries(pictures).map(([name, [svg, colors]]) => ({
    kind: 'png',
    path: `assets/${folder}/images/${name}.png`,
    svg: () => svg,
    colors,
  }));

export const files = [
  {
    kind: 'film',
    path: 'assets/branding/mode_select_bg.mp4',
    // Ten seconds at 24 frames make 240 frames, so this function must stay quick.
    frame: (t) => svg(720, 1280, street(t)),
    width: 720,
    height: 1280,
    seconds: 10,
    rate: 24,
    quality: 29,
  },
  {
    kind: 'photo',
    path: 'assets/branding/mode_select_bg.webp',
    // The still uses t = 0, so it shows the same street as the film does at that time.
    svg: () => svg(720, 1280, street(0)),
    quality: 0.6,
  },
  // An SVG is small, and sharp in a window of any size.
  { kind: 'text', path: 'assets/branding/mode_select_wide.svg', text: () => svg(1600, 900, wideStreet()) },
  { kind: 'png', path: 'assets/customer/logo.png', svg: () => wordmark(c.green, c.orange, 1.43), colors: 16 },
  {
    kind: 'png',
    path: 'assets/customer/logo_white_dot.png',
    svg: () => wordmark(c.white, c.orange, 1.43),
    colors: 16,
  },
  ...pngs('customer', customerPictures),
  { kind: 'photo', path: 'assets/customer/images/placeholder.jpg', svg: () => placeholder, quality: 0.85 },
  ...pngs('provider', providerPictures),
  ...pngs('provider/serviceman', servicemanPictures),
  { kind: 'text', path: 'assets/customer/json/map-picker-1.json', text: movingPin },
  { kind: 'text', path: 'assets/customer/json/map-picker-2.json', text: restingPin },
  ...Object.entries(samplePictures).map(([name, svg]) => ({
    kind: 'png',
    path: `assets/sample/${name}.png`,
    svg: () => svg,
    colors: /^(banner|cover)/.test(name) ? 16 : 48,
  })),
  { kind: 'bytes', path: 'assets/notification.wav', bytes: chime },
  { kind: 'text', path: 'icon.svg', text: icon(512) },
  { kind: 'png', path: 'icon-192.png', svg: icon(192), colors: 16 },
  { kind: 'png', path: 'icon-512.png', svg: icon(512), colors: 16 },
];
