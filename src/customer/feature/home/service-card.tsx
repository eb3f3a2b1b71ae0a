/*
 * Draws one service as a card with picture, name, rating and price, and a placeholder of matching
 * shape. The name links to the service's page, while the button on the picture opens the service
 * center dialog. Both the carousel and the grid of the home page use the pair.
 */
import { Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { openServiceCenter } from '#/customer/feature/cart/service-center-dialog';
import { pages } from '#/customer/pages';
import { CornerTag } from '#/shared/service/discount-tag';
import type { Service } from '#/shared/service/service-model';
import { fromPrice, priceOf } from '#/shared/service/service-price';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { RatingFigure } from '#/ui/rating';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

export const MvServiceCard = observer(function MvServiceCard({ service }: { service: Service }) {
  // The defaults stand in for missing fields. Without a ratingCount the count is 0, so the card
  // shows the "new" label; a count of 1 already shows the rating figure.
  const { slug = '', name = '', thumbnailFullPath, ratingCount = 0, avgRating = 0 } = service;
  const { discount, isReduced } = priceOf(service);
  // The button is a sibling of the link, because HTML doesn't allow a button inside a link, and
  // z-1 raises it in the stacking order. Its before: layer extends the tap area by 0.5rem on each
  // side. The picture has an empty alt text because the heading already names the service.
  return (
    <article className="relative">
      <div className="relative">
        <Picture src={thumbnailFullPath} alt="" className="aspect-4/3 w-full rounded-xl" />
        <button
          type="button"
          aria-label={`${t('add_to_cart')}: ${name}`}
          onClick={() => openServiceCenter({ service })}
          className="text-small absolute end-1.5 bottom-1.5 z-1 flex items-center gap-0.5 rounded-full border border-[#00a65099] bg-white py-1 ps-1.5 pe-2.5 font-semibold text-[#00753a] before:absolute before:-inset-2"
        >
          <Plus size={15} aria-hidden />
          {t('mv_home_add')}
        </button>
      </div>
      {/* High enough for a name of two lines, so that the row keeps its height when the names arrive. */}
      <div className="min-h-24">
        <h3 className="mt-2 line-clamp-2 leading-[1.4] font-medium">
          <PageLink to={pages.service({ slug, fromPage: 'others' })} className="card-cover">
            {name}
          </PageLink>
        </h3>
        <p className="text-small mt-1 flex h-5 items-center gap-1">
          {ratingCount < 1 ? (
            <span className="tinted rounded-full px-2 leading-5 font-medium [--tint:var(--accent)]">
              {t('mv_home_new')}
            </span>
          ) : (
            <RatingFigure value={avgRating} count={ratingCount} size={13} />
          )}
        </p>
        <p className="mt-1 truncate font-medium">{fromPrice(service)}</p>
      </div>
      {isReduced && <CornerTag discount={discount} className="start-1.5 top-1.5" />}
    </article>
  );
});

/**
 * Keeps the card's 4:3 picture and minimum text height of 6rem, so that the rows below hardly move
 * when the services arrive.
 */
export const ServiceCardShimmer = () => (
  <div>
    <Skeleton className="aspect-4/3 w-full rounded-xl" />
    <div className="min-h-24 pt-3">
      <Skeleton className="h-3.5 w-11/12" />
      <Skeleton className="mt-3 h-3 w-1/3" />
      <Skeleton className="mt-3 h-3.5 w-2/3" />
    </div>
  </div>
);
