import { observer } from 'mobx-react-lite';

import { saveAddress } from '#/customer/feature/address/save-address';
import { preferences } from '#/platform/preferences';
import type { AddressModel } from '#/shared/address/address-model';
import { namesHouse } from '#/shared/address/beside-line';
import { Fields } from '#/shared/form/fields';
import { SheetForm } from '#/shared/form/sheet-form';
import { useDraft } from '#/shared/form/use-draft';
import { houselessKey } from '#/shared/session/account';
import { TextField } from '#/ui/fields/text-field';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

/**
 * Asks for the house number if `address` has none. If the customer leaves it empty, the next checkout with the
 * same address doesn't ask again. Returns false if the customer closes the sheet.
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
  const begun = { house: '', street: address.street ?? '', floor: address.floor ?? '' };
  const draft = useDraft(`house at ${address.address}`, () => new Fields(begun), { endsWithPage: true });
  const save = ({ values }: Fields<typeof begun>) => {
    const { house, street, floor } = values;
    const typed = { house: house.trim(), street: street.trim(), floor: floor.trim() };
    const isNew = typed.house || typed.street !== begun.street || typed.floor !== begun.floor;
    // The type "service" marks an address with details that the customer has typed, such as the house number.
    // A place picked on the map has "others".
    const told = { ...address, ...typed, addressType: 'service' };
    return isNew ? saveAddress(told, { edited: address, fromCheckout: true }) : Promise.resolve(true);
  };
  return (
    <SheetForm
      draft={draft}
      send={save}
      leave={({ values }) => {
        if (!values.house.trim()) preferences.set(houselessKey, address.address ?? '');
        layer.close(true);
      }}
      button={t('next_step')}
    >
      {(form) => (
        <>
          <p className="text-hint">{t('provider_reads_only', { address: address.address ?? '' })}</p>
          <div className="grid grid-cols-2 gap-3">
            <TextField label={t('house')} placeholder={t('enter_house_no')} {...form.field('house')} />
            <TextField label={t('floor')} placeholder={t('enter_floor_no')} {...form.field('floor')} />
          </div>
          <TextField label={t('street')} placeholder={t('enter_street')} {...form.field('street')} />
        </>
      )}
    </SheetForm>
  );
});
