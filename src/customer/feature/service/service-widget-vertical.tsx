import { observer } from 'mobx-react-lite';

import { FavoriteIconWidget } from '#/customer/feature/favorite/favorite-icon-widget';
import { pages } from '#/customer/pages';
import type { ProviderData } from '#/shared/provider/provider-model';
import type { Service } from '#/shared/service/service-model';
import { ServiceTile } from '#/shared/service/service-tile';

import { AddServiceButton } from './add-service-button';

interface ServiceCardProps {
  service: Service;
  /** Whether the tile belongs to a campaign. It then has no button to the cart. */
  fromCampaign?: boolean;
  fromPage?: string | undefined;
  /** Provider on whose page the tile is shown. */
  provider?: ProviderData | undefined;
}

/** Tile of a service with buttons for the favourites and the cart. */
export const ServiceWidgetVertical = observer(function ServiceWidgetVertical({
  service,
  fromCampaign = false,
  fromPage,
  provider,
}: ServiceCardProps) {
  const { slug = '' } = service;
  return (
    <ServiceTile
      service={service}
      fromCampaign={fromCampaign}
      to={pages.service({
        slug,
        fromPage: fromPage === 'search_page' ? fromPage : 'others',
        provider: provider?.id,
      })}
      corner={<FavoriteIconWidget service={service} raised className="absolute end-0 top-0 z-1" />}
      action={!fromCampaign && <AddServiceButton service={service} provider={provider} />}
    />
  );
});
