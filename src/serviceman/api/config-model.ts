import { baseConfiguration } from '#/shared/configuration/base-configuration';
import { flag, type Of, one, record } from '#/shared/records/record';

/**
 * Morvane's settings for servicemen. A missing setting can mean `true`: without `servicemanCanCancelBooking`,
 * for example, servicemen can cancel bookings.
 */
export const ConfigContent = record({
  ...baseConfiguration,
  servicemanCanCancelBooking: flag,
  servicemanCanEditBooking: flag,
  providerServicemanCanCancelBooking: flag,
  providerServicemanCanEditBooking: flag,
});
export type ConfigContent = Of<typeof ConfigContent>;

export const ConfigModel = record({ content: one(ConfigContent) });
export type ConfigModel = Of<typeof ConfigModel>;
