/*
 * Checks the address form together with the map picker, the saved place and the address book,
 * against the backend of the test app. `start` opens a form and waits until the picker's point is
 * ready; a test then types text, moves the pin, and reads the result from `form.texts` or
 * `form.read()`. Responses are held back or made to fail, so that typing falls between a move of
 * the pin and its answer. The last tests send the address with `saveAddress` and look at the
 * places where it must arrive: the saved place, the selected address and the address book.
 */
import { expect, test, vi } from 'vitest';

import { LocationController } from '#/customer/feature/location/location-controller';
import { preferences } from '#/platform/preferences';
import { AddressForm } from '#/shared/address/address-form';
import type { AddressModel } from '#/shared/address/address-model';
import { savedAddress } from '#/shared/address/saved-address';
import { doorOf } from '#/shared/booking/service-place';
import { startApp, told } from '#/test-app';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { openAddressForm } from './open-address-form';
import { offerToKeep, saveAddress } from './save-address';

/**
 * About 1.5 degrees of latitude south of the point where `start` begins, so a pin moved here has
 * left the old address behind.
 */
const agrabad = { latitude: 22.3252, longitude: 91.8123 };

/**
 * Starts the app at a saved place and opens a form there. `edit` gets the first entry of the
 * address book, or {} if there is none, and returns the address to edit. Without `edit`, the form
 * is for a new address.
 */
async function start({ as, edit }: { as?: 'customer'; edit?: (first: AddressModel) => AddressModel } = {}) {
  const app = await startApp({ as });
  const locations = find(LocationController);
  const here = { latitude: 23.7808, longitude: 90.4168 };
  const { zoneId } = await locations.getZone(here);
  savedAddress.write({ lat: '23.7808', lon: '90.4168', address: 'গুলশান ১', zoneId });
  const [first = {}] = edit ? ((await locations.getAddressList()) ?? []) : [];
  const edited = edit?.(first);
  const form = openAddressForm(edited, false);
  form.picker.begin();
  const { point } = form.picker;
  // `waitFor` tries again until the expectation holds. Tests call this after a move of the pin,
  // before they look at the texts that the new point brings.
  const settled = () => vi.waitFor(() => expect(point.status).toBe('ready'));
  await settled();
  const fillContact = () => {
    form.change('contactPersonName', 'রহিমা খাতুন');
    // Typed without the dial code. `form.read()` puts the configured one in front, which gives
    // +8801712345678.
    form.change('contactPersonNumber', '1712345678');
  };
  return { ...app, locations, form, point, edited: edited ?? {}, settled, fillContact };
}

test('a new address begins with the place that the map shows, and can be saved once its zone is known', async () => {
  const { backend, form, point, locations, fillContact } = await start({ as: 'customer' });
  expect(form.texts.address).toBe(point.place?.address);
  fillContact();
  // The response has to be held before the pin moves, because the move itself sends the request.
  const late = backend.holdNext('/api/v1/customer/config/get-zone-id');
  form.picker.camera.moveTo(agrabad);
  // The new point has no zone yet, so the form gives no address. Otherwise the new point could be
  // sent with the zone of the old one.
  expect(form.read()).toBeUndefined();
  late.release();
  await vi.waitFor(() => expect(point.status).toBe('ready'));
  const address = form.read();
  expect(address).toMatchObject({
    lat: '22.3252',
    zoneId: (await locations.getZone(agrabad)).zoneId,
    address: point.place?.address,
    contactPersonNumber: '+8801712345678',
    addressLabel: 'home',
  });
  expect(await locations.addAddress(address ?? {})).toBe(true);
  expect(locations.addressList.value).toContainEqual(expect.objectContaining({ address: address?.address }));
});

test('another point has an address of its own, and what was typed meanwhile is newer', async () => {
  const { backend, form, point, settled, fillContact } = await start();
  fillContact();
  form.change('house', '১২/ক');
  form.change('floor', '৩');
  // While the answer for the new point is held, the pin has already moved. This is the gap in
  // which the street is typed.
  const late = backend.holdNext('/api/v1/customer/config/geocode-api');
  form.picker.camera.moveTo(agrabad);
  form.change('street', 'গলির মাথায়');
  late.release();
  await settled();
  const { address, house, city } = point.place ?? {};
  // The floor was typed before the move and belongs to the old door, so it is emptied. The street
  // was typed after the move and wins over the one that the answer brings.
  expect(form.texts).toMatchObject({ address, house, city, floor: '', street: 'গলির মাথায়' });
  expect(form.texts.contactPersonName).toBe('রহিমা খাতুন');

  backend.failNext('/api/v1/customer/config/geocode-api');
  form.picker.camera.moveTo({ latitude: 22.33, longitude: 91.82 });
  await settled();
  // If the server can't name the new point, the form keeps its text, which the user can correct.
  expect(form.texts).toMatchObject({ address, city, street: 'গলির মাথায়' });
  expect(told()).toBe(t('place_unknown_check_address'));

  // Picking the same point again on a larger map doesn't change the typed text.
  form.change('address', 'আগ্রাবাদ, নীল গেট');
  // A copy with the same values, so the form must recognize the point by its content and not by
  // the identity of the object.
  if (point.place) form.picker.take({ ...point.place });
  expect(form.texts.address).toBe('আগ্রাবাদ, নীল গেট');
});

test('an edited address keeps its own zone and text while its point stays', async () => {
  const { backend, form, edited, fillContact } = await start({ as: 'customer', edit: (first) => first });
  // Counted once the form has settled. The number must be the same after typing and reading,
  // because an unmoved point already has its zone and address.
  const asked = backend.requests.length;
  fillContact();
  form.change('floor', '৭');
  const { lat, lon, zoneId, address } = edited;
  expect(form.read()).toMatchObject({ lat, lon, zoneId, address, floor: '৭' });
  expect(backend.requests.length).toBe(asked);
});

test('a pin that is only set right keeps the address when nobody knows a newer one', async () => {
  const { backend, form, point } = await start({ as: 'customer', edit: (first) => first });
  const before = form.texts;
  const { latitude = 0, longitude = 0 } = point.place ?? {};
  // Counts from the first latitude, not from the last one. The steps below thus lie about 44 m, 89
  // m and again 44 m north of the original point.
  const moveTo = async (north: number) => {
    form.picker.camera.moveTo({ latitude: latitude + north, longitude });
    await expect.poll(() => point.place?.latitude).toBeCloseTo(latitude + north);
  };
  backend.always('/api/v1/customer/config/geocode-api', { status: 500 });
  await moveTo(0.0004);
  await moveTo(0.0008);
  // The pattern demands an address with at least one character. Without it, the comparison would
  // also hold for a form that was empty from the beginning.
  expect([before.address, form.texts]).toEqual([expect.stringMatching(/./), before]);
  backend.always('/api/v1/customer/config/geocode-api', null);
  await moveTo(0.0004);
  // Now the point has an address again, and the form takes it over from the place instead of
  // keeping the old text.
  expect(form.texts.address).toBe(point.place?.address);
});

// Columns: line, house, what is typed, expected line, expected house. A new house replaces the
// number in the line only where that number is the house: "House 84, Road 84" becomes "House 77,
// Road 84", but "Road 84, Gulshan" stays, and 77 remains in its field. If the typed line drops or
// replaces the known house, its field is emptied. In the last row the line said 32 and the field
// 84 from the start; adding to the line changes neither.
test.each([
  ['House 84, Road 84', '84', { house: '77' }, 'House 77, Road 84', '77'],
  ['বাড়ি নং ৮৪, রোড ৭', '৮৪', { house: '৭৭/ক' }, 'বাড়ি নং ৭৭/ক, রোড ৭', '৭৭/ক'],
  ['84 Road 7', '84', { house: '77' }, '77 Road 7', '77'],
  ['Road 84, Gulshan', '84', { house: '77' }, 'Road 84, Gulshan', '77'],
  ['House 84, Road 7', '84', { address: 'House 77, Road 7' }, 'House 77, Road 7', ''],
  ['House 84, Road 7', '84', { address: 'Next to the lake' }, 'Next to the lake', ''],
  ['বাড়ি ৭৩, সাত মসজিদ রোড', '৭৩', { address: '৭৯/ক সাত মসজিদ রোড' }, '৭৯/ক সাত মসজিদ রোড', ''],
  ['বাড়ি ৭৩', '৭৩', { address: '২৭ নম্বর রোড' }, '২৭ নম্বর রোড', ''],
  ['House 84, Road 7', '84', { house: '' }, 'House 84, Road 7', ''],
  ['32 Dhanmondi', '84', { address: '32 Dhanmondi, by the lake' }, '32 Dhanmondi, by the lake', '84'],
])('"%s" with house %s has one house after %o', async (address, house, changes, line, number) => {
  const place = { lat: '23.7808', lon: '90.4168', zoneId: 'gulshan' };
  const { form, fillContact } = await start({ edit: () => ({ ...place, address, house }) });
  fillContact();
  // The cast is only for the type checker: `field` can also be "address".
  for (const [field, text] of Object.entries(changes)) form.change(field as 'house', text);
  expect(form.read()).toMatchObject({ address: line, house: number });
});

test('a house that was typed into its own field stays, whatever becomes of line, page and pin', async () => {
  const place = { lat: '23.7808', lon: '90.4168', zoneId: 'gulshan' };
  const known = { ...place, address: '84 Rd No. 11, Dhaka', house: '84', street: 'Road No. 11', floor: '3' };
  const { backend, form, settled, fillContact } = await start({ edit: () => known });
  // The steps of someone who deletes 84 and types 77. The form must not lose track of the house at
  // the empty step in between.
  for (const house of ['8', '', '7', '77']) form.change('house', house);
  form.change('address', '77 Rd No. 11, Dhaka, beside the mosque');
  expect(form.texts).toMatchObject({ house: '77', street: 'Road No. 11', floor: '3' });
  // Another road empties street and floor, which belonged to the old one. The house stays, because
  // the user typed it into its own field.
  form.change('address', 'Road 5, Banani');
  expect(form.texts).toMatchObject({ house: '77', street: '', floor: '' });

  const restored = openAddressForm(known, false);
  // `written` must also carry over that the house was typed by hand. A form that restored the
  // texts alone couldn't tell this 77 from a known house, and the next line would empty it.
  restored.restore(form.written);
  restored.change('address', 'Road 5, Block C, Banani');
  expect(restored.texts).toMatchObject({ house: '77', street: '' });

  const late = backend.holdNext('/api/v1/customer/config/geocode-api');
  form.picker.camera.moveTo(agrabad);
  // Typed after the move but before the answer, so the number replaces the one in the line that
  // the map brings.
  form.change('house', '৭৯');
  late.release();
  await settled();
  fillContact();
  expect(form.read()).toMatchObject({ house: '৭৯', address: expect.stringMatching(/^বাড়ি ৭৯, শেখ মুজিব রোড/) });
});

test('a corrected line says what it has emptied; the provider who corrects it empties nothing', async () => {
  const known = { address: 'Kazi Road, Uttara', house: '52', street: 'Road 7', floor: '8' };
  const { form } = await start({
    edit: () => ({ ...known, lat: '23.7808', lon: '90.4168', zoneId: 'here' }),
  });
  form.change('address', 'Qazi Road, Uttara');
  expect(form.texts).toMatchObject({ house: '', street: '', floor: '' });
  // Typing the floor again takes it off the list of emptied texts, so only house and street are
  // left to report.
  form.change('floor', '8');
  expect(doorOf(form.emptied)).toBe(`${t('house')}: 52, ${t('street')}: Road 7`);

  const { picker } = form;
  // With `keepsBeside`, the same correction of the line leaves house, street and floor as they
  // were.
  const providers = new AddressForm({ picker, address: known, dialCode: '+880', keepsBeside: true });
  providers.change('address', 'Qazi Road, Uttara');
  expect(providers.texts).toMatchObject({ ...known, address: 'Qazi Road, Uttara' });
});

test('what is corrected in the address of the saved place holds there too, but for its zone', async () => {
  const { locations, edited } = await start({ as: 'customer', edit: (first) => first });
  // Zone and service count differ from those of the edited address, so the test notices if saving
  // overwrites them.
  savedAddress.write({ ...edited, zoneId: 'here', availableServiceCount: 7 });
  const changes = { floor: '৭', contactPersonNumber: '+8801712345678' };
  await saveAddress({ ...edited, ...changes }, { edited, fromCheckout: true });
  expect(savedAddress.read()).toMatchObject({ ...changes, zoneId: 'here', availableServiceCount: 7 });

  // If the saved place isn't in the address book, a correction at the same point changes it. Another point or
  // another contact person is for this booking only.
  const { id: _, ...place } = edited;
  savedAddress.write(place);
  const mother = { contactPersonName: 'মা', contactPersonNumber: '+8801911000009' };
  // Same point and same contact person: the saved place itself gets floor ৮, and `offerToKeep` has
  // nothing to say.
  await saveAddress({ ...place, floor: '৮' }, { edited: place, fromCheckout: true });
  const before = told();
  offerToKeep();
  expect(told()).toBe(before);
  await saveAddress({ ...place, ...mother, floor: '২' }, { edited: place, fromCheckout: true });
  await saveAddress({ ...place, ...mother, address: 'মায়ের বাসা' }, { edited: place, fromCheckout: true });
  expect(locations.selectedAddress?.address).toBe('মায়ের বাসা');
  offerToKeep();
  expect(told()).toBe(t('address_for_this_time'));
  // Another latitude makes it another point. Floor ৯ therefore reaches only the selected address,
  // while the saved place still has the ৮ from the first correction.
  await saveAddress({ ...place, floor: '৯', lat: '23.79' }, { edited: place, fromCheckout: true });
  const { address, contactPersonName } = place;
  expect(savedAddress.read()).toMatchObject({ address, floor: '৮', contactPersonName });
  expect(locations.selectedAddress?.floor).toBe('৯');
});

test('a refused change keeps the form open, and a guest has an address book too', async () => {
  const member = await start({ as: 'customer', edit: (first) => first });
  member.fillContact();
  const changed = member.form.read() ?? {};
  // Refuses one request only. The first attempt must leave no selected address behind, and the
  // second, with the same address, goes through.
  member.backend.refuseNext(`PUT /api/v1/customer/address/${member.edited.id}`, { message: 'না' });
  expect(await saveAddress(changed, { edited: member.edited, fromCheckout: true })).toBe(false);
  expect(member.locations.selectedAddress).toBeUndefined();
  expect(told()).toBe('না');
  expect(await saveAddress(changed, { edited: member.edited, fromCheckout: true })).toBe(true);
  expect(member.locations.selectedAddress).toMatchObject(changed);

  const guest = await start();
  preferences.set('guest_id', 'guest');
  await guest.locations.addAddress({ ...changed, lat: '23.7808', lon: '90.4168' });
  const edited = guest.locations.selectedAddress ?? {};
  await saveAddress({ ...edited, floor: '৭' }, { edited, fromCheckout: true });
  // Exactly one entry with the old id: the change replaces the guest's entry instead of adding a
  // second one.
  expect(guest.locations.addressList.value).toEqual([expect.objectContaining({ id: edited.id, floor: '৭' })]);
  expect(guest.locations.selectedAddress?.floor).toBe('৭');
});
