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

/** Values to save: the fields of the form, with the dial code in `phone`. */
export interface ProfileChange extends Omit<Values, 'dialCode' | 'picture'> {
  /** New password; missing if it stays the same. */
  password?: string;
  /** New picture; missing if it stays the same. */
  picture?: Values['picture'];
  /** Answers to the additional questions of the registration form. */
  answers: ProfileQuestions;
}

export class ProfileForm extends PersonForm<Values> {
  readonly storedPhone: string;

  constructor(readonly user: UserInfoModel) {
    super(valuesOf(user), questionsTo(user));
    this.storedPhone = this.wholePhone;
  }

  /** Whether the phone number is verified, and therefore can't be changed. */
  get hasFixedPhone() {
    return Boolean(this.user.isPhoneVerified && this.user.phone);
  }

  get wholePhone() {
    const { phone, dialCode } = this.values;
    return this.hasFixedPhone ? (this.user.phone ?? '') : mobileNumber(phone, dialCode);
  }

  /** Whether the e-mail address is required: customers who have one may change it, but not remove it. */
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
