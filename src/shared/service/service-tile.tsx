import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { RatingFigure } from '#/ui/rating';

import { CornerTag } from './discount-tag';
import type { Service } from './service-model';
import { priceOf, ServicePrice } from './service-price';

interface ServiceTileProps {
  service: Service;
  /** The address that it leads to. */
  to: string;
  /** A campaign's tile shows the campaign's price. */
  fromCampaign?: boolean;
  /** Stands in the corner of the picture. */
  corner?: ReactNode;
  /** Stands beside the price. */
  action?: ReactNode;
}

/** A service as a tile of a grid. */
export const ServiceTile = observer(function ServiceTile({
  service,
  to,
  fromCampaign = false,
  corner,
  action,
}: ServiceTileProps) {
  const { name = '', thumbnailFullPath, avgRating = 0, ratingCount = 0 } = service;
  return (
    <article className="card card-link flex h-full flex-col">
      <div className="relative">
        <Picture src={thumbnailFullPath} alt="" className="aspect-4/3 w-full rounded-t-xl" />
        {corner}
      </div>
      <div className="flex flex-1 flex-col gap-1 p-3">
        <h2 className="line-clamp-2 leading-[1.4] font-medium">
          <PageLink to={to} className="card-cover">
            {name}
          </PageLink>
        </h2>
        {ratingCount > 0 && (
          <RatingFigure value={avgRating} count={ratingCount} decimals={2} size={13} className="text-small" />
        )}
        <div className="large-letters:flex-wrap large-letters:justify-end mt-auto flex items-end justify-between pt-1">
          <div className="large-letters:basis-full min-w-0">
            <ServicePrice service={service} fromCampaign={fromCampaign} />
          </div>
          {action}
        </div>
      </div>
      <CornerTag discount={priceOf(service, fromCampaign).discount} className="start-2 top-2" />
    </article>
  );
});
