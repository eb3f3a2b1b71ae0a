import { isValidElement } from 'react';

import { Backend } from '../backend/backend';
import { zoneAt } from '../backend/rules/zones';
import { SplashController } from './customer/feature/splash/splash-controller';
import { pages } from './customer/pages';
import { customerSide } from './customer/side';
import { modeController } from './mode/mode-controller';
import { network, type SocketEvents } from './platform/network';
import { setDeviceStorage } from './platform/preferences';
import { type PushMessage, type PushRoad, setPushRoad } from './platform/push';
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

/** A device: what it stores outlives the app, and it has a push token of its own. */
export class Device {
  readonly stored = new Map<string, string>();
  readonly storage = {
    getItem: (key: string) => this.stored.get(key) ?? null,
    setItem: (key: string, value: string) => void this.stored.set(key, value),
    removeItem: (key: string) => void this.stored.delete(key),
  };
  private answers: Promise<AppDatabase> | undefined;

  /** The stored answers, opened when the first one is read or written. */
  readonly database = () => (this.answers ??= openDatabase());
}

async function openDatabase() {
  const { default: openLibrary } = await import('@sqlite.org/sqlite-wasm');
  const sqlite = await openLibrary();
  return AppDatabase.open(new sqlite.oo1.DB(':memory:'));
}

/** The stand-in's push channel, reached without a network. */
class TestPushRoad implements PushRoad {
  /** The notification whose tap opens the app next. */
  opening: PushMessage | undefined;
  /** Topics for which the platform fails. */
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

/** The stand-in's end of a socket, reached without a network. */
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
  /** A sample account that is signed in from the beginning. */
  as?: 'customer' | 'provider' | 'serviceman' | undefined;
  /** An earlier start's device and server, to start the app a second time on them. */
  device?: Device;
  backend?: Backend;
}

/** Starts the app's logic against a server of its own in this process. */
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

/** The sentence that the user reads now. */
export function told() {
  const { content } = snackBarPlace.shown ?? toastPlace.shown ?? {};
  return isValidElement<{ message?: string }>(content) ? content.props.message : undefined;
}

/** As browsers do by themselves where the line breaks just then: the next change arrives twice, and the second answer counts. */
export function sendTwice(path = '') {
  const { fetch } = network;
  network.fetch = async (request) => {
    if (request.method === 'GET' || !request.url.endsWith(path)) return fetch(request);
    network.fetch = fetch;
    await fetch(request.clone());
    return fetch(request);
  };
}

/** The server makes the next change that it is asked for, and its answer gets lost. */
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

/** The same, and after it nobody can be reached until the function that it gives back is called. */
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
  /** A guest without it. */
  as?: 'customer';
  /** The page that is open, with all that lies below it before. */
  page?: string | readonly string[];
  /** What differs in the business's configuration. */
  settings?: object;
  /** The services in the customer's cart, by their slugs. */
  cart?: readonly string[];
}

/** The customer's app with one who lives in Dhanmondi. */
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

/** What a test looks at. */
const seen = (backend: Backend) => ({
  find,
  /** The last request to a path that ends so. */
  last: (path: string) => backend.requests.findLast((request) => request.path.endsWith(path)),
  addresses: () => navigator.pages.map(({ address }) => address),
});

interface ProviderStart extends Pick<Start, 'device' | 'backend'> {
  /** The phone number of a sample business's owner, to take another one. */
  phone?: string;
  page?: string | readonly string[];
  settings?: object;
}

/** The provider's app with the owner of a business, whose profile is known. */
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

/** The serviceman's app with the one of the sample logins. */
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

/** A text as the eye reads it: a space that holds a date together looks like any other. */
export const asRead = (text = '') => text.replaceAll('\u00a0', ' ');
