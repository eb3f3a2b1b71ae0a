/*
 * Holds the data of a business while it is edited, from the stored profile to the request that
 * saves it. `begin` turns the profile into field values, `problemOf` checks one field at a time,
 * and `sent` gives the texts and files to upload. Identity pictures and additional questions live
 * in objects of their own, which take part in restoring, sending and comparing. `isIn` then
 * compares this form with one made from the server's data, using the same cleaned texts that are
 * sent.
 */
import { configuration } from '#/provider/api/configuration';
import type { ProviderInfo } from '#/provider/feature/profile/overview-model';
import type { MultipartBody } from '#/shared/api/request-client';
import { AdditionalFields } from '#/shared/fields/additional-fields';
import { haveArrived } from '#/shared/files/have-arrived';
import { Fields } from '#/shared/form/fields';
import { FormValidation } from '#/shared/form/form-validation';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import { splitPhone } from '#/shared/phone/phone';
import type { PlaceInZone } from '#/shared/place/map-point';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { IdentityImages } from './identity-images';
import { PvZones } from './pv-zones';

/**
 * Missing texts become empty strings, so that the fields have a text from the start. With an empty
 * profile, `sameContact` compares `undefined` with `undefined` twice, so a new form begins with
 * the box ticked.
 */
function begin(stored: ProviderInfo) {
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
    identityType: stored.owner?.identificationType,
    place: stored.coordinates,
    zoneId: stored.zoneId,
    /** Whether the contact person has the phone number and e-mail address of the business. */
    sameContact:
      stored.companyPhone === stored.contactPersonPhone && stored.companyEmail === stored.contactPersonEmail,
    logo: undefined as File | undefined,
    cover: undefined as File | undefined,
  };
}
type Values = ReturnType<typeof begin>;

/** Names of the fields that hold text. */
export type Name = { [K in keyof Values]-?: Values[K] extends string ? K : never }[keyof Values];

/**
 * Names that `problemOf` accepts. The dial codes are left out because they are checked together
 * with their numbers, and the names added here belong to fields that don't hold text.
 */
export type Asked =
  | Exclude<Name, 'dialCode' | 'personDialCode'>
  | 'place'
  | 'zone'
  | 'cover'
  | 'identityType'
  | 'documents';

/** Form for the data of a business, used when the business applies to Morvane and later in its settings. */
export class BusinessForm extends Fields<ReturnType<typeof begin>> {
  readonly documents: IdentityImages;
  /** Additional questions that Morvane's office has set up. */
  readonly more: AdditionalFields;

  /**
   * `stored` stays available after the fields are filled, because the checks for pictures need to
   * know what the server had before. Without an argument the form starts empty.
   */
  constructor(readonly stored: ProviderInfo = {}) {
    super(begin(stored));
    const { owner } = stored;
    this.documents = new IdentityImages(owner?.identificationImageFullPath);
    this.more = new AdditionalFields(configuration().providerAdditionalRegistrationFormFields ?? [], {
      dialCode: usualDialCode(),
      stored: owner?.additionalData,
    });
  }

  /**
   * Counterpart of `restore`: the documents are kept under the key `documents`, and the additional
   * answers lie beside the form's own values.
   */
  override get written() {
    return { ...this.values, documents: this.documents.written, ...this.more.written };
  }

  /**
   * Hands the same changes to all three holders of data. The key `documents` has to match the one
   * in `written`.
   */
  override restore(changes: Readonly<Record<string, unknown>>) {
    super.restore(changes);
    this.documents.restore(changes.documents);
    this.more.restore(changes);
  }

  /** Loads the service areas, and selects the area if there is only one. */
  async loadZones() {
    const zones = await find(PvZones).getZoneList();
    // An area that is already chosen stays, and with several areas, or without a list, the choice
    // is left to the user.
    if (zones?.length === 1 && !this.values.zoneId) this.write({ zoneId: zones[0]?.id });
  }

  take(place: PlaceInZone) {
    // If the user typed an address before picking a place on the map, keep it: it can name a floor or a gate.
    const isTyped = !this.values.place && this.values.address.trim();
    // On the first pick a typed address stays and only the place is written. From the second pick
    // on `values.place` is set, so the new place's address replaces the text. A place without an
    // address leaves the text as it is.
    this.write({ place, ...(place.address && !isTyped && { address: place.address }) });
  }

  /**
   * Returns the error text for one field, or `undefined` if it is fine. It judges the current
   * values at each call, and the caller decides when to show the result.
   */
  problemOf(name: Asked): string | undefined {
    const { values } = this;
    const needed = (value: unknown) => (value ? undefined : t('needed_here'));
    switch (name) {
      case 'phone':
        return FormValidation.isValidPhone(values.phone, values.dialCode);
      case 'email':
        return FormValidation.isValidEmail(values.email);
      case 'personPhone':
        // With `sameContact` the person's own fields are hidden and not sent, so an error in them
        // would block the user without being visible.
        return values.sameContact
          ? undefined
          : FormValidation.isValidPhone(values.personPhone, values.personDialCode);
      case 'personEmail':
        return values.sameContact ? undefined : FormValidation.isValidEmail(values.personEmail);
      case 'place':
        return values.place?.latitude ? undefined : t('show_your_place_on_the_map');
      case 'zone':
        return needed(values.zoneId);
      case 'cover':
        // A newly picked cover or one that the server already has is enough.
        return needed(values.cover ?? this.stored.coverImageFullPath);
      case 'identityType':
        return needed(values.identityType);
      case 'documents':
        // The number of images serves as the value: 0 counts as missing, and one image is enough.
        return needed(this.documents.images.length);
      case 'company':
      case 'address':
      case 'person':
      case 'identityNumber':
        // A text that consists only of spaces counts as missing.
        return needed(values[name].trim());
    }
  }

  /** Phone number and e-mail address of the contact person. */
  get contact() {
    // With `sameContact` the business's data is used, even if the person's own fields still hold
    // something typed earlier.
    const { phone, dialCode, email, personPhone, personDialCode, personEmail, sameContact } = this.values;
    return sameContact
      ? { phone: mobileNumber(phone, dialCode), email: email.trim() }
      : { phone: mobileNumber(personPhone, personDialCode), email: personEmail.trim() };
  }

  /** Whether the server has saved this form. `now` is a form with the values that the server has now. */
  isIn(now: BusinessForm) {
    const picturesOf = ({ logoFullPath = '', coverImageFullPath = '' }: ProviderInfo) => [
      logoFullPath,
      coverImageFullPath,
    ];
    const before = picturesOf(this.stored);
    // The order has to be the same as in `picturesOf`, logo first and cover second, because
    // `place` is the index into `before`. With a new logo and an untouched cover this gives the
    // picked file and the cover's old URL.
    const pictures = [this.values.logo, this.values.cover].map(
      (picked, place) => picked ?? before[place] ?? '',
    );
    // Comparing JSON works because both sides come from `texts`, which adds its keys in a fixed
    // order. The texts are trimmed there, so a space typed after the company's name doesn't make a
    // saved form look unsaved.
    return (
      JSON.stringify(this.texts) === JSON.stringify(now.texts) &&
      haveArrived(pictures, before, picturesOf(now.stored)) &&
      this.documents.areIn(now.documents) &&
      this.more.haveArrived(now.more)
    );
  }

  /**
   * Used both for sending and for the comparison in `isIn`, so a change here affects both. A
   * missing place or area becomes an empty string, while an identity type that isn't chosen is
   * left out entirely.
   */
  private get texts(): Record<string, string> {
    const { values, contact } = this;
    return {
      company_name: values.company.trim(),
      company_phone: mobileNumber(values.phone, values.dialCode),
      company_email: values.email.trim(),
      company_address: values.address.trim(),
      contact_person_name: values.person.trim(),
      contact_person_phone: contact.phone,
      contact_person_email: contact.email,
      'zone_ids[]': values.zoneId ?? '',
      latitude: String(values.place?.latitude ?? ''),
      longitude: String(values.place?.longitude ?? ''),
      ...(values.identityType && { identity_type: values.identityType }),
      identity_number: values.identityNumber.trim(),
    };
  }

  /**
   * Only what has changed among the pictures is sent: a logo or cover is included if the user has
   * picked a file, and the list of deleted identity images only if it isn't empty. The texts are
   * sent in full each time.
   */
  get sent(): { fields: Record<string, string>; files: readonly MultipartBody[] } {
    const { documents, more } = this;
    const { logo, cover } = this.values;
    return {
      fields: {
        ...this.texts,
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
