// Draws the pictures, the film and the sounds in public/ from the sources in art/. Needs Chromium and ffmpeg.
// `npm run pictures` makes all of them, `npm run pictures sample/banner` only those whose path contains that text.
import { spawn, spawnSync } from 'node:child_process';
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

import { files } from '../art/files.mjs';
import { paletteImage } from '../art/palette-image.mjs';
import { findChromium } from './chromium.mjs';
import { installPackages } from './ready.mjs';

await installPackages();
const { installChromium, installPrograms } = await import('./install-chromium.mjs');
installChromium();
const { chromium } = await import('@playwright/test');

const root = join(dirname(fileURLToPath(import.meta.url)), '..', 'public');
const wanted = process.argv.slice(2);
/**
 * Several words widen the choice: a job is kept if its path contains at least one of them.
 */
const jobs = files.filter(({ path }) => !wanted.length || wanted.some((word) => path.includes(word)));

const browser = await chromium.launch({ executablePath: findChromium() }).catch(() => undefined);
if (!browser) fail('This needs Chromium: install it, or name it in CHROMIUM.');
const page = await browser.newPage();

const write = (path, bytes) => {
  mkdirSync(dirname(join(root, path)), { recursive: true });
  writeFileSync(join(root, path), bytes);
  console.log(`${path}  ${(bytes.length / 1024).toFixed(1)} KB`);
};

/**
 * Draws an SVG in the browser at the size it declares and returns its RGBA bytes. They travel as
 * base64 because `evaluate` hands its result over in serialized form.
 */
const pixels = async (svg) => {
  const { width, height, data } = await page.evaluate(async (source) => {
    const image = new Image();
    image.src = URL.createObjectURL(new Blob([source], { type: 'image/svg+xml' }));
    await image.decode();
    const canvas = Object.assign(document.createElement('canvas'), {
      width: image.width,
      height: image.height,
    });
    const context = canvas.getContext('2d');
    context.drawImage(image, 0, 0);
    const bytes = context.getImageData(0, 0, image.width, image.height).data;
    let text = '';
    // Spreading a whole picture into one call could exceed the engine's limit on arguments. A
    // picture of 100 × 100 pixels has 40,000 bytes, so it takes two rounds: 32,768 and 7,232.
    for (let i = 0; i < bytes.length; i += 32768)
      text += String.fromCharCode(...bytes.subarray(i, i + 32768));
    return { width: image.width, height: image.height, data: btoa(text) };
  }, svg);
  return { width, height, data: Buffer.from(data, 'base64') };
};

const makers = {
  async png({ path, svg, colors = 64 }) {
    write(path, paletteImage(await pixels(svg()), colors));
  },
  async photo({ path, svg, quality = 0.7 }) {
    const address = await page.evaluate(
      async ([source, type, q]) => {
        const image = new Image();
        // Without the encoding, a `#` in the source, as in a colour, would end the address early.
        image.src = `data:image/svg+xml,${encodeURIComponent(source)}`;
        await image.decode();
        const canvas = Object.assign(document.createElement('canvas'), {
          width: image.width,
          height: image.height,
        });
        canvas.getContext('2d').drawImage(image, 0, 0);
        return canvas.toDataURL(type, q);
      },
      [svg(), path.endsWith('.webp') ? 'image/webp' : 'image/jpeg', quality],
    );
    write(path, Buffer.from(address.split(',')[1], 'base64'));
  },
  async film({ path, frame, width, height, seconds, rate, quality }) {
    installPrograms({ ffmpeg: 'ffmpeg' });
    // `installPrograms` doesn't report whether it succeeded, so ffmpeg is tried here before the
    // encoder depends on it.
    if (spawnSync('ffmpeg', ['-version']).error) fail('The film needs ffmpeg: install it.');
    await page.setViewportSize({ width, height });
    await page.setContent('<body style="margin:0">');
    mkdirSync(dirname(join(root, path)), { recursive: true });
    const encoder = spawn(
      'ffmpeg',
      [
        '-y',
        '-v',
        'error',
        '-f',
        'image2pipe',
        '-framerate',
        rate,
        '-i',
        '-',
        '-an',
        '-c:v',
        'libx264',
        '-profile:v',
        'main',
        '-preset',
        'veryslow',
        '-tune',
        'animation',
        '-crf',
        quality,
        '-g',
        rate * seconds,
        '-pix_fmt',
        'yuv420p',
        '-movflags',
        '+faststart',
        join(root, path),
      ].map(String),
      { stdio: ['pipe', 'inherit', 'inherit'] },
    );
    // Listens before the first frame is sent: if ffmpeg quit during the loop, a later listener
    // would miss the event and wait forever.
    const ended = new Promise((resolve) => encoder.on('close', resolve));
    // Progress runs from 0 to just below 1: 4 seconds at a rate of 25 give 100 frames, the last at
    // 0.99.
    for (let i = 0; i < rate * seconds; i++) {
      await page.evaluate((source) => (document.body.innerHTML = source), frame(i / (rate * seconds)));
      const shot = await page.screenshot({ type: 'jpeg', quality: 100 });
      // A false result means that the pipe's buffer is full; waiting for `drain` keeps frames from
      // piling up in memory.
      if (!encoder.stdin.write(shot)) await new Promise((resolve) => encoder.stdin.once('drain', resolve));
    }
    // ffmpeg completes the film only once its input ends, so `ended` must be awaited after this.
    encoder.stdin.end();
    if (await ended) fail(`ffmpeg could not write ${path}.`);
    console.log(path);
  },
  text: ({ path, text }) => write(path, Buffer.from(text())),
  bytes: ({ path, bytes }) => write(path, bytes()),
};

// Jobs take turns because they share one page, whose size and content a film replaces.
for (const job of jobs) await makers[job.kind](job);
await browser.close();

function fail(message) {
  console.error(message);
  process.exit(1);
}
