import { side } from '#/shared/side/side';
import { t } from '#/ui/texts';

import type { BookingDetailsContent, ServiceAddress } from './booking-model';

type Placed = Pick<BookingDetailsContent, 'serviceLocation' | 'serviceAddress' | 'provider' | 'booking'>;

/**
 * Returns the customer's address. If a visit of a repeated booking has no usable address, returns that of the
 * whole booking.
 */
export function customersAddress({ serviceAddress, booking }: Pick<Placed, 'serviceAddress' | 'booking'>) {
  return serviceAddress?.address ? serviceAddress : (booking?.serviceAddress ?? serviceAddress);
}

/** Returns house, street and floor as one text. */
export const doorOf = ({
  address = '',
  street,
  house,
  floor,
}: Pick<ServiceAddress, 'address' | 'street' | 'house' | 'floor'> = {}) =>
  [
    house && `${t('house')}: ${house}`,
    street && !address.includes(street) && `${t('street')}: ${street}`,
    floor && `${t('floor')}: ${floor}`,
  ]
    .filter(Boolean)
    .join(', ');

/**
 * Returns where the job is done. For a visit of a repeated booking, missing details come from the whole
 * booking.
 */
export function placeOf(booking: Placed) {
  const { serviceLocation, provider } = booking;
  const series = booking.booking;
  const customers = customersAddress(booking);
  const { lat, lon, address } = customers ?? {};
  // If the booking has no provider yet, show providers their own address.
  const taker = provider ?? series?.provider;
  const own = taker ? undefined : side().business;
  const business = taker ?? own?.();
  return (serviceLocation ?? series?.serviceLocation) === 'provider'
    ? {
        isAtProvider: true,
        isKnown: Boolean(business ?? own),
        address: business ? business.companyAddress : own && t('at_your_place'),
        lat: business?.coordinates?.latitude,
        lon: business?.coordinates?.longitude,
      }
    : { isAtProvider: false, isKnown: true, address, door: doorOf(customers), lat, lon };
}

/** Returns a Google Maps URL with directions from the device's position. */
export function directionsTo({ lat, lon, address = '' }: Partial<ReturnType<typeof placeOf>>) {
  const destination = lat !== undefined && lon !== undefined ? `${lat},${lon}` : address;
  if (!destination) return undefined;
  const query = new URLSearchParams({ api: '1', destination, travelmode: 'driving' });
  return `https://www.google.com/maps/dir/?${query}`;
}
