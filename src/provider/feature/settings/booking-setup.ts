import { observable, observableRef } from 'mobx';

import { configuration } from '#/provider/api/configuration';
import type { Writable } from '#/shared/form/draft';
import { titleFormatedName } from '#/shared/form/string-parser';
import { flag, integer, many, type Of, record, text } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

const BookingSettingContent = record({ keyName: text, liveValues: integer, testValues: integer, mode: text });

export const BookingSettings = record({
  providerServicemanConfig: many(BookingSettingContent),
  serviceLocation: many(text),
});
export type BookingSettings = Of<typeof BookingSettings>;

const cancelKey = 'provider_serviceman_can_cancel_booking';
const editKey = 'provider_serviceman_can_edit_booking';

/** One setting, such as whether servicemen can cancel bookings. */
interface BusinessSettings {
  readonly key: string;
  /** 1 means on. Any other value means off, and is sent back to the server unchanged. */
  readonly value: number;
}

/** Form for the permissions of servicemen, and for the places where the business works. */
export class BookingSetup implements Writable {
  @observableRef accessor rows: readonly BusinessSettings[];
  @observable accessor customerLocation: boolean;
  @observable accessor providerLocation: boolean;

  constructor({ providerServicemanConfig = [], serviceLocation = [] }: BookingSettings) {
    const rows = providerServicemanConfig.flatMap(({ keyName: key, mode, liveValues, testValues }) =>
      key ? [{ key, value: (mode === 'live' ? liveValues : testValues) ?? 0 }] : [],
    );
    this.rows = rows.length > 0 ? rows : [cancelKey, editKey].map((key) => ({ key, value: 0 }));
    this.providerLocation = this.offersPlaces && serviceLocation.includes('provider');
    // A business that doesn't work at its own place works at the customer's.
    this.customerLocation = !this.providerLocation || serviceLocation.includes('customer');
  }

  /** Whether Morvane lets businesses work at their own place, instead of at the customer's. */
  get offersPlaces() {
    return Boolean(configuration().serviceAtProviderPlace);
  }

  toggle(key: string, on: boolean) {
    this.rows = this.rows.map((row) => (row.key === key ? { key, value: on ? 1 : 0 } : row));
  }

  choosePlace(place: 'customerLocation' | 'providerLocation', on: boolean) {
    const other = place === 'customerLocation' ? 'providerLocation' : 'customerLocation';
    if (on || this[other]) this[place] = on;
    else showMessage(t('you_can_not_disable_both_option_at_a_time'), { toast: true });
  }

  get written() {
    const { rows, customerLocation, providerLocation } = this;
    return {
      customerLocation,
      providerLocation,
      ...Object.fromEntries(rows.map(({ key, value }) => [key, value === 1])),
    };
  }

  restore({ customerLocation, providerLocation, ...rows }: Readonly<Record<string, unknown>>) {
    for (const [key, on] of Object.entries(rows)) this.toggle(key, on === true);
    this.customerLocation = flag.read(customerLocation) ?? this.customerLocation;
    this.providerLocation = flag.read(providerLocation) ?? this.providerLocation;
  }

  get content() {
    const value = (on: boolean) => (on ? '1' : '0');
    return [
      ...this.rows.map(({ key, value }) => ({ key, value: String(value) })),
      { key: 'customer_location', value: value(this.customerLocation) },
      { key: 'provider_location', value: value(this.providerLocation) },
    ];
  }
}

/** Returns the title and hint for a permission of servicemen, and whether only Morvane can change it. */
export function describe({ key }: BusinessSettings) {
  const { servicemanCanCancelBooking, servicemanCanEditBooking } = configuration();
  if (key.includes(cancelKey))
    return {
      title: t('cancel_booking_request'),
      hint: t('serviceman_booking_cancel_hint'),
      isLocked: !servicemanCanCancelBooking,
    };
  if (key.includes(editKey))
    return {
      title: t('edit_booking_request'),
      hint: t('serviceman_can_edit_booking_hint'),
      isLocked: !servicemanCanEditBooking,
    };
  return { title: titleFormatedName(key.replaceAll('provider_', '')), hint: '', isLocked: false };
}
