/*
 * Handles everything about where a customer is: the zones with service, the search for places, and
 * the saved addresses. The place lookups work on the fixed list in data/places.ts and answer in
 * the nested shapes of a maps service. Autocomplete gives out place ids, and the details path
 * takes one of them back. Saved addresses pass through readAddress, which derives the zone from
 * the coordinates, and through ownAddress, which guards each change to an existing row. The posts
 * module uses readAddress too.
 */
import { ok, refuse, refuseAs } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at } from '../clock.ts';
import { places, type KnownPlace } from '../data/places.ts';
import { addressView } from '../records/bookings.ts';
import { soldIn } from '../records/catalogue.ts';
import { textOf, type Fields } from '../request.ts';
import { zoneAt } from '../rules/zones.ts';
import { Paths } from '../service.ts';
import type { Address } from '../tables/bookings.ts';
import { found, joined, numeral, say } from '../words.ts';

export const customerPlaces = new Paths('/api/v1');
const { get, post, put } = customerPlaces;

get('/zones', ({ state }) =>
  ok(state.zones.all((zone) => zone.status === 1).map(({ id, name }) => ({ id, name }))),
);

// The zone comes first because the count depends on it: soldIn builds the filter for the services
// of that zone. A point in no zone ends in a 404 before anything is counted.
get('/customer/config/get-zone-id', (ask) => {
  const zone =
    zoneAt(ask.state, { latitude: Number(ask.query('lat')), longitude: Number(ask.query('lng')) }) ??
    refuse(404, say('এই জায়গায় এখনো সার্ভিস নেই', 'We do not serve this place yet'));
  return ok({ zone, available_services_count: ask.state.services.all(soldIn(zone.id)).length });
});

// Unlike /zones, which cuts each row down to id and name, this returns the rows whole and in
// pages.
post('/customer/service/area-availability', (ask) =>
  ok(ask.page(ask.state.zones.all((zone) => zone.status === 1))),
);

const country = say('বাংলাদেশ', 'Bangladesh');
const addressOf = ({ name, road, area, city, postcode }: KnownPlace) =>
  joined(name, ', ', road, ', ', area, ', ', city, ' ', numeral(postcode), ', ', country);

/**
 * The house number is optional because only the geocoding path has one; without it the
 * street_number entry is left out altogether. The short name falls back to the long name, so the
 * country is the one entry where the two differ.
 */
const components = ({ road, area, city, postcode }: KnownPlace, house?: string) =>
  [
    ...(house ? [{ name: numeral(house), types: ['street_number'] }] : []),
    { name: road, types: ['route'] },
    { name: area, types: ['political', 'sublocality', 'sublocality_level_1'] },
    { name: city, types: ['locality', 'political'] },
    { name: country, short: 'BD', types: ['country', 'political'] },
    { name: numeral(postcode), types: ['postal_code'] },
  ].map(({ name, short, types }) => ({ long_name: name, short_name: short ?? name, types }));

// Finds the known place nearest to a point and builds a street address from it. The house number
// follows from the coordinates rounded to four decimals: for 23.78 and 90.41 it is (237800 +
// 904100) % 90 + 1 = 71.
get('/customer/config/geocode-api', (ask) => {
  const latitude = Number(ask.query('lat'));
  const longitude = Number(ask.query('lng'));
  // The squared difference in degrees is enough for ranking, so no root is taken. It is not a
  // distance in metres and should not be shown as one.
  const away = (place: KnownPlace) => (place.latitude - latitude) ** 2 + (place.longitude - longitude) ** 2;
  // toSorted returns a new array; sorting in place would reorder the shared list for later
  // requests.
  const [near] = places.toSorted((one, other) => away(one) - away(other));
  // If either coordinate is not a number, the distance to each place is NaN and the sort says
  // nothing useful. Testing the first place therefore covers that case, and the test for a missing
  // place covers an empty list.
  if (!near || Number.isNaN(away(near))) return refuse(400, undefined, 'lat');
  // An invented house number, which is always the same for the same point.
  const house = String(((Math.round(latitude * 10_000) + Math.round(longitude * 10_000)) % 90) + 1);
  // Built apart from addressOf because it starts with the house number and leaves out the name of
  // the place.
  const formatted_address = joined(
    say('বাড়ি ', 'House '),
    numeral(house),
    ', ',
    near.road,
    ', ',
    near.area,
    ', ',
    near.city,
    ' ',
    numeral(near.postcode),
    ', ',
    country,
  );
  return ok({
    status: 'OK',
    results: [{ formatted_address, types: ['street_address'], address_components: components(near, house) }],
  });
});

get('/customer/config/place-api-autocomplete', (ask) => {
  const search = ask.query('search_text');
  // An empty search is answered as a success with an error message inside, not as a refusal, so a
  // caller has to look for the error key before it reads suggestions.
  if (search === '') return ok({ error: { message: say('কিছু লিখুন', 'Please type something') } });
  // At most eight matches are returned, in the order of the list, with no ranking by how well they
  // match.
  const suggestions = places
    .filter((place) => found(search, place.name, place.road, place.area, place.city))
    .slice(0, 8)
    .map((place) => ({ placePrediction: { placeId: place.id, text: { text: addressOf(place) } } }));
  return ok({ suggestions });
});

get('/customer/config/place-api-details', (ask) => {
  const place = places.find((one) => one.id === ask.query('placeid')) ?? refuse(404);
  const { id, name, latitude, longitude } = place;
  return ok({
    id,
    name: `places/${id}`,
    formattedAddress: addressOf(place),
    types: ['point_of_interest', 'establishment'],
    location: { latitude, longitude },
    displayName: { text: name, languageCode: ask.language },
    address_components: components(place),
  });
});

/** Reads an address that the app has sent, as the body of a request or as a field in it. */
export function readAddress(ask: Ask, sent: Fields, id: number, owner = ask.owner): Address {
  // An empty string becomes null here. The fallbacks below use ??, which passes over null but not
  // over an empty string, so an empty "lat" still lets "latitude" be read.
  const text = (name: string) => textOf(sent[name]) || null;
  // Two spellings of each coordinate are accepted, the short one first. If both are absent,
  // Number(null) gives 0, not NaN.
  const place = {
    latitude: Number(text('lat') ?? text('latitude')),
    longitude: Number(text('lon') ?? text('longitude')),
  };
  // The zone is always worked out from the coordinates, so a zone id in the sent fields has no
  // effect. A point outside the zones stops the whole request under its own code,
  // "out_of_coverage".
  const zone =
    zoneAt(ask.state, place) ??
    refuseAs(
      400,
      'out_of_coverage',
      say('ঠিকানাটি আমাদের সার্ভিস এলাকার বাইরে', 'This address is outside our service area'),
    );
  // A label other than "office" or "others", or none, is stored as "home".
  const label = text('address_label');
  return {
    id,
    user_id: owner,
    address_type: text('address_type') === 'others' ? 'others' : 'service',
    address_label: label === 'office' || label === 'others' ? label : 'home',
    contact_person_name: text('contact_person_name'),
    contact_person_number: text('contact_person_number'),
    address: text('address') ?? '',
    city: text('city'),
    zip_code: text('zip_code'),
    country: text('country'),
    street: text('street'),
    house: text('house'),
    floor: text('floor'),
    lat: String(place.latitude),
    lon: String(place.longitude),
    zone_id: zone.id,
    created_at: at(ask.now),
    updated_at: at(ask.now),
  };
}

/**
 * A missing address and one that belongs to somebody else get the same 404, so the answer does not
 * reveal which ids exist.
 */
const ownAddress = (ask: Ask) => {
  const address = ask.state.addresses.get(Number(ask.param('id')));
  return address?.user_id === ask.owner ? address : refuse(404);
};

get('/customer/address', (ask) => {
  const { owner, state } = ask;
  return ok(
    ask.page(state.addresses.all((address) => address.user_id === owner).toReversed(), (row) =>
      addressView(ask, row),
    ),
  );
});

post('/customer/address', (ask) => {
  const address = ask.state.addresses.add(readAddress(ask, ask.body, ask.state.nextNumber()));
  return ok({ id: address.id }, 'default_store_200');
});

// The body replaces the whole address except for its id and created_at. A field that the app
// leaves out becomes null or its default and does not keep the old value, so the app has to send
// the full address.
put('/customer/address/:id', (ask) => {
  // The ownership check runs first, so a request for a foreign address ends before its body is
  // read.
  const old = ownAddress(ask);
  ask.state.addresses.add({ ...readAddress(ask, ask.body, old.id), created_at: old.created_at });
  return ok(null, 'default_update_200');
});

// On this path POST deletes the address, while PUT changes it.
post('/customer/address/:id', (ask) => {
  ask.state.addresses.delete(ownAddress(ask).id);
  return ok(null, 'default_delete_200');
});
