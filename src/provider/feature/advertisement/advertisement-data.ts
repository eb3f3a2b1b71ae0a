import { clock } from '#/platform/clock';
import { advertisementFields } from '#/shared/advertisement/advertisement-model';
import { many, type Of, oneOf, record, text } from '#/shared/records/record';
import { daysBetween } from '#/shared/time/calendar';
import { readInDhaka } from '#/shared/time/read';

const AdvertisementTranslation = record({ locale: text, key: oneOf('title', 'description'), value: text });

/** One of the provider's own advertisements, with fields that customers don't get. */
export const AdvertisementData = record({
  ...advertisementFields,
  /** Reason why the advertisement was paused, canceled or denied. */
  additionalNote: text,
  defaultTitle: text,
  defaultDescription: text,
  translations: many(AdvertisementTranslation),
});
export type AdvertisementData = Of<typeof AdvertisementData>;

/** Statuses that have a tab in the list of advertisements. */
export const statusList = ['all', 'pending', 'approved', 'running', 'paused', 'expired', 'denied'] as const;
export type ListedStatus = (typeof statusList)[number];

/** Returns the status to show: an approved advertisement is "running" between its start and its end. */
export function getAdvertisementStatus({ status = '', startDate, endDate }: AdvertisementData) {
  const [start, end] = [readInDhaka(startDate), readInDhaka(endDate)];
  const { now } = clock;
  const isOn = start && end && start < now && now < end;
  return isOn && (status === 'approved' || status === 'resumed') ? 'running' : status;
}

export function isAdvertisementExpired({ endDate }: AdvertisementData) {
  const end = readInDhaka(endDate);
  return end !== undefined && daysBetween(end, clock.today) > 0;
}
