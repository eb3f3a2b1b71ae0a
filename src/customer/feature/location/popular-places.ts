import type { AddressModel } from '#/shared/address/address-model';

const places: [name: string, latitude: number, longitude: number][] = [
  ['Dhaka', 23.8103, 90.4125],
  ['Gulshan', 23.7925, 90.4078],
  ['Banani', 23.7937, 90.4066],
  ['Dhanmondi', 23.7465, 90.376],
  ['Mirpur', 23.8223, 90.3654],
  ['Uttara', 23.8759, 90.3795],
  ['Mohammadpur', 23.7662, 90.3589],
  ['Bashundhara R/A', 23.8193, 90.4526],
  ['Badda', 23.7806, 90.4262],
  ['Motijheel', 23.733, 90.4172],
  ['Chattogram', 22.3569, 91.7832],
  ['Sylhet', 24.8949, 91.8687],
];

export const popularPlaces = places.map(([name, latitude, longitude]) => ({
  name,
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
