import { Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { openServiceCenter } from '#/customer/feature/cart/service-center-dialog';
import { FavoriteIconWidget } from '#/customer/feature/favorite/favorite-icon-widget';
import { pages } from '#/customer/pages';
import type { ProviderData } from '#/shared/provider/provider-model';
import type { Service } from '#/shared/service/service-model';
import { ServiceTile } from '#/shared/service/service-tile';
import { t } from '#/ui/texts';

interface ServiceCardProps {
  service: Service;
  /** A campaign's card adds nothing to the cart. */
  fromCampaign?: boolean;
  fromPage?: string | undefined;
  /** Who does the work, on a provider's own page. */
  provider?: ProviderData | undefined;
}

/** A service's tile with all that a customer can do with it. */
export const ServiceWidgetVertical = observer(function ServiceWidgetVertical({
  service,
  fromCampaign = false,
  fromPage,
  provider,
}: ServiceCardProps) {
  const { slug = '', name = '' } = service;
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
      action={
        !fromCampaign && (
          <button
            type="button"
            aria-label={`${t('add_to_cart')}: ${name}`}
            onClick={() => openServiceCenter({ service, provider })}
            className="relative z-1 -me-2 -mb-2 grid size-11 shrink-0 place-items-center rounded-full"
          >
            <span className="tinted grid size-9 place-items-center rounded-full [--tint:var(--accent)]">
              <Plus size={18} aria-hidden />
            </span>
          </button>
        )
      }
    />
  );
});
