/*
 * Holds the form for a new or an existing serviceman, from its first values to the parts of the
 * request. `begin` turns an account into values that can be edited, `Fields` keeps them, and the
 * identity pictures live beside them in `documents`. `written` and `restore` carry a draft from
 * one form to another, while `sent` builds the request. `isIn` uses that same request data to
 * compare two forms after a save.
 */
import { IdentityImages } from '#/provider/feature/business/identity-images';
import type { MultipartBody } from '#/shared/api/request-client';
import { haveArrived } from '#/shared/files/have-arrived';
import { Fields } from '#/shared/form/fields';
import { FormValidation } from '#/shared/form/form-validation';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import { splitPhone } from '#/shared/phone/phone';
import { t } from '#/ui/texts';

import type { NewServiceman } from './new-serviceman';
import type { ServicemanModel } from './serviceman-model';

/**
 * Missing texts become empty strings, because the checks and `sent` call `trim` on them.
 * `portrait` is only a newly chosen file; the stored picture stays in `serviceman.user`. The type
 * of the form's values comes from this function, so a field added here is also added to `Name`,
 * unless it is excluded there.
 */
function begin({
  firstName,
  lastName,
  email,
  identificationNumber,
  identificationType,
  phone,
}: ServicemanModel['user']) {
  // The number and its dial code are edited apart, and `sent` joins them again with
  // `mobileNumber`.
  const { number, dialCode } = splitPhone(phone, usualDialCode());
  return {
    firstName: firstName ?? '',
    lastName: lastName ?? '',
    phone: number,
    dialCode,
    identityNumber: identificationNumber ?? '',
    email: email ?? '',
    password: '',
    confirmation: '',
    identityType: identificationType,
    portrait: undefined as File | undefined,
  };
}
export type Name = Exclude<keyof ReturnType<typeof begin>, 'identityType' | 'portrait'>;

/** Steps of the form: personal data, and the data for signing in. */
export const steps = ['general', 'account'] as const;
export type Step = (typeof steps)[number];

/**
 * Decides what `isComplete` checks in each step; a field that isn't listed can't hold a step back.
 * `dialCode` is not listed because it is checked together with `phone`.
 */
const asked = {
  general: ['portrait', 'firstName', 'lastName', 'phone', 'identityType', 'identityNumber', 'documents'],
  account: ['email', 'password', 'confirmation'],
} as const;
export type Asked = (typeof asked)[Step][number];

export class ServicemanForm extends Fields<ReturnType<typeof begin>> {
  /**
   * These pictures are not among `values`, so `written`, `restore`, `isIn` and `sent` each have to
   * include them.
   */
  readonly documents: IdentityImages;
  /** Request that adds a new serviceman. */
  entry: NewServiceman | undefined;

  /** Without `serviceman`, the form is for a new one. */
  constructor(readonly serviceman?: ServicemanModel) {
    // A local variable, because `this` can't be used before `super` has run.
    const user = serviceman?.user ?? {};
    super(begin(user));
    this.documents = new IdentityImages(user.identificationImageFullPath, { most: 10, keepsStored: true });
  }

  /**
   * Both passwords are taken out, so a draft never holds them and they have to be typed again
   * after `restore`.
   */
  override get written() {
    const { password: _, confirmation: __, ...values } = this.values;
    return { ...values, documents: this.documents.written };
  }

  get secrets() {
    const { password, confirmation } = this.values;
    return { password, confirmation };
  }

  override restore(changes: Readonly<Record<string, unknown>>) {
    super.restore(changes);
    this.documents.restore(changes.documents);
  }

  problemOf(name: Asked): string | undefined {
    const { values } = this;
    // Whatever is falsy counts as missing: an empty text, `undefined`, or 0 pictures.
    const needed = (value: unknown) => (value ? undefined : t('needed_here'));
    // Names need three characters after trimming, so ` Al ` with 2 is refused and `Ali` passes. A
    // stored portrait is enough, so an existing serviceman needs no new file.
    switch (name) {
      case 'portrait':
        return needed(values.portrait ?? this.serviceman?.user.profileImageFullPath);
      case 'firstName':
        return values.firstName.trim().length > 2 ? undefined : t('enter_serviceman_first_name');
      case 'lastName':
        return values.lastName.trim().length > 2 ? undefined : t('enter_serviceman_last_name');
      case 'phone':
        return FormValidation.isValidPhone(values.phone, values.dialCode);
      case 'identityType':
        return needed(values.identityType);
      case 'identityNumber':
        return needed(values.identityNumber.trim());
      case 'documents':
        return needed(this.documents.images.length);
      case 'email':
        return FormValidation.isValidEmail(values.email);
      case 'password':
        return FormValidation.isValidPassword(values.password);
      case 'confirmation':
        return FormValidation.isValidConfirmPassword(values.password, values.confirmation);
    }
  }

  isComplete(step: Step) {
    return !asked[step].some((name) => this.problemOf(name));
  }

  /**
   * Whether the server has saved everything except the password. `now` is a form with the values that the
   * server has now.
   */
  isIn(now: ServicemanForm) {
    const pictureOf = ({ serviceman }: ServicemanForm) => serviceman?.user.profileImageFullPath ?? '';
    // Compares texts as they would be sent, so spaces around a name make no difference. The keys
    // come from one literal in a fixed order, which makes the JSON strings comparable.
    const textsOf = (form: ServicemanForm) => JSON.stringify(form.sent({ withPassword: false }).fields);
    // Without a new portrait, the picture that the form began with is the one expected on the
    // server.
    const before = pictureOf(this);
    return (
      textsOf(this) === textsOf(now) &&
      haveArrived([this.values.portrait ?? before], [before], [pictureOf(now)]) &&
      this.documents.areIn(now.documents)
    );
  }

  /** Returns the fields and files of the request, with the password only if it changes. */
  sent({ withPassword }: { withPassword: boolean }): {
    fields: Record<string, string>;
    files: readonly MultipartBody[];
  } {
    // Spreading `false` adds no keys, so without the password neither of its two fields is in the
    // request, not even empty. Files share the key `identity_images[]`: two documents and a
    // portrait give three entries, two of them under that key.
    const { values, documents } = this;
    const { portrait } = values;
    return {
      fields: {
        first_name: values.firstName.trim(),
        last_name: values.lastName.trim(),
        email: values.email.trim(),
        phone: mobileNumber(values.phone, values.dialCode),
        identity_type: values.identityType ?? '',
        identity_number: values.identityNumber.trim(),
        ...(withPassword && {
          password: values.password.trim(),
          confirm_password: values.confirmation.trim(),
        }),
      },
      files: [
        ...documents.uploaded.map((file) => ({ key: 'identity_images[]', file })),
        ...(portrait ? [{ key: 'profile_image', file: portrait }] : []),
      ],
    };
  }
}
