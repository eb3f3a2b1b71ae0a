// `npm run bench`: how heavy and how fast the built app is, on a processor slowed four times.
import { mkdtempSync, rmSync } from 'node:fs';
import { availableParallelism, loadavg, tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';

import { installPackages } from './ready.mjs';

installPackages();
const { installChromium } = await import('./install-chromium.mjs');
installChromium();
const { chromium } = await import('@playwright/test');
const { build, preview } = await import('vite');
const { findChromium } = await import('./chromium.mjs');

const rounds = 5;
if (loadavg()[0] > availableParallelism()) console.log('This computer is busy: times come out too long.');
const outDir = mkdtempSync(join(tmpdir(), 'morvane-bench-'));
await build({ logLevel: 'error', build: { outDir } });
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
      for (const [key, value] of Object.entries(values)) localStorage.setItem(key, JSON.stringify(value));
    }, stored);
  }
  return { context, page };
}

/** On a fast processor, so that nothing counts which only comes in the first idle moment. */
async function kilobytesBefore(shown, who) {
  const { context, page } = await open({ ...who, slowed: false });
  const scripts = [];
  page.on('response', (response) => {
    if (response.request().resourceType() !== 'script' || response.url().includes('worker')) return;
    scripts.push(
      response.body().then(
        (body) => gzipSync(body).length,
        () => 0,
      ),
    );
  });
  await page.goto(address, { waitUntil: 'commit' });
  await page.locator(shown).first().waitFor();
  const sizes = await Promise.all(scripts);
  await context.close();
  return sizes.reduce((sum, size) => sum + size, 0) / 1000;
}

/** Scrolls down for three seconds, several times. */
async function longestFrame(page) {
  const longest = [];
  for (let round = 0; round < rounds; round++) {
    // On a busy computer the last round may have run ahead of the rows.
    await page.locator('article').first().waitFor();
    longest.push(
      await page.evaluate(async () => {
        const frame = () => new Promise((drawn) => requestAnimationFrame(drawn));
        const box = [...document.querySelectorAll('article')].at(-1).closest('.overflow-y-auto');
        box.scrollTop = 0;
        let last = await frame();
        const start = last;
        let slowest = 0;
        while (last - start < 3000) {
          const now = await frame();
          slowest = Math.max(slowest, now - last);
          box.scrollTop += 3 * (now - last);
          last = now;
        }
        return slowest;
      }),
    );
  }
  return median(longest);
}

/** Each time with an empty cache. */
async function firstVisit(path, shown) {
  const times = [];
  for (let round = 0; round < rounds; round++) {
    const { context, page } = await open({ on3G: true });
    const start = Date.now();
    await page.goto(address + path, { waitUntil: 'commit' });
    await page.locator(shown).waitFor();
    times.push(Date.now() - start);
    await context.close();
  }
  return median(times);
}

const chooser = 'text=বায়ার';
// Home shows once its services do.
const home = 'article:visible';
const linked = 'form:visible';
show('JavaScript before the role chooser shows (gzip)', await kilobytesBefore(chooser), 'KB', 110);
show(
  "JavaScript before the customer's home shows (gzip)",
  await kilobytesBefore(home, { as: 'customer' }),
  'KB',
  200,
);
show(
  "JavaScript before the provider's dashboard shows (gzip)",
  await kilobytesBefore('main:visible', { as: 'provider' }),
  'KB',
  200,
);
show('first visit over 3G until the role chooser shows', await firstVisit('', chooser), 'ms', 2000);
show('first visit over 3G until a linked page shows', await firstVisit('sign-in', linked), 'ms', 3000);

const first = await open({ as: 'customer' });
await first.page.goto(address);
await first.page.locator(home).first().waitFor();
// The answers are stored a moment later.
await first.page.waitForTimeout(6000);
const starts = [];
for (let round = 0; round < rounds; round++) {
  await first.page.waitForTimeout(1000);
  const start = Date.now();
  await first.page.goto(address, { waitUntil: 'commit' });
  await first.page.locator(home).first().waitFor();
  starts.push(Date.now() - start);
}
show('second start to home from stored answers', median(starts), 'ms', 800);
await first.page.waitForTimeout(3000);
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
// The first one fetched the screen's code.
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
  // The answer is stored a moment later; so long a one comes in a bench only.
  await first.page.waitForTimeout(4000);
  const what = `longest frame while 1,000 services scroll, ${width} px wide`;
  show(what, await longestFrame(first.page), 'ms', 50);
}

await browser.close();
await server.close();
rmSync(outDir, { recursive: true });
