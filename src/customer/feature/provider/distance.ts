import { savedAddress } from '#/shared/address/saved-address';
import { MapHelper } from '#/shared/map/map-helper';
import type { ProviderData } from '#/shared/provider/provider-model';
import { digits, t } from '#/ui/texts';

const kilometresTo = (provider: ProviderData) =>
  MapHelper.getDistanceBetweenUserCurrentLocationAndProvider(savedAddress.read() ?? {}, provider);

/** Kilometres from where the customer is; infinite when nobody knows, or when it can't be true. */
export function distanceOf(provider: ProviderData) {
  const distance = kilometresTo(provider) ?? 0;
  return distance > 0 && distance <= 500 ? distance : Infinity;
}

export function mvDistanceText(provider: ProviderData) {
  const distance = distanceOf(provider);
  if (distance === Infinity) return undefined;
  return t('mv_provider_km_away', { km: digits(distance.toFixed(distance < 10 ? 1 : 0)) });
}

/** The same for those around the customer, where somebody may well be next door. */
export const nearestAround = (providers: readonly ProviderData[]) =>
  nearestFirst(providers, (provider) => kilometresTo(provider) ?? Infinity);

/** Nearest first; those whose distance is unknown keep their order at the end. */
export function nearestFirst(providers: readonly ProviderData[], distance = distanceOf) {
  const distances = new Map(providers.map((provider) => [provider, distance(provider)]));
  const of = (provider: ProviderData) => Math.min(distances.get(provider) ?? Infinity, Number.MAX_VALUE);
  return providers.toSorted((one, other) => of(one) - of(other));
}
