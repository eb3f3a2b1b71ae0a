import { savedAddress } from '#/shared/address/saved-address';
import { MapHelper } from '#/shared/map/map-helper';
import type { ProviderData } from '#/shared/provider/provider-model';
import { digits, t } from '#/ui/texts';

const kilometresTo = (provider: ProviderData) =>
  MapHelper.getDistanceBetweenUserCurrentLocationAndProvider(savedAddress.read() ?? {}, provider);

/**
 * Returns the distance in km from the customer's address, or `Infinity` if it is unknown or implausible (0 or
 * over 500 km).
 */
export function distanceOf(provider: ProviderData) {
  const distance = kilometresTo(provider) ?? 0;
  return distance > 0 && distance <= 500 ? distance : Infinity;
}

export function mvDistanceText(provider: ProviderData) {
  const distance = distanceOf(provider);
  if (distance === Infinity) return undefined;
  return t('mv_provider_km_away', { km: digits(distance.toFixed(distance < 10 ? 1 : 0)) });
}

/**
 * Sorts nearby providers by distance. Unlike in `distanceOf`, 0 km is valid: the provider may be next door.
 */
export const nearestAround = (providers: readonly ProviderData[]) =>
  nearestFirst(providers, (provider) => kilometresTo(provider) ?? Infinity);

/** Sorts providers by distance. Those with an unknown distance keep their order at the end. */
export function nearestFirst(providers: readonly ProviderData[], distance = distanceOf) {
  const distances = new Map(providers.map((provider) => [provider, distance(provider)]));
  const of = (provider: ProviderData) => Math.min(distances.get(provider) ?? Infinity, Number.MAX_VALUE);
  return providers.toSorted((one, other) => of(one) - of(other));
}
