import { configuration } from '#/customer/api/configuration';
import { AdditionalFields } from '#/shared/fields/additional-fields';
import { Fields } from '#/shared/form/fields';
import { usualDialCode } from '#/shared/phone/dial-code';
import { waitForConfiguration } from '#/shared/side/side';

import type { UserInfoModel } from './user-info-model';

interface Which {
  onlyNeeded?: boolean;
}

export class ProfileQuestions extends AdditionalFields {
  /** Whether the customer's profile on the server contains all answers of this form. */
  areAnsweredIn(user: UserInfoModel) {
    return this.haveArrived(questionsTo(user));
  }
}

/** Returns the additional questions of the registration form, with the customer's answers. */
export function questionsTo({ additionalData }: UserInfoModel, { onlyNeeded = false }: Which = {}) {
  const { customerAdditionalRegistrationFormFields: all = [] } = configuration();
  return new ProfileQuestions(onlyNeeded ? all.filter((field) => field.isRequired) : all, {
    dialCode: usualDialCode(),
    stored: additionalData,
  });
}

/** Form for a customer's data and the additional questions of the registration form. */
export class PersonForm<Values extends object> extends Fields<Values> {
  constructor(
    values: Values,
    readonly questions: ProfileQuestions,
  ) {
    super(values);
  }

  override get written(): object {
    return { ...this.values, ...this.questions.written };
  }

  override restore(changes: Readonly<Record<string, unknown>>) {
    super.restore(changes);
    this.questions.restore(changes);
  }
}

/** Returns the form for a new customer; undefined if Morvane's extra questions can't be loaded. */
export async function formOfNewcomer<Values extends object>(begin: () => Values, which?: Which) {
  return (await waitForConfiguration()) ? new PersonForm(begin(), questionsTo({}, which)) : undefined;
}
