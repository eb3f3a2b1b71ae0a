import type { Page } from '@playwright/test';

import { expect, test } from './journey';

const bridge = 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js';

interface Call {
  callbackId: string;
  pluginId: string;
  methodName: string;
  options: { eventName?: string };
}

interface Device {
  left: boolean;
  fire: (plugin: string, event: string, data: object) => void;
}

/** A phone around the page: Capacitor's own bridge script, and a table of answers in the place of Android. */
async function onAndroid(page: Page) {
  await page.addInitScript(() => {
    const methods = (...names: string[]) => names.map((name) => ({ name, rtype: 'promise' }));
    const listening = [{ name: 'addListener' }, { name: 'removeListener' }];
    const plugin = (name: string, ...own: string[]) => ({
      name,
      methods: [...listening, ...methods(...own)],
    });
    const listeners: Call[] = [];
    const device: Device = {
      left: false,
      fire(pluginId, eventName, data) {
        for (const call of listeners)
          if (call.pluginId === pluginId && call.options.eventName === eventName) answer(call, data, true);
      },
    };
    const answer = (call: Call, data: object, save = false) => {
      const { fromNative } = (
        globalThis as unknown as { Capacitor: { fromNative: (result: object) => void } }
      ).Capacitor;
      fromNative({ ...call, success: true, save, data });
    };
    const androidBridge = {
      postMessage(text: string) {
        const call = JSON.parse(text) as Call;
        if (call.methodName === 'addListener') listeners.push(call);
        else if (call.methodName === 'exitApp') device.left = true;
        else setTimeout(() => answer(call, {}));
      },
    };
    const PluginHeaders = [
      plugin('App', 'exitApp'),
      plugin(
        'FirebaseMessaging',
        'getToken',
        'subscribeToTopic',
        'unsubscribeFromTopic',
        'requestPermissions',
      ),
      plugin('FirebaseAuthentication', 'signInWithPhoneNumber', 'signOut'),
      plugin('LocalNotifications', 'schedule', 'createChannel'),
      plugin('SecureStorage', 'internalGetItem', 'internalSetItem', 'internalRemoveItem'),
    ];
    Object.assign(globalThis, { androidBridge, device, Capacitor: { PluginHeaders } });
  });
  await page.addInitScript({ path: bridge });
  const fire = (plugin: string, event: string, data: object = {}) =>
    page.evaluate(
      ([plugin, event, data]) =>
        (globalThis as unknown as { device: Device }).device.fire(plugin, event, data),
      [plugin, event, data] as const,
    );
  const hasLeft = () => page.evaluate(() => (globalThis as unknown as { device: Device }).device.left);
  return { fire, hasLeft, pressBack: () => fire('App', 'backButton') };
}

test("Android's back key closes the dialog, the page and then the app", async ({ page }) => {
  const phone = await onAndroid(page);
  await page.goto('/');
  const chooser = page.getByRole('button', { name: 'বায়ার' });
  await chooser.click();
  await page.getByRole('button', { name: /\+880/ }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await phone.pressBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await phone.pressBack();
  await expect(chooser).toBeVisible();
  expect(await phone.hasLeft()).toBe(false);
  await phone.pressBack();
  await expect.poll(phone.hasLeft).toBe(true);
});

test('a link opens its page, in the app that runs and in one that starts', async ({ page }) => {
  const phone = await onAndroid(page);
  const open = (path: string) => phone.fire('App', 'appUrlOpen', { url: `https://morvane.example${path}` });
  await page.goto('/');
  await expect(page.getByRole('button', { name: 'বায়ার' })).toBeVisible();
  await expect(async () => {
    await open('/about-us');
    await expect(page.getByRole('heading', { name: 'আমাদের সম্পর্কে' })).toBeVisible({ timeout: 1000 });
  }).toPass();
  await open('/refund-policy');
  await expect(page.getByRole('heading', { name: 'টাকা ফেরতের নীতি' })).toBeVisible();
  await phone.pressBack();
  await expect(page.getByRole('heading', { name: 'আমাদের সম্পর্কে' })).toBeVisible();
});

test("the phone's own service sends the code, and the server checks it", async ({ page, backend }) => {
  const phone = await onAndroid(page);
  const number = '+8801711000001';
  backend.configuration('customer').firebase_otp_verification = 1;
  backend.phoneVerifications.add(`sending-1 ${number}`);
  const code = backend.codes.issue(number);
  await page.goto('/sign-in');
  await page.getByRole('button', { name: 'ওটিপি দিয়ে সাইন ইন করুন' }).click();
  await page.getByLabel('ফোন নম্বর').fill(number);
  await page.getByRole('button', { name: 'কোড পাঠান' }).click();
  await expect(async () => {
    await phone.fire('FirebaseAuthentication', 'phoneCodeSent', { verificationId: 'sending-1' });
    await expect(page.getByRole('heading', { name: 'কোড যাচাই' })).toBeVisible({ timeout: 500 });
  }).toPass();
  await page.getByLabel('কোড যাচাই').fill(code);
  await page.getByRole('button', { name: 'যাচাই করুন' }).click();
  await expect.poll(() => page.evaluate(() => localStorage.getItem('morvane_token'))).toBeTruthy();
  const sent = backend.requests.findLast(({ path }) => path.endsWith('/firebase-auth-verify'));
  expect(sent?.body).toMatchObject({ sessionInfo: 'sending-1', phoneNumber: number, user_type: 'customer' });
});
