import { observable, observableRef, reaction } from 'mobx';

import type { Position } from '#/platform/position';
import type { Writable } from '#/shared/form/draft';
import type { PointPicker } from '#/shared/map/point-picker';
import { readPhone, splitPhone } from '#/shared/phone/phone';
import type { PlaceInZone } from '#/shared/place/map-point';
import { isObject } from '#/shared/records/record';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

import { besideLine, withHouse } from './beside-line';
import { type AddressLabel, readLabel } from './label-icons';

/**
 * Fields that are filled when the user picks a point on the map. Maps know no floor, so `floor` is emptied.
 */
const partsOfPlace = ['address', 'house', 'floor', 'city', 'country', 'zipCode', 'street'] as const;
const allFields = [...partsOfPlace, 'contactPersonName', 'contactPersonNumber'] as const;
/** Fields whose text may also be in the address line, as in "House 5, Road 3". */
const partsInLine = ['house', 'street', 'floor'] as const;
export type AddressField = (typeof allFields)[number];
type Texts = Readonly<Partial<Record<AddressField, string>>>;

interface AddressFormSettings {
  picker: PointPicker;
  /** Initial texts: the address to edit, or only the contact person for a new address. */
  address?: (Texts & { readonly addressLabel?: string | undefined }) | undefined;
  /** Dial code for a contact number that has none of its own. */
  dialCode: string;
  /** Whether the fields house, street and floor stay unchanged when the address line changes. */
  keepsBeside?: boolean;
}

const isPlace = (value: unknown): value is PlaceInZone =>
  isObject(value) && Number.isFinite(value.latitude) && Number.isFinite(value.longitude);

/** Returns whether two positions are less than about 200 m apart. */
const isNextDoor = (one: Position, other: Position) =>
  Math.abs(one.latitude - other.latitude) < 0.002 && Math.abs(one.longitude - other.longitude) < 0.002;

/** State of an address form: the point on the map, and the texts of the fields. */
export class AddressForm implements Writable {
  readonly picker: PointPicker;
  @observableRef accessor texts: Texts;
  @observableRef accessor errors: Texts = {};
  @observable accessor dialCode: string;
  @observable accessor label: AddressLabel;
  /** Fields that the user edited while an address was loading. The response must not replace them. */
  private readonly typedMeanwhile = new Set<AddressField>();
  /** Fields that the user has typed into. They stay as they are when the address line changes. */
  private typedDirectly = new Set<AddressField>();
  private shown: PlaceInZone | undefined;
  private readonly opened: Texts;
  private readonly keepsBeside: boolean;
  /** The address line (`address`) and the house number that it contains (`house`). */
  private line: Texts = {};
  /** Whether anything was typed. Until then all texts come from the map, and needn't be stored. */
  @observable private accessor isTyped = false;
  private readonly stopFollowing: () => void;

  constructor({ picker, address = {}, dialCode, keepsBeside = false }: AddressFormSettings) {
    const phone = splitPhone(address.contactPersonNumber, dialCode);
    this.picker = picker;
    this.texts = {
      ...Object.fromEntries(allFields.map((field) => [field, address[field] ?? ''])),
      contactPersonNumber: phone.number,
    };
    this.opened = this.texts;
    this.keepsBeside = keepsBeside;
    this.dialCode = phone.dialCode;
    this.label = readLabel(address.addressLabel) ?? 'home';
    this.shown = picker.point.place;
    this.isTyped = Boolean(address.address);
    this.line = this.texts;
    this.stopFollowing = reaction(
      () => picker.point.place,
      (place) => place && this.show(place),
    );
  }

  get written() {
    const { isTyped, texts, dialCode, label, picker, shown } = this;
    return isTyped ? { ...texts, dialCode, label, place: picker.point.place ?? shown } : {};
  }

  /**
   * Previous texts of the fields house, street and floor. A change of the address line has emptied these
   * fields, since their texts may not fit the new line.
   */
  get emptied(): Texts {
    const { texts, typedDirectly, opened, shown = opened } = this;
    if (shown.address !== opened.address) return {};
    const fields = partsInLine.filter((field) => !texts[field] && !typedDirectly.has(field));
    return { address: texts.address, ...Object.fromEntries(fields.map((field) => [field, opened[field]])) };
  }

  restore(changes: Readonly<Record<string, unknown>>) {
    const { dialCode, label, place } = changes;
    const typed = allFields.filter((field) => typeof changes[field] === 'string');
    this.isTyped = true;
    if (isPlace(place)) {
      this.shown = place;
      this.picker.take(place);
    } else if (!this.picker.point.place)
      for (const field of typed) if (changes[field]) this.typedMeanwhile.add(field);
    this.texts = { ...this.texts, ...Object.fromEntries(typed.map((field) => [field, changes[field]])) };
    const { texts, shown } = this;
    this.line = { ...texts, house: texts.house || shown?.house };
    const told = this.besideLine();
    for (const field of partsInLine) if (texts[field] !== told[field]) this.typedDirectly.add(field);
    if (typeof dialCode === 'string') this.dialCode = dialCode;
    if (typeof label === 'string') this.label = readLabel(label) ?? this.label;
  }

  change(field: AddressField, text: string) {
    this.isTyped = true;
    this.texts = { ...this.texts, [field]: text };
    this.errors = { ...this.errors, [field]: undefined };
    if (!this.picker.point.place) this.typedMeanwhile.add(field);
    for (const one of this.keepsBeside ? [field, ...partsInLine] : [field]) this.typedDirectly.add(one);
    if (field === 'address') this.followLine();
    if (field === 'house') this.followHouse();
  }

  /** Shows an error under each invalid field. Returns `true` if there is none. */
  check() {
    const { address = '', contactPersonName = '', contactPersonNumber = '' } = this.texts;
    const phone = readPhone(contactPersonNumber, this.dialCode);
    this.errors = {
      address: address.trim() ? undefined : t('enter_your_address'),
      contactPersonName: contactPersonName.trim() ? undefined : t('enter_contact_person_name'),
      contactPersonNumber: !contactPersonNumber.trim()
        ? t('please_enter_phone_number')
        : phone.isMobile
          ? undefined
          : t('enter_valid_phone_number'),
    };
    return Object.values(this.errors).every((error) => !error);
  }

  /** Returns the address, or `undefined` if a field has an error or the map's point is still loading. */
  read() {
    const { place } = this.picker.point;
    if (!this.check() || !place) return undefined;
    const { contactPersonNumber = '', ...texts } = this.texts;
    const trimmed = Object.fromEntries(
      Object.entries(texts).map(([field, text]) => [field, text.trim()]),
    ) as Texts;
    return {
      ...trimmed,
      addressType: 'service',
      addressLabel: this.label,
      contactPersonNumber: readPhone(contactPersonNumber, this.dialCode).international,
      lat: String(place.latitude),
      lon: String(place.longitude),
      zoneId: place.zoneId,
    };
  }

  /** Returns house, street and floor, or empty texts if they may no longer fit the address line. */
  private besideLine() {
    const { texts, shown, opened } = this;
    const known = shown ?? opened;
    return besideLine(texts.address, { ...known, address: withHouse(known, texts.house?.trim()) });
  }

  /**
   * Updates house, street and floor after a change of the address line, except those that the user has typed.
   */
  private followLine() {
    const { texts, typedDirectly } = this;
    const told = this.besideLine();
    const follows = partsInLine.filter((field) => !typedDirectly.has(field));
    this.texts = { ...texts, ...Object.fromEntries(follows.map((field) => [field, told[field]])) };
    this.line = { ...this.texts, house: this.texts.house || told.house };
  }

  /** Replaces the house number in the address line by the one that the user has typed. */
  private followHouse() {
    this.texts = { ...this.texts, address: withHouse(this.line, this.texts.house?.trim()) };
  }

  dispose() {
    this.stopFollowing();
  }

  private show(place: PlaceInZone) {
    const { shown, typedMeanwhile } = this;
    // If the new point on the map has no known address, keep the old address.
    if (!place.address && shown) {
      if (!isNextDoor(place, shown)) showMessage(t('place_unknown_check_address'), { type: 'info' });
      return;
    }
    this.shown = place;
    const isSamePoint = place.latitude === shown?.latitude && place.longitude === shown.longitude;
    if (!isSamePoint) {
      const told: Texts = place;
      const follows = partsOfPlace.filter((field) => !typedMeanwhile.has(field));
      this.texts = {
        ...this.texts,
        ...Object.fromEntries(follows.map((field) => [field, told[field] ?? ''])),
      };
      if (this.texts.address) this.errors = { ...this.errors, address: undefined };
      this.typedDirectly = new Set([...typedMeanwhile].filter((field) => this.typedDirectly.has(field)));
      this.line = { ...this.texts, house: place.house };
      if (typedMeanwhile.has('address')) this.followLine();
      else this.followHouse();
    }
    typedMeanwhile.clear();
  }
}
