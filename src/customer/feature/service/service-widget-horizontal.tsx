/*
 * Draws a service as a row whose name links to its details page. With a provider, the row passes
 * the provider's id on in the link, shows the rating in another form and adds the cart button. The
 * discount tag and the favourite icon are laid over the corners of the card.
 */
import { observer } from 'mobx-react-lite';

import { FavoriteIconWidget } from '#/customer/feature/favorite/favorite-icon-widget';
import { pages } from '#/customer/pages';
import type { ProviderData } from '#/shared/provider/provider-model';
import { CornerTag } from '#/shared/service/discount-tag';
import type { Service } from '#/shared/service/service-model';
import { priceOf, ServicePrice } from '#/shared/service/service-price';
import { Chip } from '#/ui/chip';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { Rating, RatingFigure } from '#/ui/rating';
import { t } from '#/ui/texts';

import { AddServiceButton } from './add-service-button';

interface ServiceRowProps {
  service: Service;
  /**
   * Only "search_page" is passed on to the details page; another value, or none, becomes "others".
   * The details controller compares with that exact word to report a service as found by a search.
   */
  fromPage?: string | undefined;
  /** Provider on whose page the row is shown. The row then has more details and a button to the cart. */
  provider?: ProviderData | undefined;
}

/**
 * The rating has four cases. With 12 ratings, a provider's row shows RatingFigure and a plain row
 * shows Rating. With 0 ratings, a provider's row shows a chip instead, and a plain row shows
 * nothing.
 */
export const ServiceWidgetHorizontal = observer(function ServiceWidgetHorizontal({
  service,
  fromPage,
  provider,
}: ServiceRowProps) {
  // A missing count becomes 0, so such a service is treated as unrated. The default slug only
  // gives the link a string to work with.
  const { slug = '', name, thumbnailFullPath, shortDescription, avgRating = 0, ratingCount = 0 } = service;
  return (
    <article className="card card-link flex h-full gap-3 p-3">
      <Picture src={thumbnailFullPath} alt="" className="size-25 rounded-lg" />
      <div className="flex min-w-0 flex-1 flex-col gap-0.5">
        <h2 className="line-clamp-2 pe-8 leading-[1.4] font-medium">
          <PageLink
            to={pages.service({
              slug,
              fromPage: fromPage === 'search_page' ? fromPage : 'others',
              provider: provider?.id,
            })}
            className="card-cover"
          >
            {name}
          </PageLink>
        </h2>
        {ratingCount > 0 &&
          (provider ? (
            <RatingFigure value={avgRating} count={ratingCount} className="text-small" />
          ) : (
            <Rating value={avgRating} count={ratingCount} size={14} />
          ))}
        {provider && ratingCount < 1 && (
          <div>
            <Chip tone="success">{t('mv_home_new')}</Chip>
          </div>
        )}
        <p className={`text-small text-hint ${provider ? 'line-clamp-2' : 'truncate'}`}>{shortDescription}</p>
        <div className="mt-auto flex items-end justify-between">
          <ServicePrice service={service} />
          {provider && <AddServiceButton service={service} provider={provider} />}
        </div>
      </div>
      <FavoriteIconWidget service={service} className="absolute end-0 top-0 z-1" />
      <CornerTag
        discount={priceOf(service).discount}
        className="start-3 top-3 overflow-hidden rounded-ss-lg"
      />
    </article>
  );
});
