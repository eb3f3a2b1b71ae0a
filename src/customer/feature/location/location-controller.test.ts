/*
 * Runs `LocationController` against a test server and checks which place is saved, which address
 * is chosen for a booking and what the customer is asked. Tests begin with `start`, which can
 * already put the customer somewhere. A move that raises a question is started without `await`,
 * answered through `question()` and only then awaited, since its promise settles after the answer.
 * Changes made on another device are played by writing to `backend.state` directly, after which
 * the app has to load the data again to notice them.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { UserController } from '#/customer/feature/profile/user-controller';
import { ServiceController } from '#/customer/feature/service/service-controller';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { NotificationHelper } from '#/customer/push/notification-helper';
import { savedAddress } from '#/shared/address/saved-address';
import { UnconfirmedChange } from '#/shared/api/change';
import { morvanePush } from '#/shared/push/push-hub';
import { audience } from '#/shared/store/audience';
import { database } from '#/shared/store/database';
import { loseLine, startApp, told } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { LocationController } from './location-controller';

const zonePath = '/api/v1/customer/config/get-zone-id';
/**
 * Banani and Gulshan lie in the same zone, Chattogram in another one, and the sea in none. The
 * tests pick their points by this: a move between the first two raises no question, a move to one
 * of the others does.
 */
const banani = { lat: '23.7937', lon: '90.4066', address: 'বনানী' };
const gulshan = { lat: '23.7925', lon: '90.4078', address: 'গুলশান' };
const chattogram = { lat: '22.3569', lon: '91.7832', address: 'চট্টগ্রাম' };
const sea = { lat: '21.4272', lon: '91.9702', address: 'সমুদ্র' };

// The stubbed `navigator` and the fake timers are global. Undoing them here also works when a test
// fails halfway, so the next one isn't affected.
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

/**
 * Derived from `startApp`, so the type follows whatever server that function returns.
 */
type Server = Awaited<ReturnType<typeof startApp>>['backend'];

/**
 * Signs in a customer. With `at` there is already a saved place, so the next move has an old zone
 * to be compared with; without it, the next place is the first.
 */
async function start({ at }: { at?: typeof banani } = {}) {
  const app = await startApp({ as: 'customer' });
  const locations = find(LocationController);
  if (at) await locations.saveAddressAndNavigate(at);
  return { ...app, locations };
}

/** Waits for a dialog and returns it. */
const question = () =>
  vi.waitFor(() => {
    // Throwing makes `waitFor` try again until a dialog is on top. Calling `close` on the returned
    // layer with true or false plays the customer's answer.
    const top = navigator.layers.at(-1);
    if (top?.kind !== 'dialog') throw new Error('Nothing is asked');
    return top;
  });

test('the first place is kept with its zone, and the page that waited for it opens', async () => {
  const { backend, locations } = await start();
  expect(await locations.saveAddressAndNavigate(banani, { route: '/offers' })).toBe(true);
  const { id } = backend.state.zones.all()[0] ?? {};
  expect(savedAddress.read()).toMatchObject({ ...banani, zoneId: id });
  expect(savedAddress.read()?.availableServiceCount).toBeGreaterThan(0);
  // The list holds nothing but the requested page, so a step back can't lead to the question about
  // the place.
  expect(navigator.pages.map(({ address }) => address)).toEqual(['/offers']);
  // Same zone, so this settles without an answer from the customer. With no `route`, the home page
  // opens.
  await locations.saveAddressAndNavigate(gulshan);
  expect(navigator.address).toMatch(/^\/home\?carried=/);
});

test('a post, an offer and the cart below and above each other have an address each', async () => {
  const { locations } = await start({ at: banani });
  // Three copies that differ only in their id, which is enough to tell below whose choice is
  // returned.
  const [office, mother, gym] = ['office', 'mother', 'gym'].map((id) => ({ ...banani, id }));
  locations.selectedAddress = gym;
  const post = navigator.to('/my-post');
  locations.selectedAddress = office;
  navigator.to('/custom-checkout?postId=1');
  locations.selectedAddress = mother;
  navigator.to('/checkout');
  // The checkout is for the cart, so it gets the gym that was set before the post was opened, not
  // the mother's address set on the page directly below it.
  expect(locations.selectedAddress).toEqual(gym);
  navigator.replaceAll('/home');
  // The pages above are gone, yet the choice made for the post can still be read through its page
  // object, and it didn't overwrite the one for the cart.
  expect([locations.selectedAddress, locations.chosenOn(post).address]).toEqual([gym, office]);
});

test('who moves while a post is open books for the new place', async () => {
  const { locations } = await start({ at: banani });
  locations.selectedAddress = { ...banani, id: 'office' };
  navigator.to('/my-post');
  await locations.saveAddressAndNavigate(gulshan);
  // The office was chosen at the old place. If it survived the move, the next booking would still
  // go there.
  expect(locations.selectedAddress).toBeUndefined();
});

test('another zone is asked about, and "no" changes nothing', async () => {
  const { locations } = await start({ at: banani });
  const before = savedAddress.read();
  // Awaiting here would block the test, because the promise stays open until the dialog is
  // answered in the next step.
  const change = locations.saveAddressAndNavigate(chattogram);
  (await question()).close(false);
  expect(await change).toBe(false);
  expect(savedAddress.read()).toEqual(before);
});

test('guests who can have no cart move without a question about it', async () => {
  const { backend } = await startApp();
  backend.configuration('customer').guest_checkout = 0;
  // The server's setting has changed, but the app decides by the configuration it has loaded, so
  // it has to load it again.
  await find(SplashController).getConfigData();
  const locations = find(LocationController);
  expect(await locations.saveAddressAndNavigate(banani)).toBe(true);
  // This is a change of zone, and nobody answers a dialog here: if one appeared, the promise would
  // stay open and the test would time out.
  expect(await locations.saveAddressAndNavigate(chattogram)).toBe(true);
  expect(backend.requests.some(({ path }) => path.includes('/cart/'))).toBe(false);
});

test('a zone whose id is part of another id is another zone', async () => {
  const { backend, locations } = await start();
  // The saved id is "1" and the server answers 12. A comparison that only looks for one id inside
  // the other would find "1" in "12", take both for the same zone and ask nothing.
  savedAddress.write({ ...banani, zoneId: '1' });
  backend.refuseNext(zonePath, { status: 200, body: { content: { zone: { id: 12 } } } });
  void locations.saveAddressAndNavigate(gulshan);
  expect(await question()).toBeDefined();
});

test('at the first place a cart that was filled on another device is asked about, and may stay', async () => {
  const { backend, locations } = await start();
  // Fills the cart on the server only. There is no old zone to compare with, so the question can
  // come only from looking at the cart.
  backend.fillCart('customer', 'deep-cleaning');
  const change = locations.saveAddressAndNavigate(banani);
  (await question()).close(false);
  // Unlike at a change of zone, "no" doesn't stop the move. It only keeps the cart, so the result
  // is true and the place is saved.
  expect(await change).toBe(true);
  expect(savedAddress.read()).toMatchObject(banani);
  expect(find(CartController).cartList).toHaveLength(1);
});

test.each([
  ['the network', { fail: true }],
  ['the server', { status: 503 }],
  ['a hotspot that wants a sign-in', { status: 200, raw: '<html>', contentType: 'text/html' }],
  ['a server that refuses', { status: 403 }],
])('no answer from %s is not "no zone"', async (_, fault) => {
  const { backend, locations } = await start({ at: banani });
  const before = savedAddress.read();
  backend.always(zonePath, fault);
  // The sea lies outside the zones, so a real answer would lead to a question about that. A failed
  // request must not be read as such an answer: the old place stays and a message appears.
  expect(await locations.saveAddressAndNavigate(sea)).toBe(false);
  expect(savedAddress.read()).toEqual(before);
  expect(snackBarPlace.shown).toBeDefined();
  // Only the page is left, with no dialog and no loader above it.
  expect(navigator.layers.map(({ kind }) => kind)).toEqual(['page']);
});

test('a place outside every zone can be looked at, but not by the device position', async () => {
  const { locations } = await start();
  // Replaces the browser's global `navigator` with one that reports the given point at once. The
  // imported `navigator` of the app is a separate binding and keeps working.
  const at = (latitude: number, longitude: number) =>
    vi.stubGlobal('navigator', {
      geolocation: {
        getCurrentPosition: (found: (at: object) => void) => found({ coords: { latitude, longitude } }),
      },
    });
  at(21.4272, 91.9702);
  // The same point as `sea`. Coming from the device it is refused without a question, whereas the
  // same point passed as an address below may be saved after a "yes".
  expect(await locations.useCurrentLocation()).toBe(false);
  expect(savedAddress.read()).toBeUndefined();
  at(23.7937, 90.4066);
  expect(await locations.useCurrentLocation()).toBe(true);
  // The stub supplies coordinates only, so the city shows that the address was looked up for them.
  expect(savedAddress.read()).toMatchObject({ lat: '23.7937', city: 'ঢাকা' });

  const change = locations.saveAddressAndNavigate(sea);
  (await question()).close(true);
  expect(await change).toBe(true);
  expect(savedAddress.read()).toMatchObject({ lat: sea.lat, zoneId: '', availableServiceCount: 0 });
});

test('a step back ends a long search for the device', async () => {
  const { locations } = await start();
  // Never calls back, so only the step back can end the search.
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition: () => {} } });
  const found = locations.useCurrentLocation();
  expect(navigator.layers.at(-1)?.kind).toBe('loader');
  expect(navigator.pressBack()).toBe(true);
  // Closing the loader leaves no layers at all, because `start` without a place hasn't opened a
  // page.
  expect(navigator.layers).toHaveLength(0);
  expect(await found).toBe(false);
});

test('nobody sees the services and prices of the zone that they have left', async () => {
  const { locations } = await start({ at: banani });
  const services = find(ServiceController);
  await services.getAllServiceList();
  await locations.saveAddressAndNavigate(gulshan);
  // A move within the zone keeps the controller, and with it the loaded services.
  expect(find(ServiceController)).toBe(services);
  const change = locations.saveAddressAndNavigate(chattogram);
  (await question()).close(true);
  await change;
  // Looked up again, because after a change of zone the instance in `services` may no longer be
  // the registered one.
  expect(find(ServiceController).allServiceList.items).toBeUndefined();
});

test('the device hears the topics of the new zone only', async () => {
  const { backend, locations, push, session } = await start({ at: banani });
  await session.refreshRoles();
  const [north] = backend.state.zones.all();
  await NotificationHelper.initialize();
  await morvanePush.sync();
  // Makes sure that the old topic was really there. Without this, its absence at the end would
  // prove nothing.
  expect(push.topics).toContain(`zone_${north?.id}_customer`);
  const change = locations.saveAddressAndNavigate(chattogram);
  (await question()).close(true);
  await change;
  await morvanePush.sync();
  const zone = savedAddress.read()?.zoneId;
  expect(zone).not.toBe(north?.id);
  expect(push.topics).toContain(`zone_${zone}_customer`);
  expect(push.topics).not.toContain(`zone_${north?.id}_customer`);
});

test('a new address is marked and chosen with the id that the server gave it', async () => {
  // Fakes nothing but `setTimeout`, so the mark on a new address can run out without a real wait
  // of three seconds.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const { locations } = await start({ at: banani });
  await locations.addAddress({ ...gulshan, addressLabel: 'office' });
  const added = locations.selectedAddress;
  expect(added).toMatchObject({ id: expect.any(String) as string, addressLabel: 'office' });
  expect(locations.newlyAddedAddressId).toBe(added?.id);
  vi.advanceTimersByTime(3000);
  expect(locations.newlyAddedAddressId).toBeUndefined();

  // Another zone: the address goes into the book and is marked as new, but it can't be booked from
  // here, so the office stays chosen. Choosing it by hand is refused as well.
  expect(await locations.addAddress(chattogram)).toBe(true);
  expect(locations.selectedAddress).toEqual(added);
  const elsewhere = locations.addressList.value?.find(({ id }) => id === locations.newlyAddedAddressId);
  expect(await locations.setAddressIndex(elsewhere ?? {})).toBe(false);
  expect(locations.selectedAddress).toEqual(added);
  expect(await locations.addAddress(sea)).toBe(false);

  // Deleting the chosen address also clears the choice, so that no booking refers to an entry that
  // is gone.
  expect(await locations.deleteUserAddressByID(added ?? {})).toBe(true);
  expect(locations.selectedAddress).toBeUndefined();
});

test('an address book that cannot be read is no empty one', async () => {
  const { backend, locations } = await start();
  // Status and code report success, and only the content is unusable. It has to count as a
  // failure, since an empty list would tell the customer that there are no saved addresses.
  const body = { response_code: 'default_200', message: 'Successfully loaded', content: 'nonsense' };
  backend.refuseNext('/api/v1/customer/address', { status: 200, body });
  await locations.getAddressList();
  expect(locations.addressList).toMatchObject({ failed: true, value: undefined });
  expect(locations.addressList.reason).toContain('সার্ভারে সমস্যা');
});

test('the address book begins with the address that the customer is at, and outlives a failure', async () => {
  const { backend, locations } = await start();
  const list = (await locations.getAddressList()) ?? [];
  // The last entry is used because its move to the front is visible: a list of a, b, c has to come
  // back as c, a, b.
  const last = list.at(-1) ?? {};
  await locations.saveAddressAndNavigate(last);
  expect(await locations.getAddressList()).toEqual([last, ...list.slice(0, -1)]);
  expect(locations.selectedAddress).toMatchObject({ id: last.id });
  backend.failNext('/api/v1/customer/address');
  await locations.getAddressList();
  // The failed request leaves the earlier list in place instead of emptying it.
  expect(locations.addressList.value).toHaveLength(list.length);
});

test('a new number of the customer stands wherever the old one did, and nobody else loses theirs', async () => {
  const { backend, locations } = await start({ at: banani });
  const users = find(UserController);
  const { phone: old = '' } = (await users.getUserInfo()) ?? {};
  // A new address in the customer's zone becomes the chosen one, so the choice read here is the
  // entry with the id from the server.
  const add = async (contactPersonNumber: string) => {
    await locations.addAddress({ ...banani, contactPersonName: 'মা', contactPersonNumber });
    return locations.selectedAddress;
  };
  // The calls run one after the other, so the address with the foreign number is added last and
  // stays chosen. The last check of this test relies on that.
  const [own, other] = [await add(old), await add('+8801911000009')];
  savedAddress.write({ ...banani, contactPersonNumber: old });
  const phone = '+8801811000077';
  Object.assign(backend.state.accountBy(old) ?? {}, { phone });
  await users.getUserInfo();
  expect(savedAddress.read()?.contactPersonNumber).toBe(phone);
  // The app holds ids as text, the server's state has them as numbers.
  const inBook = (id = '') => backend.state.addresses.get(Number(id));
  // The saved place is already right when `getUserInfo` returns, but the entries in the book may
  // follow later, hence the wait. Only the number changes: the contact's name stays, even though
  // it isn't the customer's.
  await vi.waitFor(() =>
    expect(inBook(own?.id)).toMatchObject({ contact_person_name: 'মা', contact_person_number: phone }),
  );
  expect(inBook(other?.id)?.contact_person_number).toBe('+8801911000009');
  expect(locations.selectedAddress?.contactPersonNumber).toBe('+8801911000009');
});

test('a number that another device has changed is called here too, also after a start without stored answers', async () => {
  const { backend, device } = await start({ at: banani });
  const { phone: old = '' } = (await find(UserController).getUserInfo()) ?? {};
  expect(savedAddress.read()?.contactPersonNumber).toBe(old);
  const phone = '+8801811000077';
  Object.assign(backend.state.accountBy(old) ?? {}, { phone });
  // With the stored answers gone, the next start can't learn the old number from an earlier
  // profile. The same `device` is passed on, so the saved place is still there.
  await database.forget(audience());
  await startApp({ device, backend });
  await find(UserController).getUserInfo();
  expect(savedAddress.read()?.contactPersonNumber).toBe(phone);
});

test.each([
  ['deleted', (id: number, { state }: Server) => state.addresses.delete(id)],
  [
    'moved to another zone',
    (id: number, { state }: Server) => {
      // Takes the second zone and changes it together with the coordinates, so the entry on the
      // server stays consistent.
      const [, zone] = state.zones.all();
      Object.assign(state.addresses.get(id) ?? {}, {
        lat: chattogram.lat,
        lon: chattogram.lon,
        zone_id: zone?.id,
      });
    },
  ],
])('the place whose entry was %s elsewhere stays, and is no entry any more', async (_, change) => {
  const { backend, locations } = await start({ at: banani });
  await locations.addAddress({ ...gulshan, house: '12' });
  // Makes the new entry the customer's place, so the saved place carries the id of an entry that
  // is about to change.
  await locations.saveAddressAndNavigate(locations.selectedAddress ?? {});
  const before = savedAddress.read();
  change(Number(before?.id), backend);
  await locations.getAddressList();
  // Everything but the id stays. The customer hasn't moved, but the id would now point to a
  // missing entry or to one somewhere else.
  expect(savedAddress.read()).toEqual({ ...before, id: undefined });
  expect(locations.selectedAddress).toMatchObject({ id: undefined, house: '12' });
});

test('the only entry at the very point that was searched for is where the customer is', async () => {
  const { locations } = await start({ at: gulshan });
  const here = { ...gulshan, house: '12' };
  const told = () => savedAddress.read()?.house;
  await locations.addAddress(here);
  // The saved place was a bare point. As a single entry lies exactly there, its details are taken
  // over.
  expect(told()).toBe('12');
  // Now the place has details of its own but no id. Loading the book again must not replace house
  // 13 with the entry's 12.
  savedAddress.write({ ...savedAddress.read(), id: undefined, house: '13', addressType: 'service' });
  await locations.getAddressList();
  expect(told(), 'what the customer has written there himself').toBe('13');
  // Back to the bare point. The next line adds a second entry there, and with houses 12 and 14 to
  // choose from, neither is taken.
  savedAddress.write({ ...gulshan, zoneId: savedAddress.read()?.zoneId });
  await locations.addAddress({ ...here, house: '14' });
  expect(told(), 'one of two').toBeUndefined();
});

const mother = { contactPersonName: 'মা', contactPersonNumber: '+8801911000009' };
const own = { contactPersonName: 'রহিমা', contactPersonNumber: '+8801711000001' };
/**
 * The same person as `own`, written differently: without the country code and the hyphen, both
 * numbers are 01711000001, and the name only has a part added. This has to count as a match.
 */
const longer = { contactPersonName: 'রহিমা খাতুন', contactPersonNumber: '01711-000001' };
const home = 'বাড়ি ১২, রোড ৫';

// Each row gives a title, the contact saved with the place, what the written address changes, and
// whether that address may replace the place. Position and zone are equal in all rows, so the
// contact, label and address line decide.
test.each([
  ['a mother at home', own, { ...mother, addressLabel: 'home' }, false],
  [
    'a mother, called at the own number',
    own,
    { ...own, ...mother, contactPersonNumber: '+8801711000001' },
    false,
  ],
  ['a mother under the own name', own, { ...own, contactPersonNumber: '+8801911000009' }, false],
  [
    'a mother in another house of the same area',
    own,
    { ...mother, address: gulshan.address, house: '৮৮' },
    false,
  ],
  ['an office', own, { ...own, addressLabel: 'office' }, false],
  ['her own home', own, longer, true],
  ['her home, of which nobody knew who lives there', {}, mother, true],
  [
    'at the same line, a corrected number',
    own,
    { ...own, contactPersonNumber: mother.contactPersonNumber, address: gulshan.address },
    true,
  ],
])(
  'where the pin stood already, %s is where the customer is only if she lives there',
  async (_, contact, changes, isHers) => {
    const { locations } = await start({ at: { ...gulshan, ...contact } });
    const before = savedAddress.read() ?? {};
    // The row's changes come last and win. Without an `address` among them, the line is `home` and
    // so differs from that of the saved place.
    const written = { ...gulshan, address: home, addressLabel: 'home', floor: '৩', ...changes };
    const after = isHers ? { ...written } : before;

    locations.updateCopies(written);
    const isFirst = before.contactPersonName === undefined;
    // An address written for a booking replaces the place only if no contact was known or the
    // address line is the same. "Her own home" has another line, so it leaves the place alone
    // here, but replaces it below when added to the book.
    const holds = isFirst || written.address === before.address;
    expect(savedAddress.read(), 'written for a booking').toMatchObject(holds ? after : before);

    // Undoes what the first half may have changed, so that both ways start from the same place.
    savedAddress.write(before);
    await locations.addAddress(written);
    const { newlyAddedAddressId: id } = locations;
    expect(savedAddress.read(), 'added to the address book').toMatchObject(
      isHers ? { ...after, id } : before,
    );
  },
);

test.each<[string, TextKey | undefined, (late: UnconfirmedChange) => void]>([
  ['was corrected since', undefined, (late) => late.supersede()],
  ['was left behind', 'new_address_added_successfully', () => void navigator.to('/checkout')],
])('a new address that %s is chosen for nothing when it turns out to be there', async (_, text, goOn) => {
  const { locations } = await start({ at: banani });
  // Faked only after `start`, which runs in real time.
  vi.useFakeTimers();
  const mend = loseLine();
  const adding = locations.addAddress(gulshan);
  // Long enough for the app to stop waiting for an answer. `addAddress` then returns an
  // `UnconfirmedChange`, since nobody knows whether the address was saved.
  await vi.advanceTimersByTimeAsync(16_000);
  const late = await adding;
  if (!(late instanceof UnconfirmedChange)) throw new Error('Somebody could tell');
  goOn(late);
  mend();
  // Clears the message about the lost connection, so that `told` below can only find one that came
  // with the late answer.
  snackBarPlace.hide();
  expect(await late.look()).toBe(true);
  // The pause in the next line needs a real timer. It gives a late message or choice time to
  // appear, as one of the two rows expects no message at all.
  vi.useRealTimers();
  await new Promise((done) => setTimeout(done, 50));
  // Neither row chooses the address. Only the customer who went on to another page is told that it
  // was added; after a correction the old attempt stays silent.
  expect([locations.selectedAddress, told()]).toEqual([undefined, text && t(text)]);
});
