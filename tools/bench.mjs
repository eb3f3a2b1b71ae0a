// `npm run bench`: how heavy and how fast the built app is, on a processor slowed four times.
import { mkdtempSync, rmSync } from 'node:fs';
import { availableParallelism, loadavg, tmpdir } from 'node:os';
import { join } from 'node:path';

import { installPackages } from './ready.mjs';

await installPackages();
const { installChromium } = await import('./install-chromium.mjs');
installChromium();
const { chromium } = await import('@playwright/test');
const { build, preview } = await import('vite');
const { findChromium } = await import('./chromium.mjs');
const { weightsOf } = await import('./weights.mjs');

const rounds = 5;
if (loadavg()[0] > availableParallelism()) console.log('This computer is busy: times come out too long.');
const outDir = mkdtempSync(join(tmpdir(), 'morvane-bench-'));
const { output } = await build({ logLevel: 'error', build: { outDir } });
const bundle = Object.fromEntries(output.map((file) => [file.fileName, file]));
const server = await preview({
  logLevel: 'error',
  build: { outDir },
  preview: { host: '127.0.0.1', port: 0 },
});
const address = server.resolvedUrls?.local[0] ?? '';
const { backend } = server.config.plugins.find((plugin) => plugin.name === 'stand-in').api;
const browser = await chromium.launch({ executablePath: findChromium() });

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];
const show = (what, value, unit, bar) =>
  console.log(
    `${Math.round(value) <= bar ? 'ok  ' : 'OVER'}  ${what.padEnd(58)} ${value.toFixed(0).padStart(6)} ${unit}  (${bar} ${unit})`,
  );

async function open({ as, on3G = false, slowed = true } = {}) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    locale: 'bn-BD',
    timezoneId: 'Asia/Dhaka',
  });
  const page = await context.newPage();
  const browserTools = await context.newCDPSession(page);
  if (slowed) await browserTools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  if (on3G) {
    const speed = { downloadThroughput: 200_000, uploadThroughput: 94_000, latency: 150, offline: false };
    await browserTools.send('Network.emulateNetworkConditions', speed);
  }
  if (as) {
    const place = {
      address: 'ধানমন্ডি, ঢাকা',
      lat: '23.7461',
      lon: '90.3742',
      zone_id: [...backend.state.zones.all()][0]?.id,
    };
    const stored = {
      morvane_token: backend.signIn(as),
      morvane_active_mode: as,
      corben_user_address: JSON.stringify(place),
      'initial-language': false,
    };
    await page.addInitScript((values) => {
      // Only before the first page: after it, the app has stored its own values.
      if (localStorage.length > 0) return;
      for (const [key, value] of Object.entries(values)) localStorage.setItem(key, JSON.stringify(value));
    }, stored);
  }
  return { context, page };
}

/** Returns the longest frame while a gesture scrolls for three seconds. A script would take time itself. */
async function longestFrame(page) {
  const finger = await page.context().newCDPSession(page);
  const longest = [];
  for (let round = 0; round < rounds; round++) {
    // On a busy computer, the last round may have scrolled past the rows that are drawn.
    await page.locator('article').first().waitFor();
    await page.evaluate(() => {
      [...document.querySelectorAll('article')].at(-1).closest('.overflow-y-auto').scrollTop = 0;
      const frames = (globalThis.frames = { slowest: 0, last: performance.now() });
      const next = (now) => {
        frames.slowest = Math.max(frames.slowest, now - frames.last);
        frames.last = now;
        if (globalThis.frames === frames) requestAnimationFrame(next);
      };
      requestAnimationFrame(next);
    });
    await finger.send('Input.synthesizeScrollGesture', {
      x: 190,
      y: 600,
      yDistance: -9000,
      speed: 3000,
      // This browser ignores the gesture if its source is 'touch'.
      gestureSourceType: 'mouse',
    });
    longest.push(
      await page.evaluate(() => {
        const { slowest } = globalThis.frames;
        globalThis.frames = undefined;
        return slowest;
      }),
    );
  }
  await finger.detach();
  return median(longest);
}

/**
 * Measures first visits with an empty cache: the times until `seen` and `usable`, and the result of `after`.
 */
async function firstVisit(path, { seen, usable = seen, after }) {
  const times = [];
  for (let round = 0; round < rounds; round++) {
    const { context, page } = await open({ on3G: true });
    const start = Date.now();
    await page.goto(address + path, { waitUntil: 'commit' });
    await page.locator(seen).first().waitFor();
    const time = { seen: Date.now() - start };
    await page.locator(usable).waitFor();
    time.usable = Date.now() - start;
    time.after = await after?.(page);
    times.push(time);
    await context.close();
  }
  return (what) => median(times.map((time) => time[what]));
}

for (const { what, kilobytes, bar } of weightsOf(bundle))
  show(`JavaScript ${what} (gzip)`, kilobytes, 'KB', bar);

const chooser = await firstVisit('', {
  seen: 'text=বায়ার',
  // The button in the HTML file only remembers a tap. The one of the running app is in `[data-page]`.
  usable: '[data-page] >> text=বায়ার',
  after: async (page) => {
    await page.waitForTimeout(5000);
    const start = Date.now();
    await page.getByText('বায়ার').click();
    await page.locator('form:visible').waitFor();
    return Date.now() - start;
  },
});
show('first visit over 3G until the role chooser is seen', chooser('seen'), 'ms', 600);
show('                       until it can be used', chooser('usable'), 'ms', 2000);
show('tap from there to the sign-in form', chooser('after'), 'ms', 300);

/** Measures a first visit by a link, until `seen` shows. */
async function link(path, seen) {
  const times = [];
  for (let round = 0; round < rounds; round++) {
    const { context, page } = await open({ on3G: true });
    await page.goto(address + path, { waitUntil: 'commit' });
    // The page checks this in each frame. Checking from here takes up to half a second longer.
    const shown = await page.waitForFunction(
      (selector) => document.querySelector(selector)?.checkVisibility() && performance.now(),
      seen,
      { polling: 'raf' },
    );
    times.push(await shown.jsonValue());
    await context.close();
  }
  return median(times);
}
show('first visit over 3G until a linked page shows', await link('sign-in', '[data-page] form'), 'ms', 2600);
const booking = await link('provider-app/booking-details', '[data-page] form');
show("            until a provider's link asks for the sign-in", booking, 'ms', 2000);
const question = await link('service/ac-repair', '#still button, [data-page] main button');
show("            until a service's link asks for the place", question, 'ms', 1200);

// The home page has loaded when its services show.
const home = 'article:visible';
const first = await open({ as: 'customer' });
await first.page.goto(address);
await first.page.locator(home).first().waitFor();
// The browser reports these times by itself. Polling for the elements would slow the app down.
await first.page.addInitScript(() => {
  const times = (globalThis.times = {});
  new PerformanceObserver((list) => {
    // `element` is missing if the saved HTML of the page (`#still`) has already been removed.
    const isHome = ({ element, url }) =>
      element ? element.closest('#still, [data-page]') : !url.includes('logo');
    times.seen ??= list.getEntries().find(isHome)?.renderTime;
  }).observe({ type: 'largest-contentful-paint', buffered: true });
  new MutationObserver(() => {
    if (document.querySelector('#app article') && !document.querySelector('#still'))
      times.usable ??= performance.now();
  }).observe(document, { childList: true, subtree: true });
});
// The app stores the responses and the page's HTML a moment after they show.
await first.page.waitForTimeout(6000);
const starts = [];
for (let round = 0; round < rounds; round++) {
  await first.page.goto(address, { waitUntil: 'commit' });
  await first.page.waitForTimeout(4000);
  starts.push(await first.page.evaluate(() => globalThis.times));
}
const secondStart = (what) => median(starts.map((times) => times[what]));
show('second start until home is seen', secondStart('seen'), 'ms', 500);
show('             until it can be used', secondStart('usable'), 'ms', 800);
show('longest frame while home scrolls, its carousels running', await longestFrame(first.page), 'ms', 50);

await first.page.goto(`${address}home?page=menu`);
await first.page.getByText('সার্ভিস এলাকা').waitFor();
const taps = [];
for (let round = 0; round <= rounds; round++) {
  taps.push(
    await first.page.evaluate(async () => {
      const pages = () => document.querySelectorAll('[data-page]').length;
      const frame = () => new Promise((drawn) => requestAnimationFrame(drawn));
      const before = pages();
      const entry = [...document.querySelectorAll('button, a')].find(
        (element) => element.textContent === 'সার্ভিস এলাকা',
      );
      const start = performance.now();
      entry.click();
      while (pages() === before) await frame();
      await frame();
      return performance.now() - start;
    }),
  );
  await first.page.goBack();
  await first.page.waitForTimeout(300);
}
// The first tap also loaded the screen's code, so it doesn't count.
show('tap to next page drawn', median(taps.slice(1)), 'ms', 100);

await first.page.route('**/api/v1/customer/service?*', async (route) => {
  const answer = await (await route.fetch()).json();
  const some = answer.content.data;
  const data = Array.from({ length: 1000 }, (_, number) => ({
    ...some[number % some.length],
    id: `service-${number}`,
    thumbnail_full_path: `${some[number % some.length].thumbnail_full_path}?number=${number}`,
  }));
  await route.fulfill({ json: { ...answer, content: { data, current_page: 1, last_page: 1, total: 1000 } } });
});
for (const width of [390, 1300]) {
  await first.page.setViewportSize({ width, height: 844 });
  await first.page.goto(`${address}services`);
  await first.page.locator('article').first().waitFor();
  // The app stores the response a moment later. A response as long as this one exists only here.
  await first.page.waitForTimeout(4000);
  const what = `longest frame while 1,000 services scroll, ${width} px wide`;
  show(what, await longestFrame(first.page), 'ms', 50);
}

await browser.close();
await server.close();
rmSync(outDir, { recursive: true });
