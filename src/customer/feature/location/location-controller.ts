import { observable, observableRef, reaction } from 'mobx';

import { ApiClient, neutralHeaders } from '#/customer/api/api-client';
import { configuration } from '#/customer/api/configuration';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { hasContact, isSamePerson } from '#/customer/feature/checkout/booking-address';
import { UserController, withContact } from '#/customer/feature/profile/user-controller';
import { fullName, type UserInfoModel } from '#/customer/feature/profile/user-info-model';
import { pages } from '#/customer/pages';
import type { Position } from '#/platform/position';
import { preferences } from '#/platform/preferences';
import { AddressModel } from '#/shared/address/address-model';
import { readLabel } from '#/shared/address/label-icons';
import { savedAddress } from '#/shared/address/saved-address';
import { succeeded } from '#/shared/api/answer';
import { ask, ReadFailure } from '#/shared/api/ask';
import { change, type Outcome, whenDone, whether } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { type EntryWays, NewEntry } from '#/shared/api/new-entry';
import { phoneKey } from '#/shared/phone/phone-text';
import { askForPosition } from '#/shared/place/ask-for-position';
import type { PlaceInZone, ZoneResponseModel } from '#/shared/place/map-point';
import type { Suggestion } from '#/shared/place/place-models';
import { Places } from '#/shared/place/places';
import { morvanePush } from '#/shared/push/push-hub';
import { integer, isObject, many, one, record, text, under } from '#/shared/records/record';
import { morvaneSession } from '#/shared/session/session';
import { showMessage } from '#/ui/messages';
import { type Layer, navigator } from '#/ui/navigator';
import type { Page } from '#/ui/page';
import { behindLoaderOrBack } from '#/ui/panels/behind-loader';
import { find, forgetZone } from '#/ui/registry';
import { t, translate } from '#/ui/texts';

import { askToResetCart } from './ask-to-reset-cart';
import { LocationRepo } from './location-repo';

const ZoneAnswer = record({ zone: one(record({ id: text })), availableServicesCount: integer });

interface ZoneChange {
  /** Page to open after the customer's address has changed; the home page by default. */
  route?: string | undefined;
  /** Whether a dialog restores the previous address because the new one has no services. */
  fromAddressDialog?: boolean;
  /** Whether to refuse a place outside all zones. */
  onlyServed?: boolean;
  /** Whether a dialog may say that the new address has no services; true by default. */
  showDialog?: boolean | undefined;
}

/** Where the service takes place: at the customer's address, or at the provider's. */
export type ServiceLocationType = 'customer' | 'provider';

/** The address chosen for the work of a booking or a job post; undefined if none was chosen. */
export class ChosenAddress {
  @observableRef accessor address: AddressModel | undefined;
}

/** The address chosen on each open page, except the cart's checkout. */
const ownAddresses = new WeakMap<Layer, ChosenAddress>();

const isAt = ({ address = '' }: Layer, { path }: Page) => address.split('?')[0] === path;

/** Whether a page lets the customer choose where the work of a booking or a job post takes place. */
const asksForAddress = (page: Layer) =>
  [pages.checkout, pages.customCheckout, pages.createPost, pages.myPosts].some((one) => isAt(page, one));

/** The customer's current address with its zone, the address book, and all ways to choose another place. */
export class LocationController {
  readonly places = new Places(find(ApiClient), neutralHeaders);
  /** The customer's address book. The entry for the current address comes first. */
  readonly addressList = new Load<readonly AddressModel[]>();
  /** The address chosen for the next booking from the cart. */
  readonly forCart = new ChosenAddress();
  @observable accessor serviceLocationType: ServiceLocationType = 'customer';
  /** Id of a new entry of the address book, which is highlighted for a moment. */
  @observable accessor newlyAddedAddressId: string | undefined;

  private readonly repo = find(LocationRepo);
  private readonly stops = [
    reaction(
      () => morvaneSession.isLoggedIn && find(UserController).userInfoModel,
      (user, before) => void (user && before && this.replaceNumber(user, before)),
    ),
    reaction(
      () => this.addressList.value,
      (list) => list && this.followAll(list),
    ),
  ];

  dispose() {
    for (const stop of this.stops) stop();
  }

  /** The address chosen on the last opened page that asks for one, or else the cart's address. */
  get selectedAddress() {
    return this.chosen.address;
  }

  set selectedAddress(address) {
    this.chosen.address = address;
  }

  private get chosen() {
    const page = navigator.pages.findLast(asksForAddress);
    return page ? this.chosenOn(page) : this.forCart;
  }

  /** Returns the address chosen on a page. Only a choice in the checkout affects the cart. */
  chosenOn(page: Layer) {
    if (isAt(page, pages.checkout)) return this.forCart;
    const known = ownAddresses.get(page);
    if (known) return known;
    const own = new ChosenAddress();
    own.address = this.forCart.address;
    ownAddresses.set(page, own);
    return own;
  }

  /** Replaces the addresses chosen for the cart and on all open pages by what `correct` returns for them. */
  private correctChosen(correct: (address: AddressModel) => AddressModel | undefined) {
    for (const chosen of [this.forCart, ...navigator.pages.flatMap((page) => ownAddresses.get(page) ?? [])])
      if (chosen.address) chosen.address = correct(chosen.address);
  }

  getUserAddress() {
    return savedAddress.read();
  }

  /** Asks the server in which zone a point is. `noAnswer` means that the server couldn't tell. */
  async getZone(position: Position): Promise<ZoneResponseModel> {
    const answer = await this.repo.getZone(position);
    const { zone, availableServicesCount = 0 } = ZoneAnswer.fromJson(answer.content);
    const zoneId = succeeded(answer) ? zone?.id : undefined;
    if (zoneId) return { isSuccess: true, noAnswer: false, zoneId, availableServicesCount };
    // The server has checked the place only if it returns a `code` and status 200 or 404.
    const noAnswer = !answer.code || ![200, 404].includes(answer.statusCode);
    const message = t(noAnswer ? 'zone_not_checked' : 'service_not_available_in_this_area');
    return { isSuccess: false, noAnswer, zoneId: '', message, availableServicesCount: 0 };
  }

  /**
   * Changes the customer's saved address. If the zone changes, asks first, because that empties the cart.
   * Returns false if the address stays as it was.
   */
  async saveAddressAndNavigate(address: AddressModel, way: ZoneChange = {}) {
    const position = positionOf(address);
    if (!position) return this.refuse(t('place_not_found'));
    const zone = await behindLoaderOrBack(this.getZone(position));
    return zone ? this.moveTo(address, zone, way) : false;
  }

  /** Changes the saved address to the device's position, if that position is in a zone. */
  async useCurrentLocation(way: ZoneChange = {}) {
    const position = await askForPosition();
    if (!position) return false;
    const found = await behindLoaderOrBack(
      Promise.all([this.places.getAddressFromGeocode(position), this.getZone(position)]),
    );
    if (!found) return false;
    const [parts, zone] = found;
    return this.moveTo(this.addressOf({ ...parts, ...position }), zone, { ...way, onlyServed: true });
  }

  /** Makes a result of the place search the customer's current address. */
  async useSuggestion(suggestion: Suggestion, way: ZoneChange = {}) {
    const place = await behindLoaderOrBack(
      this.places.getPlaceDetails(suggestion).then((found) => found ?? null),
    );
    if (place === undefined) return false;
    return place
      ? this.saveAddressAndNavigate(this.addressOf(place), way)
      : this.refuse(t('place_not_found'));
  }

  /** Stores false if the customer stays at an address without services. */
  setZoneContinue(goesOn: boolean) {
    preferences.set('isContinue', String(goesOn));
  }

  /**
   * Turns a place from the map into an address of the customer. If the place has no address text, its
   * coordinates are the text.
   */
  addressOf(place: PlaceInZone): AddressModel {
    const { latitude, longitude, zoneId, availableServiceCount, city, zipCode, country, street, house } =
      place;
    const address = place.address || `${latitude.toFixed(5)}, ${longitude.toFixed(5)}`;
    return {
      addressType: 'others',
      addressLabel: 'home',
      address,
      lat: String(latitude),
      lon: String(longitude),
      city,
      zipCode,
      country,
      street,
      house,
      zoneId,
      availableServiceCount,
      ...this.contactPerson(),
    };
  }

  /** Returns the customer's name and number from the profile, or empty texts if they aren't known. */
  contactPerson() {
    const user = morvaneSession.isLoggedIn ? find(UserController).userInfoModel : undefined;
    const known = user?.phone && user.firstName;
    return {
      contactPersonName: known ? fullName(user) : '',
      contactPersonNumber: known ? user.phone : '',
    };
  }

  getAddressList() {
    return this.addressList.from(async () => {
      const list = await this.askForAddresses();
      if (list instanceof ReadFailure) return list;
      const here = entryOf(savedAddress.read(), list);
      return here ? [here, ...list.filter((address) => address !== here)] : list;
    });
  }

  /** Loads the address book, unsorted. */
  askForAddresses() {
    return ask(this.repo.getAddressList(), under('data', many(AddressModel)));
  }

  /**
   * Returns a `NewEntry`, which keeps a form from adding its address twice. `earlier` is an address that the
   * form has already sent without getting a response: the server may have added it.
   */
  newAddress(earlier?: AddressModel) {
    const ways: EntryWays<AddressModel, AddressModel> = {
      send: (arrived, address) =>
        arrived?.id ? this.repo.updateAddress(address, arrived.id) : this.repo.addAddress(address),
      list: () => this.askForAddresses(),
      isSame: saysSame,
    };
    return new NewEntry(ways, earlier);
  }

  /** Adds an address to the address book, and tells the customer the result. */
  async addAddress(address: AddressModel, entry = this.newAddress()): Promise<Outcome> {
    const { here } = navigator;
    const request = entry.send(address);
    const added = await change(request, {
      // If an earlier request has already added the address, this one updates it.
      codes: ['default_store_200', 'default_update_200', 'default_200'],
      about: { address: {} },
      isDone: entry.hasArrived,
      refused: ({ code, message }) => {
        const isOutside = code === 'out_of_coverage' || message === t('out_of_coverage');
        if (isOutside) showMessage(t('service_not_available_in_this_area'));
        return isOutside;
      },
    });
    return whenDone(added, async () => {
      // If the customer has sent a corrected address meanwhile, only the newer request shows a message.
      if (typeof added === 'object' && added.isSuperseded) return;
      const { content } = await request;
      const id = entry.arrived?.id ?? (isObject(content) ? text.read(content.id) : undefined);
      const list = await this.getAddressList();
      const known = list?.find((one) => one.id === id) ?? { ...address, id };
      this.newlyAddedAddressId = id;
      setTimeout(() => {
        if (this.newlyAddedAddressId === id) this.newlyAddedAddressId = undefined;
      }, 3000);
      if (known.zoneId === savedAddress.read()?.zoneId) {
        if (!here.isLeft) this.selectedAddress = known;
        showMessage(t('new_address_added_successfully'), { type: 'success' });
      } else showMessage(t('you_added_address_from_different_zone'), { type: 'info' });
    });
  }

  updateAddress(address: AddressModel, id: string) {
    const updated = change(this.repo.updateAddress(address, id), {
      about: { address: { id } },
      isDone: () =>
        whether(this.askForAddresses(), (list) =>
          list.some((one) => one.id === id && saysSame(one, address)),
        ),
      doneText: ({ code }) => (code && translate(code)) || t('updated_successfully'),
    });
    return whenDone(updated, () => {
      this.updateCopies({ ...address, id });
      return this.getAddressList();
    });
  }

  /** If the customer's phone number has changed, replaces the old number in all addresses. */
  private async replaceNumber(user: UserInfoModel, before: UserInfoModel) {
    if (!before.phone || user.phone === before.phone) return;
    const corrected = (address: AddressModel) => withContact(address, user, before);
    this.correctChosen(corrected);
    const list = await this.askForAddresses();
    if (list instanceof ReadFailure) return;
    const own = list.filter(({ contactPersonNumber }) => contactPersonNumber === before.phone);
    await Promise.all(own.map((address) => this.repo.updateAddress(corrected(address), address.id ?? '')));
    if (this.addressList.value) await this.getAddressList();
  }

  /** Updates the app's copies of addresses when the address book has loaded. */
  private followAll(list: readonly AddressModel[]) {
    const here = savedAddress.read();
    const id = entryOf(here, list)?.id;
    if (here && here.id !== id) savedAddress.write({ ...here, id });
    this.correctChosen((chosen) =>
      chosen.id && !entryOf(chosen, list) ? { ...chosen, id: undefined } : chosen,
    );
    for (const address of list) this.updateCopies(address);
  }

  /**
   * Forgets the address chosen for the cart if it isn't in the address book: it was meant for one booking
   * only.
   */
  forgetOneTimeAddress() {
    if (!this.forCart.address?.id) this.forCart.address = undefined;
  }

  /**
   * Applies a changed address to its copies: the customer's current address, and the addresses chosen for
   * bookings.
   */
  updateCopies(address: AddressModel) {
    this.correctChosen((chosen) => (address.id && address.id === chosen.id ? address : chosen));
    const here = savedAddress.read();
    const isHere =
      here &&
      (address.id
        ? address.id === here.id
        : // If there is a contact person, a different text may mean a different place, at the same point.
          !here.id &&
          isSamePoint(address, here) &&
          (address.address === here.address || !hasContact(here)) &&
          describesSamePlace(here, address));
    if (!isHere) return;
    const { zoneId, availableServiceCount, contactPersonName, contactPersonNumber } = here;
    const contact = !hasContact(address) && { contactPersonName, contactPersonNumber };
    savedAddress.write({ ...address, ...contact, zoneId, availableServiceCount });
  }

  deleteUserAddressByID({ id = '' }: AddressModel) {
    const deleted = change(this.repo.deleteAddress(id), {
      codes: ['default_delete_200'],
      about: { address: { id } },
      isDone: () => whether(this.askForAddresses(), (list) => !list.some((one) => one.id === id)),
      doneText: t('address_deleted'),
    });
    return whenDone(deleted, async () => {
      this.correctChosen((chosen) => (chosen.id === id ? undefined : chosen));
      await this.getAddressList();
    });
  }

  /**
   * Chooses an address for a checkout. If it is outside the zone of the booked services, tells the customer
   * and returns false.
   */
  async setAddressIndex(address: AddressModel, zoneId = savedAddress.read()?.zoneId ?? ''): Promise<boolean> {
    const position = positionOf(address);
    const zone = position && (await this.getZone(position));
    if (zone?.noAnswer) return this.refuse(zone.message);
    if (!zone || zone.zoneId !== zoneId) return this.refuse(t('this_service_not_available'));
    this.selectedAddress = address;
    return true;
  }

  private async moveTo(address: AddressModel, zone: ZoneResponseModel, way: ZoneChange) {
    const { route, fromAddressDialog, showDialog, onlyServed } = way;
    if (zone.noAnswer || (onlyServed && !zone.isSuccess)) return this.refuse(zone.message);
    const previous = savedAddress.read();
    const cart = find(CartController);
    const asks =
      fromAddressDialog || previous?.zoneId === undefined
        ? await cart.holdsSomething()
        : cart.isAllowed && previous.zoneId !== '' && previous.zoneId !== zone.zoneId;
    // Save the device's first address whatever the customer answers about the cart.
    if (asks && !previous) await askToResetCart('cart_from_before');
    else if (asks && !(await askToResetCart())) return false;

    if (previous) this.setZoneContinue(true);
    const chosen = { ...address, zoneId: zone.zoneId, availableServiceCount: zone.availableServicesCount };
    savedAddress.write(chosen);
    // If no address is chosen for the cart, its checkout uses the saved address.
    this.forCart.address = chosen.id ? chosen : undefined;
    if (previous?.zoneId !== chosen.zoneId) forgetZone();
    void morvanePush.sync();
    const home = pages.home({ address: previous, showDialog });
    navigator.replaceAll(!route || route === 'home' ? home : route);
    return true;
  }

  private refuse(message: string | undefined) {
    showMessage(message);
    return false;
  }
}

const door = ['address', 'house', 'street', 'floor'] as const;
const comparedFields = [...door, 'lat', 'lon', 'contactPersonName', 'contactPersonNumber'] as const;

/** Whether two addresses have the same text, point and contact person. */
const saysSame = (one: AddressModel, other: AddressModel) =>
  comparedFields.every((name) => (one[name] ?? '') === (other[name] ?? ''));

export const isSamePoint = (one: AddressModel, other: AddressModel) =>
  Number(one.lat) === Number(other.lat) && Number(one.lon) === Number(other.lon);

/** Whether two addresses have the same text and point. The contact person may differ. */
export const isSameAddress = (one: AddressModel, other: AddressModel) =>
  isSamePoint(one, other) && door.every((name) => (one[name] ?? '') === (other[name] ?? ''));

const wordsOf = (name = '') => name.toLowerCase().split(/\s+/);

/**
 * Whether two addresses at the same point mean the same place. The point alone doesn't prove it: many
 * customers type somebody else's address without moving the pin. So if the texts differ, label and contact
 * person must match.
 */
function describesSamePlace(place: AddressModel, other: AddressModel) {
  const isSameDoor = door.every((name) => !place[name] || place[name] === other[name]);
  if (isSameDoor) return isSamePerson(place, other);
  if ((readLabel(place.addressLabel) ?? 'home') !== readLabel(other.addressLabel)) return false;
  if (!hasContact(place)) return true;
  const names = wordsOf(other.contactPersonName);
  return (
    phoneKey(place.contactPersonNumber) === phoneKey(other.contactPersonNumber) &&
    wordsOf(place.contactPersonName).every((name) => names.includes(name))
  );
}

/**
 * Finds the address book's entry for a place. Different entries can have the same point, because many
 * customers don't move the map's pin.
 */
function entryOf(place: AddressModel | undefined, list: readonly AddressModel[]) {
  if (!place) return undefined;
  const isAt = (one: AddressModel) => isSamePoint(one, place);
  if (place.id) return list.find((one) => one.id === place.id && (one.zoneId === place.zoneId || isAt(one)));
  const [only, another] = place.addressType === 'service' ? [] : list.filter(isAt);
  const isHome =
    only && !another && readLabel(only.addressLabel) === 'home' && describesSamePlace(place, only);
  return isHome ? only : undefined;
}

export function positionOf({ lat, lon }: AddressModel): Position | undefined {
  const [latitude, longitude] = [Number(lat || Number.NaN), Number(lon || Number.NaN)];
  return Number.isFinite(latitude) && Number.isFinite(longitude) ? { latitude, longitude } : undefined;
}

/**
 * Returns the centre of the area that Morvane serves, to position a map. Never store it as a customer's
 * place.
 */
export function defaultPosition(): Position {
  const { latitude = 23, longitude = 90 } = configuration().defaultLocation ?? {};
  return { latitude, longitude };
}
