import { useMemo } from 'react';

import { configuration } from '#/customer/api/configuration';
import { AdditionalFields } from '#/shared/fields/additional-fields';
import type { Field } from '#/shared/fields/field-answer';
import { usualDialCode } from '#/shared/phone/dial-code';

/** The business's own questions to new customers; only the needed ones if asked. */
export function useAdditionalFields({ onlyNeeded = false } = {}) {
  const { customerAdditionalRegistrationFormFields: all = [] } = configuration();
  // As a text, so that a fresh configuration with the same questions doesn't take the answers away.
  const wanted = JSON.stringify(onlyNeeded ? all.filter((field) => field.isRequired) : all);
  return useMemo(() => {
    const dialCode = usualDialCode();
    return new AdditionalFields(JSON.parse(wanted) as Field[], { dialCode });
  }, [wanted]);
}
