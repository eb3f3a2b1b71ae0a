/*
 * Expands a compact table of places in Bangladesh into complete addresses, once, when the module
 * is loaded.
 */
import type { AddressModel } from '#/shared/address/address-model';
import type { WordAfter } from '#/ui/texts';

/**
 * Latitude comes before longitude. Both are plain numbers, so the compiler would not notice a
 * swap.
 */
const places: [area: WordAfter<'mv_area_'>, name: string, latitude: number, longitude: number][] = [
  ['dhaka', 'Dhaka', 23.8103, 90.4125],
  ['gulshan', 'Gulshan', 23.7925, 90.4078],
  ['banani', 'Banani', 23.7937, 90.4066],
  ['dhanmondi', 'Dhanmondi', 23.7465, 90.376],
  ['mirpur', 'Mirpur', 23.8223, 90.3654],
  ['uttara', 'Uttara', 23.8759, 90.3795],
  ['mohammadpur', 'Mohammadpur', 23.7662, 90.3589],
  ['bashundhara_r_a', 'Bashundhara R/A', 23.8193, 90.4526],
  ['badda', 'Badda', 23.7806, 90.4262],
  ['motijheel', 'Motijheel', 23.733, 90.4172],
  ['chattogram', 'Chattogram', 22.3569, 91.7832],
  ['sylhet', 'Sylhet', 24.8949, 91.8687],
];

/**
 * The name serves as both city and address line: Gulshan gets the city "Gulshan" and the address
 * "Gulshan, Bangladesh". Coordinates become strings, as `AddressModel` keeps them.
 */
export const popularPlaces = places.map(([area, name, latitude, longitude]) => ({
  area,
  address: {
    addressType: 'others',
    addressLabel: 'home',
    address: `${name}, Bangladesh`,
    lat: String(latitude),
    lon: String(longitude),
    city: name,
    country: 'Bangladesh',
  } satisfies AddressModel,
}));
