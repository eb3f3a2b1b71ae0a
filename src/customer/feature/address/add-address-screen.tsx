import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { LocationController } from '#/customer/feature/location/location-controller';
import { pages } from '#/customer/pages';
import type { AddressForm } from '#/shared/address/address-form';
import { AddressFormScreen } from '#/shared/address/address-form-screen';
import type { AddressModel } from '#/shared/address/address-model';
import { type Outcome, whenDone } from '#/shared/api/change';
import { useDraft } from '#/shared/form/use-draft';
import type { PlaceInZone } from '#/shared/place/map-point';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { openAddressForm } from './open-address-form';
import { saveAddress } from './save-address';

interface AddAddressScreenProps {
  /** "checkout" when the address is for a booking. */
  page?: string;
  /** The address to change. */
  data?: AddressModel;
}

/** The form for a new address, or for one that changes. */
export default observer(function AddAddressScreen({ page, data: edited }: AddAddressScreenProps) {
  const fromCheckout = page === 'checkout';
  return edited ? (
    <ChangedAddress edited={edited} fromCheckout={fromCheckout} />
  ) : (
    <NewAddress fromCheckout={fromCheckout} />
  );
});

const NewAddress = observer(function NewAddress({ fromCheckout }: { fromCheckout: boolean }) {
  const draft = useDraft('new address', () => openAddressForm(undefined, fromCheckout));
  const [entry] = useState(() => find(LocationController).newAddress());
  const form = draft.form.value;
  if (!form) return null;
  return (
    <AddressPage
      form={form}
      fromCheckout={fromCheckout}
      title={t('add_new_address')}
      action={t('save_location')}
      save={(address, leave) =>
        draft.save(() => saveAddress(address, { edited: undefined, entry, fromCheckout }), leave)
      }
    />
  );
});

interface ChangedAddressProps {
  edited: AddressModel;
  fromCheckout: boolean;
}

const ChangedAddress = observer(function ChangedAddress({ edited, fromCheckout }: ChangedAddressProps) {
  const [form] = useState(() => openAddressForm(edited, fromCheckout));
  return (
    <AddressPage
      form={form}
      fromCheckout={fromCheckout}
      title={t('update_address')}
      action={t('update_address')}
      save={(address, leave) => whenDone(saveAddress(address, { edited, fromCheckout }), leave)}
    />
  );
});

interface AddressPageProps {
  form: AddressForm;
  fromCheckout: boolean;
  title: string;
  action: string;
  save: (address: AddressModel, leave: () => void) => Promise<Outcome>;
}

const AddressPage = observer(function AddressPage({ fromCheckout, save, ...page }: AddressPageProps) {
  const layer = useLayer();
  // A form that was opened by a link has no page below it.
  const leave = () => {
    if (navigator.canGoBack) layer.close();
    else if (layer.open) navigator.replaceAll('/');
  };
  return (
    <AddressFormScreen
      {...page}
      places={find(LocationController).places}
      save={(address) => save(address, leave)}
      leave={leave}
      openLargeMap={(start) =>
        navigator.to<PlaceInZone>(pages.pickMap({ page: 'add-address', checkout: fromCheckout, start }))
          .result
      }
    />
  );
});
