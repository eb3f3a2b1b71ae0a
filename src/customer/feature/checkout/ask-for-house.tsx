import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { saveAddress } from '#/customer/feature/address/save-address';
import { preferences } from '#/platform/preferences';
import type { AddressModel } from '#/shared/address/address-model';
import { namesHouse } from '#/shared/address/beside-line';
import { whenDone } from '#/shared/api/change';
import { houselessKey } from '#/shared/session/account';
import { Button } from '#/ui/button';
import { Form } from '#/ui/form';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

/**
 * Whoever has only named an area is asked for house and road, once: some have none. False when the customer goes back
 * instead of on.
 */
export async function askForHouse(address: AddressModel) {
  if (namesHouse(address) || preferences.text(houselessKey) === address.address) return true;
  const sheet = navigator.sheet<boolean>(<HouseForm address={address} />, {
    title: t('which_house_is_it'),
    width: 480,
  });
  return (await sheet.result) ?? false;
}

const HouseForm = observer(function HouseForm({ address }: { address: AddressModel }) {
  const layer = useLayer<boolean>();
  const [house, setHouse] = useState('');
  const [street, setStreet] = useState(address.street ?? '');
  const [floor, setFloor] = useState(address.floor ?? '');
  const goOn = () => {
    const typed = { house: house.trim(), street: street.trim(), floor: floor.trim() };
    const isNew =
      typed.house || typed.street !== (address.street ?? '') || typed.floor !== (address.floor ?? '');
    // Now that its house is known it counts as a service address, not as a point of the map.
    const told = { ...address, ...typed, addressType: 'service' };
    const saved = isNew && saveAddress(told, { edited: address, fromCheckout: true });
    return whenDone(saved || true, () => {
      if (!typed.house) preferences.set(houselessKey, address.address ?? '');
      layer.close(true);
    });
  };
  return (
    <Form send={goOn} className="grid gap-4 px-5 pt-2 pb-5">
      <p className="text-hint">{t('provider_reads_only', { address: address.address ?? '' })}</p>
      <div className="grid grid-cols-2 gap-3">
        <TextField label={t('house')} placeholder={t('enter_house_no')} value={house} onChange={setHouse} />
        <TextField label={t('floor')} placeholder={t('enter_floor_no')} value={floor} onChange={setFloor} />
      </div>
      <TextField label={t('street')} placeholder={t('enter_street')} value={street} onChange={setStreet} />
      <Button type="submit" wide>
        {t('next_step')}
      </Button>
    </Form>
  );
});
