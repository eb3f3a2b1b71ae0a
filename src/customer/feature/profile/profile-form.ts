import { FormValidation } from '#/shared/form/form-validation';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import { readPhone } from '#/shared/phone/phone';

import { PersonForm, type ProfileQuestions, questionsTo } from './profile-questions';
import type { UserInfoModel } from './user-info-model';

function valuesOf({ firstName = '', lastName = '', email = '', phone = '' }: UserInfoModel) {
  const { isMobile, national, dialCode } = readPhone(phone, usualDialCode());
  return {
    firstName,
    lastName,
    email,
    phone: isMobile ? national : phone,
    dialCode: isMobile ? dialCode : usualDialCode(),
    picture: undefined as File | undefined,
  };
}

type Values = ReturnType<typeof valuesOf>;

/** What is saved of it: each field of the form, the phone with its dial code. */
export interface ProfileChange extends Omit<Values, 'dialCode' | 'picture'> {
  /** Only a new one. */
  password?: string;
  /** Only a new one. */
  picture?: Values['picture'];
  /** To the business's own questions. */
  answers: ProfileQuestions;
}

/** What the customer writes about himself. */
export class ProfileForm extends PersonForm<Values> {
  readonly storedPhone: string;

  constructor(readonly user: UserInfoModel) {
    super(valuesOf(user), questionsTo(user));
    this.storedPhone = this.wholePhone;
  }

  /** One that was proved to be the customer's stays as it is, however it is written. */
  get hasFixedPhone() {
    return Boolean(this.user.isPhoneVerified && this.user.phone);
  }

  get wholePhone() {
    const { phone, dialCode } = this.values;
    return this.hasFixedPhone ? (this.user.phone ?? '') : mobileNumber(phone, dialCode);
  }

  /** An account made with a phone may have no e-mail address; a known one can only be changed. */
  get needsEmail() {
    return Boolean(this.user.email);
  }

  get problems() {
    const { firstName, lastName, email, phone, dialCode } = this.values;
    return {
      firstName: FormValidation.isValidFirstName(firstName),
      lastName: FormValidation.isValidLastName(lastName),
      email: this.needsEmail || email.trim() ? FormValidation.isValidEmail(email) : undefined,
      phone: this.hasFixedPhone ? undefined : FormValidation.isValidPhone(phone, dialCode),
    };
  }

  get sent(): ProfileChange {
    const { firstName, lastName, email, picture } = this.values;
    return {
      firstName: firstName.trim(),
      lastName: lastName.trim(),
      email: email.trim(),
      phone: this.wholePhone,
      picture,
      answers: this.questions,
    };
  }
}
