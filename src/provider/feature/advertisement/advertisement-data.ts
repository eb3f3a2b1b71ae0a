import { clock } from '#/platform/clock';
import { advertisementFields } from '#/shared/advertisement/advertisement-model';
import { many, type Of, oneOf, record, text } from '#/shared/records/record';
import { daysBetween } from '#/shared/time/calendar';
import { readInDhaka } from '#/shared/time/read';

const AdvertisementTranslation = record({ locale: text, key: oneOf('title', 'description'), value: text });

/** One of the provider's advertisements, with all that only its owner sees. */
export const AdvertisementData = record({
  ...advertisementFields,
  /** Why it was paused, canceled or turned down. */
  additionalNote: text,
  defaultTitle: text,
  defaultDescription: text,
  translations: many(AdvertisementTranslation),
});
export type AdvertisementData = Of<typeof AdvertisementData>;

/** By these the list is divided. */
export const statusList = ['all', 'pending', 'approved', 'running', 'paused', 'expired', 'denied'] as const;
export type ListedStatus = (typeof statusList)[number];

/** What the provider reads: an approved one runs from its first to its last moment. */
export function getAdvertisementStatus({ status = '', startDate, endDate }: AdvertisementData) {
  const [start, end] = [readInDhaka(startDate), readInDhaka(endDate)];
  const { now } = clock;
  const isOn = start && end && start < now && now < end;
  return isOn && (status === 'approved' || status === 'resumed') ? 'running' : status;
}

/** On its last day it still runs. */
export function isAdvertisementExpired({ endDate }: AdvertisementData) {
  const end = readInDhaka(endDate);
  return end !== undefined && daysBetween(end, clock.today) > 0;
}
