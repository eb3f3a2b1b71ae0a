import { isValidElement } from 'react';

import { Backend } from '../backend/backend';
import { zoneAt } from '../backend/rules/zones';
import { SplashController } from './customer/feature/splash/splash-controller';
import { pages } from './customer/pages';
import { customerSide } from './customer/side';
import { modeController } from './mode/mode-controller';
import { network, type SocketEvents } from './platform/network';
import { setDeviceStorage } from './platform/preferences';
import { type PushMessage, type PushService, setPushRoad } from './platform/push';
import { PvUserProfileController } from './provider/feature/profile/pv-user-profile-controller';
import { PvSplashController } from './provider/feature/splash/pv-splash-controller';
import { pages as providerPages } from './provider/pages';
import { providerSide } from './provider/side';
import { SmSplashController } from './serviceman/feature/splash/sm-splash-controller';
import { pages as servicemanPages } from './serviceman/pages';
import { servicemanSide } from './serviceman/side';
import { savedAddress } from './shared/address/saved-address';
import { morvaneSession } from './shared/session/session';
import { enterSide } from './shared/side/side';
import { AppDatabase } from './shared/store/app-database';
import { setDatabase } from './shared/store/database';
import { answered, startAgain } from './test-process';
import { snackBarPlace, toastPlace } from './ui/messages';
import { navigator } from './ui/navigator';
import { find } from './ui/registry';
import { texts } from './ui/texts';

/** Device for tests, with a storage that stays when the app restarts. */
export class Device {
  readonly stored = new Map<string, string>();
  readonly storage = {
    getItem: (key: string) => this.stored.get(key) ?? null,
    setItem: (key: string, value: string) => void this.stored.set(key, value),
    removeItem: (key: string) => void this.stored.delete(key),
  };
  private answers: Promise<AppDatabase> | undefined;

  /** The database with the app's stored responses, opened when it is first used. */
  readonly database = () => (this.answers ??= openDatabase());
}

async function openDatabase() {
  const { default: openLibrary } = await import('@sqlite.org/sqlite-wasm');
  const sqlite = await openLibrary();
  return AppDatabase.open(new sqlite.oo1.DB(':memory:'));
}

/** Push service for tests: gets the messages directly from the test's own server. */
class TestPushRoad implements PushService {
  /** The notification that opens the app at its next start. */
  opening: PushMessage | undefined;
  /** Push topics for which subscribing and unsubscribing fail. */
  readonly broken = new Set<string>();
  private name = 'test-device';
  private readonly openedHearers: ((message: PushMessage) => void)[] = [];

  constructor(private readonly backend: Backend) {}

  async askPermission() {}

  async renewToken() {
    this.name = `${this.name} again`;
  }

  async token() {
    return this.name;
  }

  async subscribe(topic: string) {
    this.follow(topic, true);
  }

  async unsubscribe(topic: string) {
    this.follow(topic, false);
  }

  get topics() {
    return this.backend.pushes.topicsOf(this.name);
  }

  onMessage(hear: (message: PushMessage) => void) {
    this.backend.pushes.listen(this.name, ({ notification, ...message }) =>
      hear({ ...notification, ...message }),
    );
  }

  onOpened(hear: (message: PushMessage) => void) {
    this.openedHearers.push(hear);
  }

  tap(message: PushMessage) {
    for (const hear of this.openedHearers) hear(message);
  }

  async initialMessage() {
    const message = this.opening;
    this.opening = undefined;
    return message;
  }

  private follow(topic: string, subscribed: boolean) {
    if (this.broken.has(topic)) throw new Error(`No way to ${topic}`);
    this.backend.pushes.follow(this.name, topic, subscribed);
  }
}

/** Connects the app directly to the socket of the test's own server. */
function openSocket(backend: Backend, address: string, { onMessage, onClose }: SocketEvents) {
  const key = /\/app\/([^/?]+)/.exec(address)?.[1];
  const later = (act: () => void) => queueMicrotask(act);
  const line = { send: (text: string) => later(() => onMessage(text)), close: () => later(onClose) };
  const opened = Promise.resolve().then(() => backend.socket.connect(line, key));
  return {
    send: (text: string) => void opened.then((connection) => connection.receive(text)),
    close: () => void opened.then((connection) => connection.closed()),
  };
}

interface Start {
  /** Sample account that is signed in from the beginning. */
  as?: 'customer' | 'provider' | 'serviceman' | undefined;
  /** Device and server of an earlier start, to test a restart of the app. */
  device?: Device;
  backend?: Backend;
}

/** Starts the app's logic with a server of its own in this process. */
export async function startApp({ as, device = new Device(), backend = new Backend() }: Start = {}) {
  setDeviceStorage(device.storage);
  setDatabase(() => answered(device.database()));
  network.origin = 'http://localhost';
  network.hasStandIn = true;
  network.fetch = (request) => answered(Promise.resolve(backend.app.fetch(request)));
  network.upload = (request, body) => network.fetch(new Request(request, { method: 'POST', body }));
  network.openSocket = (address, events) => openSocket(backend, address, events);
  const push = new TestPushRoad(backend);
  setPushRoad(push);
  startAgain();
  enterSide(customerSide);
  await texts.load('bn');
  if (as) morvaneSession.saveToken(backend.signIn(as), as === 'serviceman' ? 'serviceman' : 'owner');
  morvaneSession.load();
  return { backend, device, push, session: morvaneSession, mode: modeController };
}

/** Returns the message that the user sees now. */
export function told() {
  const { content } = snackBarPlace.shown ?? toastPlace.shown ?? {};
  return isValidElement<{ message?: string }>(content) ? content.props.message : undefined;
}

/**
 * Sends the next change twice and returns the second response, as browsers do if the connection breaks at
 * that moment.
 */
export function sendTwice(path = '') {
  const { fetch } = network;
  network.fetch = async (request) => {
    if (request.method === 'GET' || !request.url.endsWith(path)) return fetch(request);
    network.fetch = fetch;
    await fetch(request.clone());
    return fetch(request);
  };
}

/** Lets the server carry out the next change, but loses the response. */
export function loseAnswer(path = '', then = () => {}) {
  const { fetch } = network;
  network.fetch = async (request) => {
    if (request.method === 'GET' || !request.url.endsWith(path)) return fetch(request);
    network.fetch = fetch;
    await fetch(request);
    then();
    throw new TypeError('fetch failed');
  };
}

/** Loses the response to the next change, and the connection until the returned function is called. */
export function loseLine(path?: string) {
  const { fetch } = network;
  loseAnswer(path, () =>
    queueMicrotask(() => {
      network.fetch = () => Promise.reject(new TypeError('fetch failed'));
    }),
  );
  return () => {
    network.fetch = fetch;
  };
}

interface CustomerStart extends Start {
  /** Without `as`, the user is a guest. */
  as?: 'customer';
  /** URL of the open page, or the URLs of all open pages, the lowest one first. */
  page?: string | readonly string[];
  /** Settings that the test changes in Morvane's configuration. */
  settings?: object;
  /** The services in the customer's cart, by their slugs. */
  cart?: readonly string[];
}

/** Starts the customer's app for a customer who lives in Dhanmondi. */
export async function customerApp({ page = '/', settings, cart = [], ...start }: CustomerStart = {}) {
  const app = await startApp(start);
  const { backend } = app;
  Object.assign(backend.configuration('customer'), settings);
  for (const slug of cart) backend.fillCart('customer', slug);
  await find(SplashController).getConfigData();
  const dhanmondi = { latitude: 23.7461, longitude: 90.3742 };
  savedAddress.write({
    address: 'ধানমন্ডি, ঢাকা',
    house: '১২',
    street: 'রোড ৫',
    lat: String(dhanmondi.latitude),
    lon: String(dhanmondi.longitude),
    zoneId: zoneAt(backend.state, dhanmondi)?.id,
    contactPersonName: 'Rahim',
    contactPersonNumber: '+8801712345678',
  });
  navigator.enter({ pages: Object.values(pages), notFound: () => null });
  navigator.openStack([page].flat());
  return { ...app, ...seen(backend) };
}

/** Returns helpers with which tests inspect the app. */
const seen = (backend: Backend) => ({
  find,
  /** Returns the last request whose path ends with this text. */
  last: (path: string) => backend.requests.findLast((request) => request.path.endsWith(path)),
  addresses: () => navigator.pages.map(({ address }) => address),
});

interface ProviderStart extends Pick<Start, 'device' | 'backend'> {
  /** Phone number of the provider who is signed in. By default it's the sample account for providers. */
  phone?: string;
  page?: string | readonly string[];
  settings?: object;
}

/** Starts the provider's app for the owner of a business, whose profile is loaded. */
export async function providerApp({
  page = '/',
  settings,
  phone = 'provider',
  ...start
}: ProviderStart = {}) {
  const app = await startApp(start);
  const { backend, session } = app;
  Object.assign(backend.configuration('provider'), settings);
  enterSide(providerSide);
  session.saveToken(backend.signIn(phone));
  await session.refreshRoles();
  await find(PvSplashController).getConfigData();
  await find(PvUserProfileController).getProviderInfo();
  navigator.enter({ pages: Object.values(providerPages), notFound: () => null });
  navigator.openStack([page].flat());
  return { ...app, ...seen(backend) };
}

/** Starts the serviceman's app for the sample account of a serviceman. */
export async function servicemanApp({ page = '/', settings, ...start }: Omit<ProviderStart, 'phone'> = {}) {
  const app = await startApp({ ...start, as: 'serviceman' });
  const { backend } = app;
  Object.assign(backend.configuration('serviceman'), settings);
  enterSide(servicemanSide);
  await find(SmSplashController).getConfigData();
  navigator.enter({ pages: Object.values(servicemanPages), notFound: () => null });
  navigator.openStack([page].flat());
  return { ...app, ...seen(backend) };
}

/** Returns a text with normal spaces in place of non-breaking ones, which look the same to users. */
export const asRead = (text = '') => text.replaceAll('\u00a0', ' ');
