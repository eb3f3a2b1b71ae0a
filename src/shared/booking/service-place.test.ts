/*
 * Checks where a job is done, where its directions lead and who is the contact there, using
 * bookings parsed from JSON. Several cases nest a series under `booking` to show which details a
 * single visit takes over from it. The test between the two tables starts whole apps, because the
 * place of a job without a provider depends on which side the user is on.
 */
import { expect, test } from 'vitest';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { customerApp, providerApp } from '#/test-app';

import { BookingDetailsContent } from './booking-model';
import { contactOf } from './person-card';
import { directionsTo, placeOf } from './service-place';

const home = { address: 'Home', lat: '1.5', lon: '2' };
const shop = { company_address: 'Shop', coordinates: { latitude: 3, longitude: 4 } };
const series = { service_address: home, provider: shop };

// An address without a text is skipped as a whole, so its 9,9 never reaches the map and the series
// supplies 1.5,2. "Away" has a text but no coordinates, so the text itself becomes the
// destination, not the coordinates of the series.
test.each([
  ['the customer has them come', { ...series, service_location: 'customer' }, 'Home', '1.5,2'],
  ['nobody has said where', series, 'Home', '1.5,2'],
  ['a date has what its series has', { booking: series }, 'Home', '1.5,2'],
  [
    'a date has an address without a text',
    { service_address: { lat: 9, lon: 9 }, booking: series },
    'Home',
    '1.5,2',
  ],
  [
    'a date has an address of its own',
    { service_address: { address: 'Away' }, booking: series },
    'Away',
    'Away',
  ],
  ['the customer goes there', { ...series, service_location: 'provider' }, 'Shop', '3,4'],
  [
    'a serviceman waits there',
    { service_location: 'provider', provider: { company_address: 'Shop', coordinates: { lat: 3, lng: 4 } } },
    'Shop',
    '3,4',
  ],
  [
    'a map has never seen the shop',
    { service_location: 'provider', provider: { company_address: 'Shop' } },
    'Shop',
    'Shop',
  ],
])('the way leads where the work is: %s', (_, json, address, destination) => {
  const place = placeOf(BookingDetailsContent.fromJson(json));
  expect(place.address).toBe(address);
  const way = directionsTo(place);
  expect(way && new URL(way).searchParams.get('destination')).toBe(destination);
});

test('a job that nobody has taken yet is at the place of whoever may take it, which its customer cannot know', async () => {
  const request = BookingDetailsContent.fromJson({ service_location: 'provider', service_address: home });
  await customerApp();
  expect(placeOf(request)).toMatchObject({ isKnown: false, address: undefined });

  const { find } = await providerApp();
  const profile = find(PvUserProfileController);
  // Without a loaded profile the place still counts as known, and a general text is shown until
  // the reload brings the provider's address.
  profile.overview.set(undefined);
  expect(placeOf(request)).toMatchObject({ isKnown: true, address: 'আপনার ঠিকানায়' });
  await profile.getProviderInfo({ reload: true });
  expect(placeOf(request)).toMatchObject({ isKnown: true, address: expect.stringContaining('ঢাকা') });
});

const mother = { contact_person_name: 'মা', contact_person_number: '+8801911000009' };
const customer = { first_name: 'রহিম', phone: '+8801711000001' };

// Name and number aren't mixed from visit and series: in the second case the visit names its own
// person without a number, so the customer's number is used, not the one in the series.
test.each([
  ['as its series says', { ...home }, mother, ['মা', '+8801911000009']],
  ['as it says itself', { ...home, contact_person_name: 'করিম' }, mother, ['করিম', customer.phone]],
  ['and nobody is named', { ...home }, {}, ['রহিম', customer.phone]],
])('who opens the door on one date of a series: %s', (_, own, ofSeries, [name, contact]) => {
  const booking = { customer, service_address: { ...home, ...ofSeries } };
  const date = BookingDetailsContent.fromJson({ service_address: own, booking });
  expect(contactOf(date)).toMatchObject({ name, contact });
});
