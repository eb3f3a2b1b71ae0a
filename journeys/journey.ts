import { type BrowserContext, expect, type Locator, type Page, test as base } from '@playwright/test';
import { preview } from 'vite';

import { Backend, sampleLogins } from '../backend/backend';
import { standIn } from '../backend/plugin';
import { zoneAt } from '../backend/rules/zones';

type Role = 'customer' | 'provider' | 'serviceman';

interface Journey {
  /** Server that only this journey uses. */
  backend: Backend;
  /** Opens the app with a sample account signed in. */
  startAs: (role: Role, address?: string) => Promise<void>;
  /** Opens the app in a separate browser, for journeys with several users. */
  phoneOf: (role: Role, address: string) => Promise<Page>;
}

export const test = base.extend<Journey>({
  backend: async ({}, use) => use(new Backend()),

  baseURL: async ({ backend }, use) => {
    const server = await preview({
      configFile: false,
      logLevel: 'silent',
      plugins: [standIn(backend)],
      build: { outDir: process.env.MORVANE_BUILD ?? 'dist' },
      preview: { host: '127.0.0.1', port: 0 },
    });
    await use(server.resolvedUrls?.local[0]);
    await server.close();
  },

  // An uncaught error in the app fails the journey, and so does a script that the page's policy blocks.
  page: async ({ page, backend }, use) => {
    const errors: (Error | string)[] = [];
    page.on('pageerror', (error) => errors.push(error));
    page.on('console', (message) => {
      // The browser blocks event handlers in texts from outside before the app removes them, which is fine.
      if (/^(?!.*event handler).*Content Security Policy/.test(message.text())) errors.push(message.text());
    });
    // The home page has already reminded the customer of this booking.
    await page.addInitScript((id) => {
      // `data:` pages have no storage.
      if (location.protocol === 'data:') return;
      const key = 'last_incomplete_offline_booking_id';
      if (!localStorage.getItem(key)) localStorage.setItem(key, JSON.stringify(id));
    }, unpaidIn(backend)?.id);
    await use(page);
    expect(errors).toEqual([]);
  },

  startAs: async ({ page, backend }, use) => {
    await use(async (role, address = '/') => {
      await isSignedIn(page, backend, role);
      await page.goto(address);
    });
  },

  phoneOf: async ({ browser, backend, baseURL }, use) => {
    const contexts: BrowserContext[] = [];
    const errors: Error[] = [];
    await use(async (role, address) => {
      const context = await browser.newContext({ baseURL, viewport: { width: 390, height: 844 } });
      contexts.push(context);
      const phone = await context.newPage();
      phone.on('pageerror', (error) => errors.push(error));
      await isSignedIn(phone, backend, role);
      await phone.goto(address);
      return phone;
    });
    for (const context of contexts) await context.close();
    expect(errors).toEqual([]);
  },
});

/** Stores the sign-in of a sample account, as after an earlier visit. */
export async function isSignedIn(page: Page, backend: Backend, role: Role) {
  const stored = {
    morvane_token: backend.signIn(role),
    morvane_active_mode: role === 'customer' ? 'customer' : 'provider',
    ...(role === 'serviceman' && { morvane_provider_submode: 'serviceman' }),
  };
  await page.addInitScript((values) => {
    // Only at the first start, so that a sign-out lasts.
    const started = `started with ${values.morvane_token}`;
    if (localStorage.getItem(started)) return;
    localStorage.setItem(started, 'yes');
    for (const [key, value] of Object.entries(values)) localStorage.setItem(key, JSON.stringify(value));
  }, stored);
}

/** Returns the booking of which the home page reminds the customer, since it isn't paid. */
export const unpaidIn = ({ state }: Backend) =>
  state.bookings
    .all()
    .findLast((booking) => booking.payment_method === 'offline_payment' && !booking.offline_payment);

export { expect };

export function loginOf(role: Role) {
  const login = sampleLogins.find((sample) => sample.role === role);
  if (!login) throw new Error(`There is no sample ${role}`);
  return login;
}

/** Fills in the sign-in form that the roles share. */
export async function signIn(page: Page, role: Role) {
  const { phone, password } = loginOf(role);
  await page.getByLabel('ফোন বা ইমেইল').fill(phone);
  await page.getByLabel('পাসওয়ার্ড', { exact: true }).fill(password);
  await page.getByRole('button', { name: 'এগিয়ে যান' }).click();
}

const homes = {
  dhanmondi: { address: 'ধানমন্ডি, ঢাকা', latitude: 23.7461, longitude: 90.3742 },
  /** The area of the sample provider. */
  banani: { address: 'বনানী, ঢাকা', latitude: 23.7937, longitude: 90.4066 },
};

/** Stores the customer's place, as after an earlier visit. */
export async function isAtHome(page: Page, backend: Backend, home: keyof typeof homes = 'dhanmondi') {
  const { address, ...point } = homes[home];
  const place = {
    address,
    house: '১২',
    street: 'রোড ৫',
    lat: String(point.latitude),
    lon: String(point.longitude),
    zone_id: zoneAt(backend.state, point)?.id,
    available_service_count: 12,
  };
  const stored = {
    'initial-language': false,
    corben_user_address: JSON.stringify(place),
  };
  await page.addInitScript((values) => {
    if (localStorage.getItem('corben_user_address')) return;
    for (const [key, value] of Object.entries(values)) localStorage.setItem(key, JSON.stringify(value));
  }, stored);
}

/** Waits until the browser has stored this number of files that the user has chosen. */
export const keepsFiles = (page: Page, count: number) =>
  expect
    .poll(() =>
      page.evaluate(async () => {
        // Opening a missing database would create an empty one.
        if ((await indexedDB.databases()).length === 0) return 0;
        const answerOf = <T>(request: IDBRequest<T>) =>
          new Promise<T>((answer) => request.addEventListener('success', () => answer(request.result)));
        const database = await answerOf(indexedDB.open('morvane-files'));
        const kept = await answerOf(database.transaction('files').objectStore('files').getAll());
        database.close();
        const filesIn = (value: unknown): number => {
          if (value instanceof File || value instanceof ArrayBuffer) return 1;
          const parts = typeof value === 'object' ? Object.values(value ?? {}) : [];
          return parts.reduce<number>((sum, part) => sum + filesIn(part), 0);
        };
        return filesIn(kept);
      }),
    )
    .toBe(count);

/** Waits until the server knows the user's device for pushes. The app sends it after the first page shows. */
export const hearsPushes = (backend: Backend, role: Role) => {
  const phone = sampleLogins.find((login) => login.role === role)?.phone ?? '';
  const account = backend.state.accountBy(phone);
  return expect.poll(() => account && backend.devicesOf(account).size).toBeGreaterThan(0);
};

/**
 * Leaves the app by going back twice. If the second step comes too late, the app only shows its hint again.
 */
export const leaveByBack = (page: Page, outside: Locator) =>
  expect(async () => {
    await page.goBack();
    await expect(page.getByText('বের হতে আবার ব্যাক চাপুন')).toBeVisible();
    await page.goBack();
    await expect(outside).toBeVisible({ timeout: 5000 });
  }).toPass();
