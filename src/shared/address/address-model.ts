import { integer, type Of, readOnly, record, text } from '#/shared/records/record';

export const AddressModel = record({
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
  street: text,
  house: text,
  floor: text,
  availableServiceCount: integer,
});
export type AddressModel = Of<typeof AddressModel>;
