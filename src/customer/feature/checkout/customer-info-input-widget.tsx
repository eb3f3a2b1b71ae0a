import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { LocationController } from '#/customer/feature/location/location-controller';
import { whenDone } from '#/shared/api/change';
import { filled } from '#/shared/form/filled';
import { FormValidation } from '#/shared/form/form-validation';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import { readPhone } from '#/shared/phone/phone';
import { Button } from '#/ui/button';
import { Form } from '#/ui/form';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { PhoneField } from '#/ui/phone-field';
import { find } from '#/ui/registry';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import type { Visit } from './visit';

/** Asks whom the provider meets at this booking. */
export const openCustomerInfo = (visit: Visit) =>
  navigator.sheet(<CustomerInfoInputWidget visit={visit} />, { title: t('edit_details'), width: 480 });

const CustomerInfoInputWidget = observer(function CustomerInfoInputWidget({ visit }: { visit: Visit }) {
  const layer = useLayer();
  const { contactPersonName, contactPersonNumber } = visit.address;
  const known = filled(contactPersonNumber)
    ? contactPersonNumber
    : (find(LocationController).contactPerson().contactPersonNumber ?? '');
  const phone = readPhone(known, usualDialCode());
  const [name, setName] = useState(filled(contactPersonName) ? contactPersonName : '');
  const [number, setNumber] = useState(phone.isValid ? phone.national : known);
  const [dialCode, setDialCode] = useState(phone.dialCode || usualDialCode());
  const [tried, setTried] = useState(false);
  const nameProblem = FormValidation.isValidLength(name);
  const numberProblem = FormValidation.isValidPhone(number, dialCode);

  const save = () => {
    setTried(true);
    if (nameProblem ?? numberProblem) return undefined;
    const person = { contactPersonName: name.trim(), contactPersonNumber: mobileNumber(number, dialCode) };
    return whenDone(visit.name(person), () => layer.close());
  };

  return (
    <Form send={save} className="grid gap-4 px-5 pt-2 pb-5">
      <TextField
        starred
        label={t('name')}
        placeholder={t('contact_person_name_hint')}
        autoComplete="name"
        autoCapitalize="words"
        value={name}
        onChange={setName}
        error={tried ? nameProblem : undefined}
      />
      <PhoneField
        starred
        label={t('phone_number')}
        dialCode={dialCode}
        onDialCode={setDialCode}
        value={number}
        onChange={setNumber}
        error={tried ? numberProblem : undefined}
      />
      <Button type="submit" wide>
        {t('save')}
      </Button>
    </Form>
  );
});
