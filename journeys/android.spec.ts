/*
 * Runs the app in a browser page that behaves like an Android phone, and checks what depends on
 * the phone: the back key, links, sign-in codes, pushes, stored passwords, payment pages and
 * restarts. `onAndroid` has to come before the first page load, because it installs scripts that
 * run at each load. The app's plugin calls go through Capacitor's bridge to answers defined there,
 * and tests send events the other way with `fire` and read the calls with `done`. `endApp` plays a
 * restart, after which the phone's state begins anew while the browser's local storage stays.
 */
import type { BrowserContext, Page } from '@playwright/test';

import { moveWallet } from '../backend/rules/money';
import settings from '../capacitor.config.json' with { type: 'json' };
import { pause } from '../src/platform/pause';
import { expect, isAtHome, loginOf, signIn, test, unpaidIn } from './journey';

const bridge = 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js';

/**
 * A message as the bridge posts it. The `callbackId` leads a response or an event back to the
 * promise or listener that waits for it in the page.
 */
interface Call {
  callbackId: string;
  pluginId: string;
  methodName: string;
  options: Record<string, unknown>;
}

/**
 * The side of the phone that tests reach as `globalThis.device`. It lives in the page, so each
 * load starts with an empty `done` and no listeners.
 */
interface Device {
  /** Successful calls of the app. */
  done: Call[];
  /**
   * Passes an event to the listeners of that plugin and event name. If there are none, the event
   * waits for one, except those of the in-app browser.
   */
  fire: (plugin: string, event: string, data: object) => void;
}

interface Phone {
  /** For each time that the user refuses the location: whether Android says that it will ask again. */
  willAsk?: boolean[];
  /** Whether the app contains the settings of its Firebase project. Sign-in and messages need them. */
  hasFirebase?: boolean;
  /** Values in the phone's secure storage. */
  keeps?: Record<string, string>;
  /** Browser in which payment pages open. Without it, they can't open. */
  above?: BrowserContext;
}

/** Plays an Android phone for the page: with Capacitor's own bridge script, and responses of its plugins. */
async function onAndroid(page: Page, { willAsk = [], hasFirebase = true, keeps = {}, above }: Phone = {}) {
  // The providers come from the app's real Capacitor settings, so a sign-in method that is missing
  // there fails in these tests too. Undefined stands for an app without Firebase.
  const signInWith = hasFirebase ? settings.plugins.FirebaseAuthentication.providers : undefined;
  const about = { signInWith, willAsk, keeps };
  if (above) await showAbove(page, above);
  // This function runs inside the page, so it can use nothing of this module but the values in
  // `about`, which are copied for it. They are copied anew at each load: a reload brings back the
  // token "phone" and the full `willAsk` list.
  await page.addInitScript(({ signInWith, willAsk, keeps }) => {
    // An answer that is an Error rejects the app's call. One that returns nothing counts as a
    // success with an empty result.
    type Answer = (options: Record<string, unknown>) => object | Error | void;
    const signsIn = (name: string, provider: string) => () =>
      signInWith?.includes(provider) ? {} : new Error(`${name} sign-in provider is not enabled.`);
    let token = 'phone';
    const plugins: Record<string, Record<string, Answer>> = {
      App: { exitApp: () => {} },
      FirebaseMessaging: {
        getToken: () => ({ token }),
        // Firebase replaces the token only later.
        deleteToken: () => void setTimeout(() => (token += ' anew'), 1500),
        subscribeToTopic: () => {},
        unsubscribeFromTopic: () => {},
        requestPermissions: () => ({ receive: 'granted' }),
      },
      FirebaseAuthentication: {
        signInWithPhoneNumber: signsIn('Phone', 'phone'),
        signInWithGoogle: signsIn('Google', 'google.com'),
        signOut: () => {},
      },
      LocalNotifications: {
        removeAllDeliveredNotifications: () => {},
        createChannel: ({ id, name }) => (id && name ? {} : new Error('Channel missing identifier or name')),
        // A notification that leaves out `isExactNotification` counts as exact as well. A single
        // one of that kind fails the whole call, even if the others say false.
        schedule: ({ notifications }) =>
          (notifications as { isExactNotification?: boolean }[]).some(
            (one) => one.isExactNotification !== false,
          )
            ? new Error('The user is in "Alarms & reminders" now')
            : { notifications },
      },
      InAppBrowser: {
        openInWebView({ url, options }) {
          if (!/^https?:/.test(String(url)) || !options)
            return new Error("The input parameters aren't valid.");
          // `openAbove` exists only if the test gave a browser for payment pages. The call
          // succeeds without waiting for the page to load, and the loaded URL follows later as an
          // event.
          return 'openAbove' in globalThis
            ? void openAbove(String(url))
            : new Error("The WebView couldn't open it");
        },
        close: () => void closeAbove(),
      },
      Phone: {
        share: ({ text }) => (text ? {} : new Error('Nothing to share')),
        // Each question uses up one entry of the list. Once the list is empty, the value is
        // undefined.
        willAskForPosition: () => ({ value: willAsk.shift() }),
        openSettings: () => {},
      },
      SystemBars: { setStyle: () => {} },
      SecureStorage: {
        // The app's key arrives with a prefix, which is cut off so that tests can name the bare
        // key: "capacitor-storage_corben_user_number" finds `corben_user_number`. An unknown key
        // gives undefined data.
        internalGetItem: ({ prefixedKey }) => ({
          data: keeps[String(prefixedKey).replace('capacitor-storage_', '')],
        }),
        // Nothing is stored or removed here. Tests can see in `done` that the app asked for it,
        // but a later read still returns what `keeps` holds.
        internalSetItem: () => {},
        internalRemoveItem: () => {},
      },
    };
    // Has to happen before the plugin headers are built from `plugins` below. The sign-in plugin
    // then doesn't exist for the app, while the messaging plugin does exist and fails in each of
    // these methods.
    if (!signInWith) {
      delete plugins.FirebaseAuthentication;
      const fails = () => new Error('Default FirebaseApp is not initialized');
      const methods = ['getToken', 'deleteToken', 'subscribeToTopic', 'unsubscribeFromTopic'];
      plugins.FirebaseMessaging = Object.fromEntries(methods.map((method) => [method, fails]));
    }
    let listeners: Call[] = [];
    /** Events that no listener has received yet. */
    let kept: [plugin: string, event: string, data: object][] = [];
    const device: Device = {
      done: [],
      fire(pluginId, eventName, data) {
        const hearers = listeners.filter(
          (call) => call.pluginId === pluginId && call.options.eventName === eventName,
        );
        // The third argument keeps the callback in the bridge. Without it, the bridge would forget
        // the listener after its first event.
        for (const call of hearers) answer(call, data, true);
        if (hearers.length === 0 && pluginId !== 'InAppBrowser') kept.push([pluginId, eventName, data]);
      },
    };
    // Hands a result to the bridge as the native side would. The fields of the call go back with
    // it, since the bridge finds the waiting callback by its id.
    const answer = (call: Call, data: object, save = false) => {
      // Looked up at each answer, because `fromNative` is added by the bridge script and isn't
      // there yet when this script runs.
      const { fromNative } = (
        globalThis as unknown as { Capacitor: { fromNative: (result: object) => void } }
      ).Capacitor;
      const error = data instanceof Error ? { message: data.message } : undefined;
      fromNative({ ...call, success: !error, save, data, error });
    };
    // The bridge takes the platform for Android because this object exists, and sends each plugin
    // call to it as JSON text.
    const androidBridge = {
      postMessage(text: string) {
        const call = JSON.parse(text) as Call;
        if (call.methodName === 'addListener') {
          listeners.push(call);
          // The list is replaced before the events are fired again, because `fire` puts back those
          // that still have no listener. If it went on in the same array, the loop would meet its
          // own additions and not end.
          const unheard = kept;
          kept = [];
          for (const event of unheard) device.fire(...event);
          return;
        }
        // Falls through to the code below, so the removal is also recorded and answered like any
        // other call.
        if (call.methodName === 'removeListener')
          listeners = listeners.filter(({ callbackId }) => callbackId !== call.options.callbackId);
        // A plugin or method without an entry above succeeds with an empty result, as does an
        // answer that returns nothing.
        const result = plugins[call.pluginId]?.[call.methodName]?.(call.options) ?? {};
        if (!(result instanceof Error)) device.done.push(call);
        // The timer makes each answer arrive after `postMessage` has returned, as a phone's would,
        // so the app can't come to rely on an immediate one.
        setTimeout(() => answer(call, result));
      },
    };
    // Capacitor learns from these headers which native plugins and methods exist. With the `rtype`
    // "promise" a method returns a promise. The two listener methods have none, since they work
    // with callbacks.
    const PluginHeaders = Object.entries(plugins).map(([name, methods]) => ({
      name,
      methods: [
        { name: 'addListener' },
        { name: 'removeListener' },
        ...Object.keys(methods).map((method) => ({ name: method, rtype: 'promise' })),
      ],
    }));
    // A web view has no share sheet, and refuses the clipboard.
    Object.defineProperty(Navigator.prototype, 'share', { value: undefined });
    Clipboard.prototype.writeText = () => Promise.reject(new DOMException('Denied', 'NotAllowedError'));
    Object.assign(globalThis, { androidBridge, device, Capacitor: { PluginHeaders } });
  }, about);
  // Added after the script above, since the bridge builds on the `Capacitor` object and the
  // `androidBridge` that it finds in the page.
  await page.addInitScript({ path: bridge });
  // Before version 10, Android doesn't know the content type of JSON files.
  await page.route('**/*.json', async (route) => {
    const response = await route.fetch();
    const { 'content-type': _, ...headers } = response.headers();
    await route.fulfill({ response, headers });
  });
  // Resolves once the listeners have been called, not when the app has finished reacting. Tests
  // therefore wait for what the event should show.
  const fire = (plugin: string, event: string, data: object = {}) =>
    page.evaluate(
      ([plugin, event, data]) =>
        (globalThis as unknown as { device: Device }).device.fire(plugin, event, data),
      [plugin, event, data] as const,
    );
  /** Returns the options of each successful call of a method. */
  const done = (method: string) =>
    page.evaluate(
      (method) =>
        (globalThis as unknown as { device: Device }).device.done
          .filter(({ methodName }) => methodName === method)
          .map(({ options }) => options),
      method,
    );
  return { fire, done, pressBack: () => fire('App', 'backButton') };
}

/**
 * These functions exist in different browsers: the first two in the app's page, and `pageFinished`
 * in the pages that open above it.
 */
declare global {
  function openAbove(url: string): Promise<void>;
  function closeAbove(): Promise<void>;
  function pageFinished(url: string): Promise<void>;
}

/** Plays the in-app browser: opens web pages above the app, and reports the URLs that have loaded. */
async function showAbove(page: Page, above: BrowserContext) {
  const tell = (event: string, data: object) =>
    page.evaluate(
      ([event, data]) =>
        (globalThis as unknown as { device: Device }).device.fire('InAppBrowser', event, data),
      [event, data] as const,
    );
  await above.exposeFunction('pageFinished', (url: string) =>
    tell('browserPageNavigationCompleted', { url }),
  );
  // Reports at the load event, when images and other resources have arrived too. A slow image thus
  // delays the moment at which the app learns the URL.
  await above.addInitScript(() => addEventListener('load', () => void pageFinished(location.href)));
  await page.exposeFunction('openAbove', async (url: string) => {
    await (await above.newPage()).goto(url);
  });
  // The pages are gone before the app hears of it. The event is sent only here, so a page that a
  // test closes by itself leaves the app without notice.
  await page.exposeFunction('closeAbove', async () => {
    for (const open of above.pages()) await open.close();
    await tell('browserClosed', {});
  });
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
  // Two presses have closed the dialog and the page. The app may be left only by the third.
  expect(await phone.done('exitApp')).toEqual([]);
  await phone.pressBack();
  await expect.poll(() => phone.done('exitApp')).toHaveLength(1);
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
  // The second link has to open on top of the first one's page, because the back key must lead
  // there and not to the start.
  await open('/refund-policy');
  await expect(page.getByRole('heading', { name: 'টাকা ফেরতের নীতি' })).toBeVisible();
  await phone.pressBack();
  await expect(page.getByRole('heading', { name: 'আমাদের সম্পর্কে' })).toBeVisible();
});

test("the phone's own service sends the code, and the server checks it", async ({ page, backend }) => {
  const phone = await onAndroid(page);
  const number = '+8801711000001';
  backend.configuration('customer').firebase_otp_verification = 1;
  // Only the second sending is known to the backend, so the app has to hand in the id of the
  // newest code and not "sending-0".
  backend.phoneVerifications.add(`sending-1 ${number}`);
  backend.configuration('customer').otp_resend_time = 1;
  await page.goto('/sign-in');
  await page.getByRole('button', { name: 'কোড দিয়ে সাইন ইন করুন বা অ্যাকাউন্ট খুলুন' }).click();
  await page.getByLabel('ফোন নম্বর').fill(number);
  await page.getByRole('button', { name: 'কোড পাঠান' }).click();
  const sendings = () => phone.done('signInWithPhoneNumber');
  await expect.poll(sendings).toHaveLength(1);
  await phone.fire('FirebaseAuthentication', 'phoneCodeSent', { verificationId: 'sending-0' });
  await expect(page.getByRole('heading', { name: 'কোড যাচাই' })).toBeVisible();
  // A late error of the first code says nothing about the next one.
  await phone.fire('FirebaseAuthentication', 'phoneVerificationFailed', { message: 'Too late' });
  await page.getByRole('button', { name: 'আবার পাঠান' }).click();
  await expect.poll(sendings).toHaveLength(2);
  await phone.fire('FirebaseAuthentication', 'phoneCodeSent', { verificationId: 'sending-1' });
  await expect(page.getByText('নতুন কোড')).toBeVisible();
  // The phone's plugin only claims to have sent something, so the test takes a valid code from the
  // backend.
  await page.getByLabel('কোড যাচাই').fill(backend.codes.issue(number));
  await page.getByRole('button', { name: 'যাচাই করুন' }).click();
  await expect.poll(() => page.evaluate(() => localStorage.getItem('morvane_token'))).toBeTruthy();
  const sent = backend.requests.findLast(({ path }) => path.endsWith('/firebase-auth-verify'));
  expect(sent?.body).toMatchObject({ sessionInfo: 'sending-1', phoneNumber: number, user_type: 'customer' });
});

for (const [when, hasFirebase] of [
  ['without Firebase, which leads nobody to Google either,', false],
  ["where Firebase knows the phone's number by itself", true],
] as const) {
  test(`${when} the server sends the code`, async ({ page, backend }) => {
    const phone = await onAndroid(page, { hasFirebase });
    backend.configuration('customer').firebase_otp_verification = 1;
    await page.goto('/sign-in');
    await page.getByRole('button', { name: 'কোড দিয়ে সাইন ইন করুন বা অ্যাকাউন্ট খুলুন' }).click();
    await expect(page.getByRole('button', { name: /Google/ })).toBeVisible({ visible: hasFirebase });
    await page.getByLabel('ফোন নম্বর').fill('01711000001');
    await page.getByRole('button', { name: 'কোড পাঠান' }).click();
    // Without Firebase this only waits for the page. With it, the phone reports a finished
    // verification but no code, and the app must still come to the page where the server's code is
    // entered.
    await expect(async () => {
      if (hasFirebase) await phone.fire('FirebaseAuthentication', 'phoneVerificationCompleted');
      await expect(page.getByRole('heading', { name: 'কোড যাচাই' })).toBeVisible({ timeout: 500 });
    }).toPass();
    // The number was typed as 01711000001, but the backend keeps its code under the full
    // +8801711000001. If there were no code, the field would stay empty and no token would follow.
    await page.getByLabel('কোড যাচাই').fill(backend.codes.get('+8801711000001') ?? '');
    await page.getByRole('button', { name: 'যাচাই করুন' }).click();
    await expect.poll(() => page.evaluate(() => localStorage.getItem('morvane_token'))).toBeTruthy();
  });
}

test('only who has said "no" to the position for good is led to the settings', async ({ page }) => {
  // The user closes Android's question without an answer, then refuses twice.
  const phone = await onAndroid(page, { willAsk: [false, true, false] });
  await page.goto('/access-location');
  const locate = page.getByRole('button', { name: 'বর্তমান লোকেশন ব্যবহার করুন' });
  for (const _ of [1, 2]) {
    await locate.click();
    await expect(page.getByText('লোকেশনের অনুমতি লাগবে')).toBeVisible();
    // The message has to be gone before the next press. Otherwise the second round could take the
    // first one's message for its own.
    await expect(page.getByText('লোকেশনের অনুমতি লাগবে')).toBeHidden();
  }
  // The first and the third answer are both false, but only the third follows a true. So the app
  // can't judge by the last answer alone: the first false must still lead to the plain message.
  await locate.click();
  await page.getByRole('button', { name: 'সেটিংস' }).click();
  await expect.poll(() => phone.done('openSettings')).toHaveLength(1);
});

test('a push that arrives while the app is open shows as a notification, until the account leaves', async ({
  page,
  startAs,
}) => {
  const phone = await onAndroid(page);
  await startAs('customer');
  const push = (type: string, title: string) =>
    phone.fire('FirebaseMessaging', 'notificationReceived', {
      notification: { title, body: '', data: { type } },
    });
  await expect(async () => {
    await push('general', 'Accepted');
    expect((await phone.done('schedule'))[0]).toMatchObject({ notifications: [{ title: 'Accepted' }] });
  }).toPass();
  // Shows that nothing has been cleared so far, so the one call counted below belongs to the push
  // that signs out.
  expect(await phone.done('removeAllDeliveredNotifications')).toEqual([]);
  await push('logout', 'Signed out');
  await expect.poll(() => phone.done('removeAllDeliveredNotifications')).toHaveLength(1);
});

test('a notification opens its page above a form, and back leads to what was changed there', async ({
  page,
  startAs,
}) => {
  const phone = await onAndroid(page);
  await startAs('provider', '/provider-app/bank-info');
  const bank = page.getByRole('textbox', { name: 'ব্যাংকের নাম' });
  await bank.fill('পূবালী');
  // Plays the tap on a notification. The app chooses the page by the `type` in its data, here the
  // list of withdrawals.
  await phone.fire('FirebaseMessaging', 'notificationActionPerformed', {
    notification: { data: { type: 'withdraw', title: 'Paid out' } },
  });
  await expect(page.getByRole('heading', { name: 'টাকা তোলার তালিকা' })).toBeVisible();
  await phone.pressBack();
  await expect(bank).toHaveValue('পূবালী');
});

test('who signs in again after the session has ended hears of new work', async ({
  page,
  backend,
  startAs,
}) => {
  await onAndroid(page);
  await startAs('provider');
  // The token that was registered last with the backend, which is where it sends pushes for this
  // phone.
  const token = () => [...backend.state.devices.values()].at(-1);
  await expect.poll(token).toBe('phone');
  backend.always('/api/*', { status: 401 });
  await page.reload();
  await expect(page.getByLabel('পাসওয়ার্ড', { exact: true })).toBeVisible();
  backend.always('/api/*', null);
  await signIn(page, 'provider');
  // Deleting the token takes 1500 ms to have an effect, and until then the phone still returns
  // "phone". The server has to end up with the later token, not with the one that is about to
  // expire.
  await expect.poll(token).toBe('phone anew');
});

test('a remembered password is there for its own number alone', async ({ page }) => {
  const keeps = { corben_user_number: '+8801711000001', corben_user_password: 'remembered' };
  await onAndroid(page, { keeps });
  await page.goto('/sign-in');
  const number = page.getByRole('textbox', { name: 'ফোন নম্বর' });
  const password = page.getByRole('textbox', { name: 'পাসওয়ার্ড' });
  await expect(password).toHaveValue('remembered');
  await number.fill('01711000002');
  await expect(password).toHaveValue('');
  // Typed without the country code, it still has to count as the stored +8801711000001, and so
  // bring the password back.
  await number.fill('01711000001');
  await expect(password).toHaveValue('remembered');
});

test('a password that was changed is no longer filled in on either side', async ({
  page,
  backend,
  startAs,
}) => {
  const { done } = await onAndroid(page);
  await isAtHome(page, backend);
  await startAs('customer', '/profile-edit');
  await page.getByRole('tab', { name: 'পাসওয়ার্ড' }).click();
  const passwords = page.getByRole('tabpanel', { name: 'পাসওয়ার্ড' }).getByRole('textbox');
  for (const field of await passwords.all()) await field.fill('a-new-password');
  await page.getByRole('button', { name: 'পাসওয়ার্ড বদলান' }).click();
  // The removed keys carry a prefix, so they are searched for in the JSON text. Both the
  // customer's and the provider's stored password have to go.
  const forgotten = async () => JSON.stringify(await done('internalRemoveItem'));
  await expect.poll(forgotten).toContain('corben_user_password');
  await expect.poll(forgotten).toContain('morvane_provider_user_password');
});

test('an invitation goes out by the share sheet, and its code can be copied', async ({ page, startAs }) => {
  const phone = await onAndroid(page);
  await startAs('customer', '/refer-and-earn');
  await page.getByRole('button', { name: 'লিংক পাঠান' }).click();
  await expect.poll(() => phone.done('share')).toMatchObject([{ text: /\/sign-up\?referral_code=/ }]);
  await page.getByRole('button', { name: 'কপি করুন' }).click();
  // The page's `writeText` is made to refuse, so this message depends on the app having another
  // way to copy.
  await expect(page.getByText('কপি হয়েছে')).toBeVisible();
});

/** Reloads the app as if Android had ended it in the background. */
async function endApp(page: Page) {
  // Session storage would survive a new load in the same tab, so it is cleared first. Local
  // storage stays: what the app remembers afterwards has to come from lasting storage or from the
  // server. Earlier plugin calls are no longer in `done`.
  await page.evaluate(() => sessionStorage.clear());
  await page.goto('/');
}

/** Begins a sign-in by code. Returns the field for the code. */
async function askForCode(page: Page, phone: string) {
  await page.goto('/sign-in');
  await page.getByRole('button', { name: 'কোড দিয়ে সাইন ইন করুন বা অ্যাকাউন্ট খুলুন' }).click();
  await page.getByLabel('ফোন নম্বর').fill(phone);
  await page.getByRole('button', { name: 'কোড পাঠান' }).click();
  const code = page.getByLabel('কোড যাচাই');
  await expect(code).toBeVisible();
  // A locator searches the page anew at each use, so the caller can go on using it after the app
  // has ended and started again.
  return code;
}

test('who looks for the code in another app finds the page that asks for it again', async ({
  page,
  backend,
}) => {
  const phone = await onAndroid(page);
  await isAtHome(page, backend);
  const code = await askForCode(page, '01711000001');
  const buyer = page.getByRole('button', { name: 'বায়ার' });
  await endApp(page);
  // Skipping the sign-in leads home, but must not make the app forget the code that it still waits
  // for.
  await page.getByRole('button', { name: 'এড়িয়ে যান' }).click();
  await expect(page.getByRole('button', { name: 'হোম' })).toBeVisible();
  // Twice, since returning to the page once must not use up the memory of it.
  for (const _ of [1, 2]) {
    await endApp(page);
    await buyer.click();
    await expect(code).toBeVisible();
  }
  await code.fill(backend.codes.get('+8801711000001') ?? '');
  await page.getByRole('button', { name: 'যাচাই করুন' }).click();
  await expect.poll(() => page.evaluate(() => localStorage.getItem('morvane_token'))).toBeTruthy();
  // None of the restarts may have sent another code, or the one that the user has looked up could
  // be outdated.
  expect(backend.requests.filter(({ path }) => path.endsWith('/send-otp'))).toHaveLength(1);

  await page.evaluate(() => localStorage.removeItem('morvane_token'));
  await endApp(page);
  await buyer.click();
  // With the sign-in complete, nothing is waited for any more. A later start without a token shows
  // the ordinary password page.
  await expect(page.getByLabel('পাসওয়ার্ড', { exact: true })).toBeVisible();
  await phone.pressBack();
});

test('a newcomer who looks up an e-mail address in another app finds the page that asks for it again', async ({
  page,
  backend,
}) => {
  await onAndroid(page);
  await isAtHome(page, backend);
  const code = await askForCode(page, '01555000444');
  await code.fill(backend.codes.get('+8801555000444') ?? '');
  await page.getByRole('button', { name: 'যাচাই করুন' }).click();
  // Typed but not sent, so both the page and its input have to be kept on the phone.
  await page.getByLabel('নামের প্রথম অংশ').fill('রুমা');
  await endApp(page);
  await page.getByRole('button', { name: 'বায়ার' }).click();
  await expect(page.getByLabel('নামের প্রথম অংশ')).toHaveValue('রুমা');
});

test('who proves a changed e-mail address finds the page that asks for the code again', async ({
  page,
  backend,
  startAs,
}) => {
  await onAndroid(page);
  await isAtHome(page, backend);
  const account = backend.state.accountBy('01711000001')!;
  // The account is changed in the backend's state before the app starts. The profile then offers
  // to verify the address, and the same object shows at the end that it was done.
  account.email_verified_at = null;
  backend.configuration('customer').email_verification = 1;
  await startAs('customer', '/profile-edit');
  await page.getByRole('button', { name: 'যাচাই করুন' }).click();
  const code = page.getByLabel('কোড যাচাই');
  await expect(code).toBeVisible();
  await endApp(page);
  // Nothing is pressed after the restart: the user is signed in, so the app has to open this page
  // by itself.
  await code.fill(backend.codes.get(account.email) ?? '');
  await page.getByRole('button', { name: 'যাচাই করুন' }).click();
  await expect.poll(() => account.email_verified_at).toBeTruthy();
  await expect(page.getByLabel('ইমেইল')).toHaveValue(account.email);
});

test('the time that was picked for a booking outlives a look at another app', async ({
  page,
  backend,
  startAs,
}) => {
  const phone = await onAndroid(page);
  await isAtHome(page, backend);
  backend.fillCart('customer', 'deep-cleaning');
  await startAs('customer', '/cart');
  const proceed = page.getByRole('button', { name: 'বুকিংয়ে এগিয়ে যান' });
  await proceed.click();
  const soon = page.getByText('যত তাড়াতাড়ি সম্ভব');
  await page.locator('section').filter({ has: soon }).getByRole('button', { name: 'বদলান' }).click();
  // In the next month, since today may be the last day of this one.
  await page.locator('.rdp-button_next').click();
  await page.getByRole('gridcell').getByRole('button', { disabled: false }).nth(14).click();
  await page.getByRole('button', { name: 'ঠিক আছে' }).click();
  // The proposed time depends on the current hour.
  const time = await page.getByText(/\d{4}, \d\d:00\s[AP]M/).innerText();
  await endApp(page);
  // The link opens the cart directly. The checkout reached from there has to show the chosen time
  // without another choice.
  await phone.fire('App', 'appUrlOpen', { url: 'https://morvane.example/cart' });
  await proceed.click();
  await expect(page.getByText(time)).toBeVisible();
});

test('a post that was begun for a service goes on after a look at another app', async ({ page, startAs }) => {
  const phone = await onAndroid(page);
  await startAs('customer', '/create-post?serviceId=of-a-service');
  const text = page.getByRole('textbox').first();
  await text.fill('দেয়ালে দাগ');
  await endApp(page);
  // This address lacks the `serviceId` of the first one, so the draft has to be found without it.
  await phone.fire('App', 'appUrlOpen', { url: 'https://morvane.example/create-post' });
  await expect(text).toHaveValue('দেয়ালে দাগ');
});

test('an order that was still on its way when the app ended is told at the next start, but not to who had left it', async ({
  page,
  backend,
  startAs,
}) => {
  const phone = await onAndroid(page);
  await isAtHome(page, backend);
  const told = page.getByRole('heading', { name: /বুকিং হয়ে গেছে.*নম্বর/ });
  const home = page.getByRole('button', { name: 'হোম', exact: true });
  // In the first round the app ends while the order is open, and the next start tells of it. In
  // the second, the user has left the page that waits for the answer, and the next start has to
  // show the home page.
  for (const isLeft of [false, true]) {
    backend.fillCart('customer', 'deep-cleaning');
    await startAs('customer', '/cart');
    await page.getByRole('button', { name: 'বুকিংয়ে এগিয়ে যান' }).click();
    await page.getByRole('checkbox', { name: /মেনে নিচ্ছি/ }).check({ force: true });
    await page.getByRole('button', { name: 'পেমেন্টে এগিয়ে যান' }).click();
    await page.getByText('কাজ শেষে নগদ').click();
    // The order reaches the server, but its response is kept from the app, since the route is
    // never fulfilled. In the second round a new route is added, and Playwright asks the newest
    // one first, so the new promise resolves.
    const arrived = new Promise((resolve) => {
      void page.route(/booking\/request\/send/, async (route) => resolve(await route.fetch()));
    });
    await page.getByRole('button', { name: 'বুকিং করুন' }).click();
    await arrived;
    if (isLeft) {
      // Without the cart the app can't find out what became of the order, and has to say that it
      // isn't known yet.
      await page.route(/cart\/list/, (route) => route.abort());
      await endApp(page);
      await expect(page.getByText('এখনো জানা যায়নি').first()).toBeVisible();
      await phone.pressBack();
      await phone.pressBack();
      await expect(home).toBeVisible();
      // From here on the app could learn the outcome, but the user has left the matter, so the
      // next start must not return to it.
      await page.unroute(/cart\/list/);
    }
    await endApp(page);
    await expect(isLeft ? home : told).toBeVisible();
  }
});

test('who sends money in another app comes back to the page that asks for its proof, until it is left', async ({
  page,
  backend,
  startAs,
}) => {
  const phone = await onAndroid(page);
  await isAtHome(page, backend);
  await startAs('customer', `/offline-payment?page=checkout&id=${unpaidIn(backend)?.id}`);
  const sender = page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন');
  await sender.fill('01711000001');
  await endApp(page);
  await expect(sender).toHaveValue('01711000001');
  await phone.pressBack();
  // Back asks first, and this button confirms the leaving. Only then may the next start go home
  // instead of to the form.
  await page.getByRole('button', { name: 'পরে দেব' }).click();
  const home = page.getByRole('button', { name: 'হোম', exact: true });
  await expect(home).toBeVisible();
  await endApp(page);
  await expect(home).toBeVisible();
});

async function topUp(page: Page) {
  // The previous sheet finishes closing only when the app is visible again.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.getByRole('button', { name: 'টাকা যোগ করুন' }).click();
  await page.getByLabel('কত টাকা').fill('500');
  await page.getByText('বিকাশ').click();
  // The button that opened the sheet has the same name, so this one is looked up inside the
  // dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'টাকা যোগ করুন' }).click();
}

test('who can open no payment page reads so', async ({ page, backend, startAs }) => {
  // No browser is given for payment pages, so `openInWebView` answers with an error.
  await onAndroid(page);
  await isAtHome(page, backend);
  await startAs('customer', '/my-wallet');
  await topUp(page);
  await expect(page.getByText('পেমেন্ট পেজ খোলা যায়নি')).toBeVisible();
});

test('a payment page closes by itself, and one that outlives the app is asked about at the next start', async ({
  page,
  browser,
  backend,
  startAs,
}) => {
  const above = await browser.newContext();
  // On a slow network, the app gets the URL long after the page has begun to load.
  await above.route(/[.]png/, async (route) => {
    await pause(3000);
    await route.continue();
  });
  const phone = await onAndroid(page, { above });
  await isAtHome(page, backend);
  await startAs('customer', '/my-wallet');
  const payer = backend.state.accountBy(loginOf('customer').phone);
  // Puts the 500 into the wallet directly in the backend, as a payment that the app hears nothing
  // of.
  const pay = () => payer && moveWallet(backend, payer, 'add_fund', 500);
  const thanks = page.getByText('টাকা ওয়ালেটে যোগ হয়েছে');
  // Waiting for the new page begins before the sheet is used, so its opening can't be missed.
  const [shop] = await Promise.all([above.waitForEvent('page'), topUp(page)]);
  expect(await phone.done('openInWebView')).toMatchObject([
    { options: { closeButtonText: 'বন্ধ করুন', clearCache: false, android: { isIsolated: false } } },
  ]);
  await shop.getByRole('button', { name: /Pay/ }).click();
  await expect(thanks).toBeVisible();
  expect(shop.isClosed()).toBe(true);
  // The message has to disappear first. Otherwise the check at the end could be met by this
  // payment's message.
  await expect(thanks).toBeHidden();

  // Android closes the payment page without an event if the user opens the app by its icon.
  const [left] = await Promise.all([above.waitForEvent('page'), topUp(page)]);
  // The page opens blank and only then goes to its address, so the test waits until the payment
  // has really begun.
  await left.waitForURL(/payment/);
  await left.close();
  // The app's own page was never hidden here, so the event that tells it of the user's return is
  // sent by hand.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await page.getByRole('button', { name: 'আবার চেষ্টা করুন' }).click();

  await Promise.all([above.waitForEvent('page'), topUp(page)]);
  // Paid at the server while the app still waits. The browser above then closes without an event,
  // so after the restart the app has to ask the server how the payment ended.
  pay();
  await above.close();
  await endApp(page);
  await expect(thanks).toBeVisible();
  await expect(page.getByRole('heading', { name: 'আমার ওয়ালেট' })).toBeVisible();
});

test('a payment page that has outlived the app says where to look', async ({ browser, baseURL }) => {
  // There is no bridge in this page, as the app that opened it is gone. The "wv" in the user agent
  // is what marks it as an Android web view.
  const above = await browser.newContext({ baseURL, userAgent: 'Mozilla/5.0 (Linux; Android 14; wv)' });
  const page = await above.newPage();
  await page.goto('/payment/result?flag=success');
  await expect(page.getByText('এবার এই পেজ বন্ধ করুন')).toBeVisible();
  await above.close();
});
