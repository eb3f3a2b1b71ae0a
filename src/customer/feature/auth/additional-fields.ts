import { useMemo } from 'react';

import { configuration } from '#/customer/helper/configuration';
import { FileValidationHelper } from '#/customer/helper/file-validation-helper';
import { PhoneVerificationHelper } from '#/customer/helper/phone-verification-helper';
import { AdditionalFields } from '#/shared/fields/additional-fields';
import type { Field } from '#/shared/fields/field-answer';
import type { FileSettings } from '#/shared/fields/file-upload-field';

/** The business's own questions to new customers; only the needed ones if asked. */
export function useAdditionalFields({ onlyNeeded = false } = {}) {
  const { customerAdditionalRegistrationFormFields: all = [] } = configuration();
  // As a text, so that a fresh configuration with the same questions doesn't take the answers away.
  const wanted = JSON.stringify(onlyNeeded ? all.filter((field) => field.isRequired) : all);
  return useMemo(() => {
    const dialCode = PhoneVerificationHelper.configuredDialCode();
    return new AdditionalFields(JSON.parse(wanted) as Field[], { dialCode });
  }, [wanted]);
}

export const customerFiles = (): FileSettings => ({
  pickFile: FileValidationHelper.validateAndPickFile,
  maxSize: configuration().maxImageUploadSize,
});
