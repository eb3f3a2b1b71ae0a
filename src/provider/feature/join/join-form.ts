import { observable, observableRef } from 'mobx';

import { PvApiClient } from '#/provider/api/api-client';
import { configuration } from '#/provider/api/configuration';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { AdditionalFields } from '#/shared/fields/additional-fields';
import { FieldAnswer } from '#/shared/fields/field-answer';
import { FormValidation } from '#/shared/form/form-validation';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import type { PlaceInZone } from '#/shared/place/map-point';
import { many, record, text } from '#/shared/records/record';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

const Zone = record({ id: text, name: text });
type Zone = ReturnType<typeof Zone.fromJson>;

const empty = {
  company: '',
  phone: '',
  email: '',
  address: '',
  person: '',
  personPhone: '',
  personEmail: '',
  identityNumber: '',
  password: '',
  confirmation: '',
};
export type Name = keyof typeof empty;

export type Step = 'business' | 'contact' | 'identity' | 'questions' | 'password';

/** What each step asks for. */
const asked: Record<Step, readonly (Name | 'place' | 'zone' | 'identityType' | 'documents' | 'terms')[]> = {
  business: ['company', 'phone', 'email', 'address', 'place', 'zone'],
  contact: ['person', 'personPhone', 'personEmail'],
  identity: ['identityType', 'identityNumber', 'documents'],
  questions: [],
  password: ['password', 'confirmation', 'terms'],
};
type Asked = (typeof asked)[Step][number];

const pictures = (title: string, quantity: number) =>
  new FieldAnswer({ title, type: 'file', fileFormat: ['image'], quantity }, '');

/** The application of a new business, with all that was typed so far. */
export class JoinForm {
  @observableRef accessor values = empty;
  @observable accessor dialCode = usualDialCode();
  @observableRef accessor place: PlaceInZone | undefined;
  @observable accessor zoneId: string | undefined;
  /** Whoever answers for the business is reached where the business is. */
  @observable accessor sameContact = true;
  @observable accessor identityType: string | undefined;
  @observable accessor acceptsTerms = false;
  readonly zones = new Load<readonly Zone[]>();
  readonly logo = pictures('logo', 1);
  readonly documents = pictures('documents', 5);
  readonly more = new AdditionalFields(configuration().providerAdditionalRegistrationFormFields ?? [], {
    dialCode: usualDialCode(),
  });
  readonly steps: readonly Step[] = [
    'business',
    'contact',
    'identity',
    ...(this.more.answers.length > 0 ? (['questions'] as const) : []),
    'password',
  ];

  async loadZones() {
    const zones = await this.zones.from(() =>
      ask(find(PvApiClient).getData('/api/v1/zones'), many(Zone).read),
    );
    if (zones?.length === 1) this.zoneId = zones[0]?.id;
  }

  write(name: Name, value: string) {
    this.values = { ...this.values, [name]: value };
  }

  take(place: PlaceInZone) {
    this.place = place;
    if (place.address) this.write('address', place.address);
  }

  problemOf(name: Asked): string | undefined {
    const { values, dialCode } = this;
    const needed = (value: unknown) => (value ? undefined : t('needed_here'));
    switch (name) {
      case 'phone':
        return FormValidation.isValidPhone(values.phone, dialCode);
      case 'email':
        return FormValidation.isValidEmail(values.email);
      case 'personPhone':
        return this.sameContact ? undefined : FormValidation.isValidPhone(values.personPhone, dialCode);
      case 'personEmail':
        return this.sameContact ? undefined : FormValidation.isValidEmail(values.personEmail);
      case 'password':
        return FormValidation.isValidPassword(values.password);
      case 'confirmation':
        return FormValidation.isValidConfirmPassword(values.password, values.confirmation);
      case 'place':
        return this.place ? undefined : t('show_your_place_on_the_map');
      case 'zone':
        return needed(this.zoneId);
      case 'identityType':
        return needed(this.identityType);
      case 'documents':
        return needed(this.documents.files.length);
      case 'terms':
        return needed(this.acceptsTerms);
      case 'company':
      case 'address':
      case 'person':
      case 'identityNumber':
        return needed(values[name].trim());
    }
  }

  isComplete(step: Step) {
    return !(step === 'questions' ? this.more.problem : asked[step].some((name) => this.problemOf(name)));
  }

  /** The phone number and e-mail address with which the business will sign in. */
  get signIn() {
    const { phone, email, personPhone, personEmail } = this.values;
    const same = this.sameContact;
    return {
      phone: mobileNumber(same ? phone : personPhone, this.dialCode),
      email: (same ? email : personEmail).trim(),
    };
  }

  send() {
    const { values, place, signIn, more } = this;
    const files = (key: string, { files }: FieldAnswer) =>
      files.flatMap((file) => (typeof file === 'string' ? [] : [{ key, file }]));
    return find(PvApiClient).postMultipartData(
      '/api/v1/provider/auth/registration',
      {
        company_name: values.company.trim(),
        company_phone: mobileNumber(values.phone, this.dialCode),
        company_email: values.email.trim(),
        company_address: values.address.trim(),
        contact_person_name: values.person.trim(),
        contact_person_phone: signIn.phone,
        contact_person_email: signIn.email,
        'zone_ids[]': this.zoneId ?? '',
        latitude: String(place?.latitude ?? ''),
        longitude: String(place?.longitude ?? ''),
        identity_type: this.identityType ?? '',
        identity_number: values.identityNumber.trim(),
        password: values.password.trim(),
        confirm_password: values.confirmation.trim(),
        ...more.sent.fields,
      },
      [
        ...files('logo', this.logo),
        ...files('uploaded_identity_images[]', this.documents),
        ...more.sent.files,
      ],
    );
  }
}
