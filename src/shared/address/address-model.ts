import { anything, as, integer, type Of, readOnly, record, text } from '#/shared/records/record';

export const AddressModel = record(
  {
    id: text,
    userId: readOnly(text),
    /** "home", "office" or "others". */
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
    /** The server wants the key, and nothing in it. */
    method: as('_method', anything),
    street: text,
    house: text,
    floor: text,
    availableServiceCount: integer,
  },
  { whole: true },
);
export type AddressModel = Of<typeof AddressModel>;
