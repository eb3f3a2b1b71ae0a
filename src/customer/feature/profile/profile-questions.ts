import { configuration } from '#/customer/api/configuration';
import { AdditionalFields } from '#/shared/fields/additional-fields';
import { usualDialCode } from '#/shared/phone/dial-code';

import type { UserInfoModel } from './user-info-model';

/** The business's own questions, with what the customer has answered. */
export const questionsTo = ({ additionalData }: UserInfoModel) =>
  new AdditionalFields(configuration().customerAdditionalRegistrationFormFields ?? [], {
    dialCode: usualDialCode(),
    stored: additionalData,
  });
