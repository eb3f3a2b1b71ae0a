import { anything, as, integer, type Of, readOnly, record, text } from '#/shared/records/record';

export const AddressModel = record(
  {
    id: text,
    userId: readOnly(text),
    /** "service" if the address was typed into a form, "others" if only a place was picked. */
    addressType: text,
    addressLabel: text,
    contactPersonName: text,
    contactPersonNumber: text,
    address: text,
    lat: text,
    lon: text,
    city: text,
    zipCode: text,
    country: text,
    zoneId: text,
    /** The server requires this key, with an empty value. */
    method: as('_method', anything),
    street: text,
    house: text,
    floor: text,
    availableServiceCount: integer,
  },
  { whole: true },
);
export type AddressModel = Of<typeof AddressModel>;
