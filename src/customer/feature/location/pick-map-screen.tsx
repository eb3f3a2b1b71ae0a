import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { pages } from '#/customer/pages';
import type { AddressModel } from '#/shared/address/address-model';
import type { PlaceInZone } from '#/shared/place/map-point';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t, type TextKey, texts } from '#/ui/texts';

import { LocationController } from './location-controller';
import { PickMap } from './pick-map';

interface PickMapScreenProps {
  /** URL of the page that the customer wants to see, or "add-address" for an address form. */
  page?: string;
  /** Whether to open the URL in `page` after the customer has picked a place. */
  route?: boolean;
  /** Whether the address is for a checkout. It must then stay in the same service zone. */
  checkout?: boolean;
  /** The zone to outline on the map. */
  zoneId?: string;
  /** The address entered so far, if the map was opened from an address form. */
  start?: AddressModel;
}

export default observer(function PickMapScreen({
  page = '',
  route,
  checkout,
  zoneId,
  start,
}: PickMapScreenProps) {
  const layer = useLayer<PlaceInZone>();
  const forForm = page === 'add-address';
  // After a reload, the form that opened the map wouldn't receive the chosen point, so close the map.
  const isLost = forForm && !start;
  useEffect(() => {
    if (!isLost) return;
    if (navigator.canGoBack) layer.close();
    else navigator.replace(pages.addAddress({ page: checkout ? 'checkout' : 'address' }));
  }, [isLost, checkout, layer]);
  if (isLost) return null;

  const pick = (place: PlaceInZone) => {
    const locations = find(LocationController);
    if (forForm) layer.close(place);
    else
      void locations.saveAddressAndNavigate(locations.addressOf(place), { route: route ? page : undefined });
  };
  return (
    <Screen title={t('set_location')} width={1200} bare>
      <WantedPage page={page} />
      <div className="desktop:h-[max(460px,min(700px,100dvh-250px))] desktop:flex-none desktop:overflow-hidden desktop:rounded-2xl desktop:border border-line flex min-h-0 flex-1 flex-col">
        <PickMap
          start={start}
          zoneId={zoneId}
          fromCheckout={checkout}
          pickLabel={forForm ? 'pick_address' : 'pick_location'}
          onPick={pick}
        />
      </div>
    </Screen>
  );
});

/** Names of the pages that need an address, by the first word of their URL. */
const wantedPages: Record<string, readonly [title: TextKey, what: TextKey]> = {
  search_service: ['search_services_near_you', 'services'],
  '/search': ['search_services_near_you', 'services'],
  '/services': ['services_near_you', 'services'],
  '/service': ['services_near_you', 'services'],
  '/home': ['home', 'home_content'],
  '/categories': ['categories', 'categories'],
  '/category': ['categories', 'categories'],
  '/provider': ['providers_near_you', 'providers'],
  '/cart': ['cart', 'cart'],
  '/offers': ['offers', 'offers'],
  '/notification': ['notifications', 'notifications'],
  '/vouchers': ['vouchers', 'vouchers'],
};

/** Tells the customer to choose a location before opening `page`. */
const WantedPage = observer(function WantedPage({ page }: { page: string }) {
  const [title, what] = wantedPages[/^\/?\w+/.exec(page)?.[0] ?? ''] ?? [];
  if (!title || !what) return null;
  return (
    <div className="desktop:px-0 px-4 py-3">
      <h2 className="text-large font-medium">{t(title)}</h2>
      <p className="text-hint">
        {t('you_must_select_location_first_to_view', { what: t(what).toLocaleLowerCase(texts.language) })}
      </p>
    </div>
  );
});
