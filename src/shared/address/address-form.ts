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

/** What belongs to the point. No map knows a floor: at another point it is empty. */
const partsOfPlace = ['address', 'house', 'floor', 'city', 'country', 'zipCode', 'street'] as const;
const allFields = [...partsOfPlace, 'contactPersonName', 'contactPersonNumber'] as const;
/** What the line may name too. */
const beside = ['house', 'street', 'floor'] as const;
export type AddressField = (typeof allFields)[number];
type Texts = Readonly<Partial<Record<AddressField, string>>>;

interface AddressFormSettings {
  picker: PointPicker;
  /** The address to change; a new one without it. */
  address?: (Texts & { readonly addressLabel?: string | undefined }) | undefined;
  /** With which the phone field starts. */
  dialCode: string;
  /** House, street and floor stay while the line is corrected: they were typed by somebody else. */
  keepsBeside?: boolean;
}

const isPlace = (value: unknown): value is PlaceInZone =>
  isObject(value) && Number.isFinite(value.latitude) && Number.isFinite(value.longitude);

/** Within some 200 metres. */
const isNextDoor = (one: Position, other: Position) =>
  Math.abs(one.latitude - other.latitude) < 0.002 && Math.abs(one.longitude - other.longitude) < 0.002;

/** An address while it is written: a point on a map, its parts, and who opens the door there. */
export class AddressForm implements Writable {
  readonly picker: PointPicker;
  @observableRef accessor texts: Texts;
  @observableRef accessor errors: Texts = {};
  @observable accessor dialCode: string;
  @observable accessor label: AddressLabel;
  /** Typed while the map still asked about its point: newer than what it will say. */
  private readonly typedMeanwhile = new Set<AddressField>();
  /** Typed into their own fields: the line doesn't change these. */
  private own = new Set<AddressField>();
  private shown: PlaceInZone | undefined;
  private readonly opened: Texts;
  private readonly keepsBeside: boolean;
  /** The line as it was last written, with the house that was beside it then. */
  private line: Texts = {};
  /** Until then all of it comes from the map, and nothing is worth keeping. */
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

  /** What stood beside the saved line and was emptied with it. */
  get emptied(): Texts {
    const { texts, own, opened, shown = opened } = this;
    if (shown.address !== opened.address) return {};
    const fields = beside.filter((field) => !texts[field] && !own.has(field));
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
    for (const field of beside) if (texts[field] !== told[field]) this.own.add(field);
    if (typeof dialCode === 'string') this.dialCode = dialCode;
    if (typeof label === 'string') this.label = readLabel(label) ?? this.label;
  }

  change(field: AddressField, text: string) {
    this.isTyped = true;
    this.texts = { ...this.texts, [field]: text };
    this.errors = { ...this.errors, [field]: undefined };
    if (!this.picker.point.place) this.typedMeanwhile.add(field);
    for (const one of this.keepsBeside ? [field, ...beside] : [field]) this.own.add(one);
    if (field === 'address') this.followLine();
    if (field === 'house') this.followHouse();
  }

  /** Says under the fields what is missing. */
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

  /** The whole address; nothing while a field is wrong or the point isn't settled. */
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

  /** What came with the known line, in which a house that was typed into its own field has taken its place. */
  private besideLine() {
    const { texts, shown, opened } = this;
    const known = shown ?? opened;
    return besideLine(texts.address, { ...known, address: withHouse(known, texts.house?.trim()) });
  }

  /** What was typed into its own field stays beside any line. */
  private followLine() {
    const { texts, own } = this;
    const told = this.besideLine();
    const follows = beside.filter((field) => !own.has(field));
    this.texts = { ...texts, ...Object.fromEntries(follows.map((field) => [field, told[field]])) };
    this.line = { ...this.texts, house: this.texts.house || told.house };
  }

  /** The map writes the house's number into the line too. */
  private followHouse() {
    this.texts = { ...this.texts, address: withHouse(this.line, this.texts.house?.trim()) };
  }

  dispose() {
    this.stopFollowing();
  }

  private show(place: PlaceInZone) {
    const { shown, typedMeanwhile } = this;
    // Nobody knows an address there, or nobody answered: what stands there may still hold, next door it does.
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
      this.own = new Set([...typedMeanwhile].filter((field) => this.own.has(field)));
      this.line = { ...this.texts, house: place.house };
      if (typedMeanwhile.has('address')) this.followLine();
      else this.followHouse();
    }
    typedMeanwhile.clear();
  }
}
