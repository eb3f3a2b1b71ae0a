/*
 * Shows a favourite service as a card with picture, price, discount tag and a button to add it,
 * and links to the service's page. As with favourite providers, a swipe and a tap on the heart
 * both lead to the same question before anything is removed.
 */
import { observer } from 'mobx-react-lite';

import { AddServiceButton } from '#/customer/feature/service/add-service-button';
import { pages } from '#/customer/pages';
import { CornerTag } from '#/shared/service/discount-tag';
import type { Service } from '#/shared/service/service-model';
import { priceOf, ServicePrice } from '#/shared/service/service-price';
import { SwipeRow } from '#/ui/lists/swipe-row';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

import { askToRemove } from './ask-to-remove';
import { FavoriteIconWidget } from './favorite-icon-widget';

/**
 * The price and the corner tag are both worked out from the same service, the tag through
 * `priceOf`. The heart gets `confirmRemoval`, because a tap in this list would otherwise remove
 * the favourite at once.
 */
export const FavoriteServiceItemView = observer(function FavoriteServiceItemView({
  service,
}: {
  service: Service;
}) {
  // The page link is built from the slug, while removal uses the service's id, so the card needs
  // both.
  const { slug = '', name = '', thumbnailFullPath } = service;
  return (
    <SwipeRow closesOnScroll label={`${t('remove')}: ${name}`} onDelete={() => askToRemove({ service })}>
      <article className="card card-link flex h-full gap-3 p-3">
        <Picture src={thumbnailFullPath} alt="" className="h-[90px] w-[100px] rounded-lg" />
        <div className="flex min-w-0 flex-1 flex-col">
          <h2 className="line-clamp-2 pe-9 leading-[1.4] font-medium">
            <PageLink to={pages.service({ slug, fromPage: 'others' })} className="card-cover">
              {name}
            </PageLink>
          </h2>
          <div className="mt-auto flex items-end justify-between">
            <ServicePrice service={service} />
            <AddServiceButton service={service} />
          </div>
        </div>
        <FavoriteIconWidget confirmRemoval service={service} className="absolute end-0 top-0 z-1" />
        <CornerTag
          discount={priceOf(service).discount}
          className="start-3 top-3 overflow-hidden rounded-ss-lg"
        />
      </article>
    </SwipeRow>
  );
});
