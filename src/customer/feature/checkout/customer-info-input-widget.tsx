import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { saveAddress } from '#/customer/feature/address/save-address';
import { LocationController } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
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

import { isSamePerson } from './booking-address';

/** Asks whom the provider meets at this booking. */
export const openCustomerInfo = (address: AddressModel) =>
  navigator.sheet(<CustomerInfoInputWidget address={address} />, { title: t('edit_details'), width: 480 });

const CustomerInfoInputWidget = observer(function CustomerInfoInputWidget({
  address,
}: {
  address: AddressModel;
}) {
  const layer = useLayer();
  const locations = find(LocationController);
  const { contactPersonName, contactPersonNumber } = address;
  const known = filled(contactPersonNumber)
    ? contactPersonNumber
    : (locations.contactPerson().contactPersonNumber ?? '');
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
    const { selectedAddress } = locations;
    const place =
      (selectedAddress?.zoneId === address.zoneId ? selectedAddress : locations.getUserAddress()) ?? {};
    const changed = {
      ...place,
      contactPersonName: name.trim(),
      contactPersonNumber: mobileNumber(number, dialCode),
    };
    // The address book doesn't hear of somebody else.
    const edited = isSamePerson(place, changed) ? place : { ...place, id: undefined };
    return whenDone(saveAddress(changed, { edited, fromCheckout: true }), () => layer.close());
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
