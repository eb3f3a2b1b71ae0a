import type { BookingDetailsContent } from './booking-model';

type Placed = Pick<BookingDetailsContent, 'serviceLocation' | 'serviceAddress' | 'provider' | 'booking'>;

/** Where the job is done, and who opens the door there; a date of a series has what it lacks from its series. */
export function placeOf(booking: Placed) {
  const { serviceLocation, serviceAddress, provider } = booking;
  const series = booking.booking;
  const { lat, lon, address } = (serviceAddress?.address ? serviceAddress : series?.serviceAddress) ?? {};
  const business = provider ?? series?.provider;
  return (serviceLocation ?? series?.serviceLocation) === 'provider'
    ? {
        isAtProvider: true,
        isKnown: Boolean(business),
        address: business?.companyAddress,
        lat: business?.coordinates?.latitude,
        lon: business?.coordinates?.longitude,
      }
    : { isAtProvider: false, isKnown: true, address, lat, lon };
}

/** The way there on a map, from wherever the device is then. */
export function directionsTo({ lat, lon, address = '' }: Partial<ReturnType<typeof placeOf>>) {
  const destination = lat !== undefined && lon !== undefined ? `${lat},${lon}` : address;
  if (!destination) return undefined;
  const query = new URLSearchParams({ api: '1', destination, travelmode: 'driving' });
  return `https://www.google.com/maps/dir/?${query}`;
}
