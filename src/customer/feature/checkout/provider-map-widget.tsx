/*
 * Shows a dialog with one provider's place on a map, with the company's name and address below it.
 * The opener passes the provider to the widget, which works out a position and uses it for both
 * the camera and the single marker.
 */
import { MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { MapCamera } from '#/shared/map/map-camera';
import { MapView } from '#/shared/map/map-view';
import type { ProviderData } from '#/shared/provider/provider-model';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

export const openProviderMap = (provider: ProviderData) =>
  navigator.dialog(<ProviderMapWidget provider={provider} />, { title: t('provider_location'), width: 600 });

const ProviderMapWidget = observer(function ProviderMapWidget({ provider }: { provider: ProviderData }) {
  const { coordinates, companyName = '', companyAddress } = provider;
  // The fallbacks work at two levels. The configured location replaces missing coordinates as a
  // whole, while 23 and 90 fill in single fields: coordinates with only latitude 10 give 10 and
  // 90, without asking the configuration.
  const { latitude = 23, longitude = 90 } = coordinates ?? configuration().defaultLocation ?? {};
  const position = { latitude, longitude };
  // The initializer runs only on the first render, so later renders keep the same camera instead
  // of jumping back to the start position.
  const [camera] = useState(() => new MapCamera(position));
  const view = <MapPin size={40} aria-hidden className="fill-danger text-white" />;
  return (
    <>
      <MapView
        camera={camera}
        label={companyName}
        markers={[{ key: 'provider', position, view }]}
        className="mt-3 h-80"
      />
      <p className="px-5 py-4">
        <b className="font-medium">{companyName}</b>
        <span className="text-hint block">{companyAddress}</span>
      </p>
    </>
  );
});
