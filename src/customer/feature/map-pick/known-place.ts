import type { AddressModel } from '#/customer/common/address-model';
import { savedAddress } from '#/customer/common/saved-address';
import { positionOf } from '#/customer/feature/location/location-controller';

/**
 * Where a map begins that picks a place: at the address in question, else at the saved one. Without either it begins in
 * the middle of the business's area, which is nobody's place and must not be taken for one.
 */
export const knownPlace = (address: AddressModel = {}) =>
  positionOf(address) ?? positionOf(savedAddress.read() ?? {});
