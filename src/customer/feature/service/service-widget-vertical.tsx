import { Plus, Star } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { openServiceCenter } from '#/customer/feature/cart/service-center-dialog';
import { FavoriteIconWidget } from '#/customer/feature/favorite/favorite-icon-widget';
import { pages } from '#/customer/pages';
import type { ProviderData } from '#/shared/provider/provider-model';
import { DiscountTag } from '#/shared/service/discount-tag';
import type { Service } from '#/shared/service/service-model';
import { priceOf, ServicePrice } from '#/shared/service/service-price';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/picture';
import { digits, t } from '#/ui/texts';

interface ServiceCardProps {
  service: Service;
  /** A campaign's card shows the campaign's price, and adds nothing to the cart. */
  fromCampaign?: boolean;
  fromPage?: string | undefined;
  /** Who does the work, on a provider's own page. */
  provider?: ProviderData | undefined;
}

/** A service as a tile of a grid. */
export const ServiceWidgetVertical = observer(function ServiceWidgetVertical({
  service,
  fromCampaign = false,
  fromPage,
  provider,
}: ServiceCardProps) {
  const { slug = '', name = '', thumbnailFullPath, avgRating = 0, ratingCount = 0 } = service;
  return (
    <article className="card card-link flex h-full flex-col">
      <div className="relative">
        <Picture src={thumbnailFullPath} alt="" className="aspect-4/3 w-full rounded-t-xl" />
        <div className="absolute start-2 top-2 flex">
          <DiscountTag discount={priceOf(service, fromCampaign).discount} />
        </div>
        <FavoriteIconWidget service={service} raised className="absolute end-0 top-0 z-1" />
      </div>
      <div className="flex flex-1 flex-col gap-1 p-3">
        <h2 className="line-clamp-2 leading-[1.4] font-medium">
          <PageLink
            to={pages.service({ slug, fromPage: fromPage === 'search_page' ? fromPage : 'others' })}
            className="card-cover"
          >
            {name}
          </PageLink>
        </h2>
        {ratingCount > 0 && (
          <p className="text-small text-hint flex items-center gap-1">
            <Star size={13} aria-hidden className="text-warning fill-current" />
            <span className="text-ink font-medium">{digits(avgRating.toFixed(2))}</span>({digits(ratingCount)}
            )
          </p>
        )}
        <div className="mt-auto flex items-end justify-between pt-1">
          <ServicePrice service={service} fromCampaign={fromCampaign} />
          {!fromCampaign && (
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
          )}
        </div>
      </div>
    </article>
  );
});
