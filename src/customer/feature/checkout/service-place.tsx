/*
 * Asks where a booked service takes place and who the contact person is. The provider's service
 * locations and the configuration decide which places are possible, and the choice itself is kept
 * in the shared LocationController, so every reader of it sees a change. At the customer's place
 * the card shows the visit's address, and at the provider's place it shows the company with a link
 * to its map. Address and contact both come from the same Visit, whose forms and dialogs do the
 * editing, so the components here hold no state of their own.
 */
import { House, MapPin, Store, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { CartController } from '#/customer/feature/cart/cart-controller';
import {
  LocationController,
  type ServiceLocationType,
} from '#/customer/feature/location/location-controller';
import { pages } from '#/customer/pages';
import { doorOf } from '#/shared/booking/service-place';
import { useFresh } from '#/shared/news/use-fresh';
import { phoneText } from '#/shared/phone/phone-text';
import type { ProviderData } from '#/shared/provider/provider-model';
import { morvaneSession } from '#/shared/session/session';
import { Choice } from '#/ui/fields/choice';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { hasContact } from './booking-address';
import type { CheckOutController } from './check-out-controller';
import { openCustomerInfo } from './customer-info-input-widget';
import { openProviderMap } from './provider-map-widget';
import { Answer, Question } from './question';
import { openSelectAddress, type PlaceChoice } from './select-address-dialog';
import type { Visit } from './visit';

/**
 * Returns where the service can take place: at the customer's address, at the provider's, or at both if the
 * customer may choose.
 */
function placesOf(provider: ProviderData | undefined): readonly ServiceLocationType[] {
  // Without a provider both places stay possible. A provider whose serviceLocations is missing
  // matches neither, which leaves this list empty.
  const known = (['customer', 'provider'] as const).filter(
    (place) => !provider || provider.serviceLocations?.includes(place),
  );
  // The list above puts 'customer' first, so it wins when both places are known, and it is also
  // the fallback for an empty list.
  const [first = 'customer'] = known;
  // With the setting on, the result has zero, one or two places, so callers must cope with an
  // empty list. With it off there is exactly one: ['customer', 'provider'] becomes ['customer'],
  // while ['provider'] stays as it is.
  return configuration().serviceAtProviderPlace ? known : [first];
}

/** Changes the place of the service if the cart's provider doesn't work there. */
export function settlePlace() {
  const locations = find(LocationController);
  const places = placesOf(find(CartController).preselectedProvider);
  // The default covers an empty list, for which the check below fails for either place and the
  // type is set to 'customer'.
  const [only = 'customer'] = places;
  // Writes only if the current type is not possible, so a customer's valid choice survives
  // repeated calls. With ['provider'] and a current 'customer', the type becomes 'provider'; with
  // both places possible, nothing changes.
  if (!places.includes(locations.serviceLocationType)) locations.serviceLocationType = only;
}

/** Questions about the place of the service and the contact person. */
export const ServicePlace = observer(function ServicePlace({ checkout }: { checkout: CheckOutController }) {
  const locations = find(LocationController);
  const { preselectedProvider: provider } = find(CartController);
  const { serviceLocationType: place } = locations;
  // Decides between the two address views below. It follows the stored type and not the list of
  // possible places, so settlePlace has to correct the type when the provider doesn't offer it.
  const isAway = place === 'provider';
  return (
    <Question
      title={t('getting_service_at')}
      hint={t('service_location_hint')}
      missing={checkout.missing === 'contact'}
    >
      {placesOf(provider).length > 1 && (
        <Choice
          hideLabel
          look="row"
          label={t('getting_service_at')}
          value={place}
          onChange={(chosen) => {
            // Setting the shared observable renders this component again, which swaps the address
            // view below. No local copy has to be kept in step.
            locations.serviceLocationType = chosen;
          }}
          className="mb-2"
          options={[
            { value: 'customer', label: t('my_place') },
            { value: 'provider', label: t('provider_location') },
          ]}
        />
      )}
      <div className="grid gap-2">
        {isAway ? (
          <ProviderLocationInfo provider={provider} isRepeat={checkout.schedule.isRepeat} />
        ) : (
          <CustomerAddress visit={checkout.visit} />
        )}
        <ContactPerson visit={checkout.visit} />
      </div>
    </Question>
  );
});

export const CustomerAddress = observer(function CustomerAddress({ visit, ofPost }: PlaceChoice) {
  // Uses `place` and not `address`, because `address` drops the id when a one-time contact
  // applies. The dialog and the form need the id to tell a saved address from one written for this
  // booking.
  const { place: address } = visit;
  // Reload the address book, because the customer may have changed this address there. Guests have no address
  // book.
  useFresh(() => morvaneSession.isLoggedIn && find(LocationController).getAddressList(), ['address']);
  // Signed-in customers choose from their address book, while guests go straight to the form,
  // filled with the current address. The guest's path runs through openForm, which waits for the
  // page's result and then drops a one-time contact that no longer fits the address.
  const change = () =>
    morvaneSession.isLoggedIn
      ? openSelectAddress({ visit, ofPost })
      : visit.openForm(pages.editAddress({ data: address, page: 'checkout' }));
  return (
    <Answer icon={<House size={20} aria-hidden />} onChange={change}>
      {address.address}
      <span className="text-hint text-small block">{doorOf(address)}</span>
    </Answer>
  );
});

export const ContactPerson = observer(function ContactPerson({ visit }: { visit: Visit }) {
  // Reads `address` here and not `place`, since only `address` includes the one-time contact. With
  // `place`, a person entered for just this booking would not show up.
  const { address } = visit;
  // Chooses both the content and the button: a known contact leaves `action` undefined, which
  // gives the default "Change" label, and an unknown one gives "Add" beside a prompt.
  const isKnown = hasContact(address);
  return (
    <Answer
      icon={<UserRound size={20} aria-hidden />}
      action={isKnown ? undefined : t('add')}
      onChange={() => openCustomerInfo(visit)}
    >
      {isKnown ? (
        <>
          {address.contactPersonName}
          <span dir="ltr" className="text-hint text-small block text-start">
            {phoneText(address.contactPersonNumber ?? '')}
          </span>
        </>
      ) : (
        <span className="text-hint">{t('add_your_name_and_phone')}</span>
      )}
    </Answer>
  );
});

interface ProviderLocationProps {
  provider: ProviderData | undefined;
  isRepeat: boolean;
}

const ProviderLocationInfo = observer(function ProviderLocationInfo({
  provider,
  isRepeat,
}: ProviderLocationProps) {
  // Without a provider there is no address or map to show, so the answer is a plain hint. It
  // passes no onChange and therefore has no button.
  if (!provider) {
    return (
      <Answer icon={<MapPin size={20} aria-hidden />}>{t('you_have_go_to_provider_location_hint')}</Answer>
    );
  }
  const { companyName, companyAddress, companyPhone } = provider;
  return (
    <>
      <Answer
        icon={<Store size={20} aria-hidden />}
        action={t('map_view')}
        onChange={() => openProviderMap(provider)}
      >
        {companyName}
        <span className="text-hint text-small block">{companyAddress}</span>
        {companyPhone && (
          <span dir="ltr" className="text-hint text-small block text-start">
            {phoneText(companyPhone)}
          </span>
        )}
      </Answer>
      <p className="text-hint text-small">
        {t('you_have_to_go_to_provider_location_in_order_to_receive_this_service')}{' '}
        {isRepeat && t('provider_unavailable_hint_text')}
      </p>
    </>
  );
});
