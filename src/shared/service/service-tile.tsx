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
  /** URL of the page that the tile opens. */
  to: string;
  /** Whether the service is shown in a campaign. Its prices then come from `variations`. */
  fromCampaign?: boolean;
  /** Element in the corner of the picture, such as a favourite button. */
  corner?: ReactNode;
  /** Button beside the price. */
  action?: ReactNode;
}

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
