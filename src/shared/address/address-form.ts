import { observable, observableRef, reaction } from 'mobx';

import type { PointPicker } from '#/shared/map/point-picker';
import { readPhone, splitPhone } from '#/shared/phone/phone';
import type { PlaceInZone } from '#/shared/place/map-point';
import { t } from '#/ui/texts';

export type AddressLabel = 'home' | 'office' | 'others';

/** An address as all sides keep it. */
export interface FormAddress {
  readonly id?: string | undefined;
  readonly addressLabel?: string | undefined;
  readonly contactPersonName?: string | undefined;
  readonly contactPersonNumber?: string | undefined;
  readonly address?: string | undefined;
  readonly house?: string | undefined;
  readonly floor?: string | undefined;
  readonly city?: string | undefined;
  readonly country?: string | undefined;
  readonly zipCode?: string | undefined;
  readonly street?: string | undefined;
}

const toldByMap = ['address', 'house', 'city', 'country', 'zipCode', 'street'] as const;
const typed = [...toldByMap, 'floor', 'contactPersonName', 'contactPersonNumber'] as const;
export type AddressField = (typeof typed)[number];
type Texts = Readonly<Partial<Record<AddressField, string>>>;

interface AddressFormSettings {
  picker: PointPicker;
  /** The address to change; a new one without it. */
  address?: FormAddress | undefined;
  /** With which the phone field starts. */
  dialCode: string;
}

const readLabel = (label = ''): AddressLabel => {
  const word = label.toLowerCase();
  return word === 'office' || word === 'others' ? word : 'home';
};

/** An address while it is written: a point on a map, its parts, and who opens the door there. */
export class AddressForm {
  readonly picker: PointPicker;
  @observableRef accessor texts: Texts;
  @observableRef accessor errors: Texts = {};
  @observable accessor dialCode: string;
  @observable accessor label: AddressLabel;
  /** What the map wrote into the fields; what somebody typed over it is theirs. */
  private written: Texts;
  private shown: PlaceInZone | undefined;
  private readonly stopFollowing: () => void;

  constructor({ picker, address = {}, dialCode }: AddressFormSettings) {
    const phone = splitPhone(address.contactPersonNumber, dialCode);
    this.picker = picker;
    this.texts = {
      ...Object.fromEntries(typed.map((field) => [field, address[field] ?? ''])),
      contactPersonNumber: phone.number,
    };
    this.written = this.texts;
    this.dialCode = phone.dialCode;
    this.label = readLabel(address.addressLabel);
    this.shown = picker.point.place;
    this.stopFollowing = reaction(
      () => picker.point.place,
      (place) => place && place !== this.shown && this.show(place),
    );
  }

  change(field: AddressField, text: string) {
    this.texts = { ...this.texts, [field]: text };
    this.errors = { ...this.errors, [field]: undefined };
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

  dispose() {
    this.stopFollowing();
  }

  /** The parts follow the point. What the map doesn't know of it stays as somebody typed it. */
  private show(place: PlaceInZone) {
    this.shown = place;
    const next: Partial<Record<AddressField, string>> = { ...this.texts };
    for (const field of toldByMap) {
      const isTyped = (this.texts[field] ?? '') !== (this.written[field] ?? '');
      if (place[field] || !isTyped) next[field] = place[field] ?? '';
    }
    this.texts = next;
    this.written = next;
    if (next.address) this.errors = { ...this.errors, address: undefined };
  }
}
