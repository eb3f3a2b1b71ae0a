/*
 * Draws one address as a card with its label, its place and up to two buttons. The card changes
 * nothing itself: it calls the handlers that the page passes in, and a button without a handler
 * isn't shown. Which card is highlighted or glows follows from the saved place and from
 * `LocationController`.
 */
import { Pencil, Trash2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { LocationController } from '#/customer/feature/location/location-controller';
import type { AddressModel } from '#/shared/address/address-model';
import { labelIcons, labelName, readLabel } from '#/shared/address/label-icons';
import { savedAddress } from '#/shared/address/saved-address';
import { doorOf } from '#/shared/booking/service-place';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PlaceRow } from './place-row';

/**
 * The handlers also accept an explicit undefined, so a page can write a condition in place, as the
 * address page does with `onSelect` outside a checkout.
 */
interface AddressWidgetProps {
  address: AddressModel;
  onSelect?: (() => void) | undefined;
  onEdit?: (() => void) | undefined;
  onDelete?: (() => void) | undefined;
}

/**
 * An entry of the address book. The entry for the customer's current address is highlighted and can't be
 * changed here.
 */
export const AddressWidget = observer(function AddressWidget({
  address,
  onSelect,
  onEdit,
  onDelete,
}: AddressWidgetProps) {
  const { id, addressLabel } = address;
  // A label that can't be read gets the icon for "others".
  const Icon = labelIcons[readLabel(addressLabel) ?? 'others'];
  // The check for undefined matters: if neither this address nor the saved place has an id, the
  // two would compare as equal and the card would be highlighted by mistake.
  const chosen = id !== undefined && savedAddress.read()?.id === id;
  const isNew = id !== undefined && find(LocationController).newlyAddedAddressId === id;
  // Screen readers also need house and floor to tell two homes apart.
  const name = [labelName(addressLabel), doorOf(address), address.address].filter(Boolean).join(', ');
  return (
    <article
      className={`card flex h-full items-center pe-1 ${chosen ? 'outline-accent outline' : ''} ${isNew ? 'glow' : ''}`}
    >
      <PlaceRow
        icon={<Icon size={20} aria-hidden />}
        title={labelName(addressLabel)}
        place={address}
        chosen={chosen}
        onSelect={onSelect}
      />
      {onEdit && !chosen && (
        <button
          type="button"
          className="icon-button text-hint size-11"
          aria-label={`${t('edit_address')}: ${name}`}
          onClick={onEdit}
        >
          <Pencil size={18} />
        </button>
      )}
      {onDelete && id && !chosen && (
        <button
          type="button"
          className="icon-button text-danger size-11"
          aria-label={`${t('delete_address')}: ${name}`}
          onClick={onDelete}
        >
          <Trash2 size={18} />
        </button>
      )}
    </article>
  );
});
