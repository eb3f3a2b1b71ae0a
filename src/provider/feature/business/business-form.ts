import { observable, observableRef } from 'mobx';

import { configuration } from '#/provider/api/configuration';
import type { ProviderInfo } from '#/provider/feature/profile/overview-model';
import type { MultipartBody } from '#/shared/api/request-client';
import { AdditionalFields } from '#/shared/fields/additional-fields';
import { FormValidation } from '#/shared/form/form-validation';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import { splitPhone } from '#/shared/phone/phone';
import type { PlaceInZone } from '#/shared/place/map-point';
import type { Coordinates } from '#/shared/records/coordinates';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { IdentityImages } from './identity-images';
import { PvZones } from './pv-zones';

function textsOf(stored: ProviderInfo) {
  const split = (phone: string | undefined) => splitPhone(phone, usualDialCode());
  const [phone, personPhone] = [split(stored.companyPhone), split(stored.contactPersonPhone)];
  return {
    company: stored.companyName ?? '',
    phone: phone.number,
    dialCode: phone.dialCode,
    email: stored.companyEmail ?? '',
    address: stored.companyAddress ?? '',
    person: stored.contactPersonName ?? '',
    personPhone: personPhone.number,
    personDialCode: personPhone.dialCode,
    personEmail: stored.contactPersonEmail ?? '',
    identityNumber: stored.owner?.identificationNumber ?? '',
  };
}
export type Name = keyof ReturnType<typeof textsOf>;

export type Asked =
  | Exclude<Name, 'dialCode' | 'personDialCode'>
  | 'place'
  | 'zone'
  | 'cover'
  | 'identityType'
  | 'documents';

/** What a business says about itself, when it applies and later. */
export class BusinessForm {
  @observableRef accessor values: ReturnType<typeof textsOf>;
  @observableRef accessor place: Coordinates | undefined;
  @observable accessor zoneId: string | undefined;
  /** Whoever answers for the business is reached where the business is. */
  @observable accessor sameContact: boolean;
  @observable accessor identityType: string | undefined;
  @observableRef accessor logo: File | undefined;
  @observableRef accessor cover: File | undefined;
  readonly documents: IdentityImages;
  /** The platform's own questions. */
  readonly more: AdditionalFields;

  constructor(readonly stored: ProviderInfo = {}) {
    const { owner, companyPhone, companyEmail, contactPersonPhone, contactPersonEmail } = stored;
    this.values = textsOf(stored);
    this.place = stored.coordinates;
    this.zoneId = stored.zoneId;
    this.sameContact = companyPhone === contactPersonPhone && companyEmail === contactPersonEmail;
    this.identityType = owner?.identificationType;
    this.documents = new IdentityImages(owner?.identificationImageFullPath);
    this.more = new AdditionalFields(configuration().providerAdditionalRegistrationFormFields ?? [], {
      dialCode: usualDialCode(),
      stored: owner?.additionalData,
    });
  }

  /** Where there is one area only, nobody has to choose it. */
  async loadZones() {
    const zones = await find(PvZones).getZoneList();
    if (zones?.length === 1) this.zoneId ??= zones[0]?.id;
  }

  write(name: Name, value: string) {
    this.values = { ...this.values, [name]: value };
  }

  take(place: PlaceInZone) {
    // What was typed before there was a point says more than the map: a floor, a gate.
    const isTyped = !this.place && this.values.address.trim();
    this.place = place;
    if (place.address && !isTyped) this.write('address', place.address);
  }

  problemOf(name: Asked): string | undefined {
    const { values } = this;
    const needed = (value: unknown) => (value ? undefined : t('needed_here'));
    switch (name) {
      case 'phone':
        return FormValidation.isValidPhone(values.phone, values.dialCode);
      case 'email':
        return FormValidation.isValidEmail(values.email);
      case 'personPhone':
        return this.sameContact
          ? undefined
          : FormValidation.isValidPhone(values.personPhone, values.personDialCode);
      case 'personEmail':
        return this.sameContact ? undefined : FormValidation.isValidEmail(values.personEmail);
      case 'place':
        return this.place?.latitude ? undefined : t('show_your_place_on_the_map');
      case 'zone':
        return needed(this.zoneId);
      case 'cover':
        return needed(this.cover ?? this.stored.coverImageFullPath);
      case 'identityType':
        return needed(this.identityType);
      case 'documents':
        return needed(this.documents.images.length);
      case 'company':
      case 'address':
      case 'person':
      case 'identityNumber':
        return needed(values[name].trim());
    }
  }

  /** How whoever answers for the business is reached. */
  get contact() {
    const { phone, dialCode, email, personPhone, personDialCode, personEmail } = this.values;
    return this.sameContact
      ? { phone: mobileNumber(phone, dialCode), email: email.trim() }
      : { phone: mobileNumber(personPhone, personDialCode), email: personEmail.trim() };
  }

  get content() {
    return [this.values, this.sameContact, this.sent];
  }

  get sent(): { fields: Record<string, string>; files: readonly MultipartBody[] } {
    const { values, place, contact, documents, more, logo, cover } = this;
    return {
      fields: {
        company_name: values.company.trim(),
        company_phone: mobileNumber(values.phone, values.dialCode),
        company_email: values.email.trim(),
        company_address: values.address.trim(),
        contact_person_name: values.person.trim(),
        contact_person_phone: contact.phone,
        contact_person_email: contact.email,
        'zone_ids[]': this.zoneId ?? '',
        latitude: String(place?.latitude ?? ''),
        longitude: String(place?.longitude ?? ''),
        ...(this.identityType && { identity_type: this.identityType }),
        identity_number: values.identityNumber.trim(),
        ...(documents.deleted.length > 0 && { deleted_identity_images: JSON.stringify(documents.deleted) }),
        ...more.sent.fields,
      },
      files: [
        ...documents.uploaded.map((file) => ({ key: 'uploaded_identity_images[]', file })),
        ...(cover ? [{ key: 'cover_image', file: cover }] : []),
        ...more.sent.files,
        ...(logo ? [{ key: 'logo', file: logo }] : []),
      ],
    };
  }
}
