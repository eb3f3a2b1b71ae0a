/*
 * Connects an address draft with the form screen, for adding as well as editing. The caller
 * supplies the draft and `send`; this page decides when there is a form to show, reads the address
 * from it on saving, and closes its layer afterwards. If the address is for a custom booking, it's
 * also handed to the draft of that booking on the way out.
 */
import { observer } from 'mobx-react-lite';

import { offerDraft } from '#/customer/feature/checkout/checkout-draft';
import { LocationController } from '#/customer/feature/location/location-controller';
import { pages } from '#/customer/pages';
import type { AddressForm } from '#/shared/address/address-form';
import { AddressFormScreen } from '#/shared/address/address-form-screen';
import type { AddressModel } from '#/shared/address/address-model';
import type { Outcome } from '#/shared/api/change';
import { Loaded } from '#/shared/api/loaded';
import type { Draft } from '#/shared/form/draft';
import { Gone } from '#/shared/form/draft-form';
import { EarlierText } from '#/shared/form/earlier-text';
import type { PlaceInZone } from '#/shared/place/map-point';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';

interface AddressPageProps {
  draft: Draft<AddressForm>;
  fromCheckout: boolean;
  title: string;
  /** Label of the button that saves. */
  action: string;
  /**
   * Sends the address. If an earlier request of this form got no response, `earlier` is the address that it
   * sent.
   */
  send: (address: AddressModel, earlier?: AddressModel) => Promise<Outcome>;
}

/** Form for a new or an existing address. */
export const AddressPage = observer(function AddressPage({
  draft,
  fromCheckout,
  title,
  action,
  send,
}: AddressPageProps) {
  const layer = useLayer();
  // The way out after saving. Leaving without saving only closes the layer and hands nothing over.
  // The selected address is read here and not while rendering, because sending may have just
  // changed it.
  const leaveWithIt = () => {
    const { selectedAddress } = find(LocationController);
    // Looks through the open pages for a custom checkout. Other pages add nothing to the list, and
    // the default {} leaves `bidId` undefined if there is no such page.
    const [{ bidId } = {}] = navigator.pages.flatMap(
      (page) => pages.customCheckout.in(page.address ?? '') ?? [],
    );
    if (fromCheckout && bidId && selectedAddress) offerDraft.takeAddress(bidId, selectedAddress);
    layer.close();
  };
  // A form that can't give an address yet, for example while the zone of a moved pin is unknown,
  // results in false, and nothing is sent.
  const save = () =>
    draft.save(async (form, earlier) => {
      const address = form.read();
      return address ? send(address, earlier?.read()) : false;
    }, leaveWithIt);
  const form = draft.form.value;
  // `Loaded` stands here only for waiting and failure, so its child renders nothing: as soon as
  // the form has a value, the code below shows it.
  if (draft.isGone || !form) {
    return (
      <Screen title={title}>
        {draft.isGone ? <Gone /> : <Loaded load={draft.form}>{() => null}</Loaded>}
      </Screen>
    );
  }
  return (
    <AddressFormScreen
      form={form}
      notice={<EarlierText draft={draft} />}
      title={title}
      action={action}
      places={find(LocationController).places}
      save={save}
      leave={() => layer.close()}
      openLargeMap={(start) =>
        navigator.to<PlaceInZone>(pages.pickMap({ page: 'add-address', checkout: fromCheckout, start }))
          .result
      }
    />
  );
});
