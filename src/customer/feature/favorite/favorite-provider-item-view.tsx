import { BadgeCheck, MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import { SharedImages } from '#/shared/images/pictures';
import type { ProviderData } from '#/shared/provider/provider-model';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/picture';
import { Rating } from '#/ui/rating';
import { SwipeRow } from '#/ui/swipe-row';
import { digits, t } from '#/ui/texts';

import { askToRemove } from './ask-to-remove';
import { FavoriteIconWidget } from './favorite-icon-widget';

/** A provider among the favourites. */
export const FavoriteProviderItemView = observer(function FavoriteProviderItemView({
  provider,
}: {
  provider: ProviderData;
}) {
  const { id = '', companyName = '', companyAddress, logoFullPath, verifiedBadge } = provider;
  const { avgRating = 0, ratingCount = 0, subscribedServicesCount = 0, totalServiceServed = 0 } = provider;
  return (
    <SwipeRow label={`${t('remove')}: ${companyName}`} onDelete={() => askToRemove({ provider })}>
      <article className="card card-link flex h-full flex-col gap-3 p-3">
        <div className="flex items-center gap-3">
          <Picture
            src={logoFullPath}
            alt=""
            placeholder={SharedImages.userPlaceHolder}
            className="size-15 rounded-full"
          />
          <div className="min-w-0 flex-1">
            <h2 className="flex items-center gap-1 pe-9 font-medium">
              <PageLink to={pages.provider({ id })} className="card-cover truncate">
                {companyName}
              </PageLink>
              {verifiedBadge && <BadgeCheck size={16} className="text-info shrink-0" aria-hidden />}
            </h2>
            <p className="text-small text-hint flex items-center gap-1.5">
              <Rating value={avgRating} size={15} />
              {t('reviews_count', { count: digits(ratingCount) })}
            </p>
            <p className="text-small text-hint flex items-center gap-1">
              <MapPin size={14} className="shrink-0" aria-hidden />
              <span className="truncate">{companyAddress}</span>
            </p>
          </div>
        </div>
        <dl className="mt-auto grid grid-cols-2 gap-2.5">
          <ProviderInfoButton value={subscribedServicesCount} label={t('services')} />
          <ProviderInfoButton value={totalServiceServed} label={t('services_provided')} />
        </dl>
        <FavoriteIconWidget confirmRemoval provider={provider} className="absolute end-0 top-0 z-1" />
      </article>
    </SwipeRow>
  );
});

const ProviderInfoButton = ({ value, label }: { value: number; label: string }) => (
  <div className="bg-soft flex flex-col-reverse rounded-lg px-2 py-1.5 text-center">
    <dt className="text-hint text-small">{label}</dt>
    <dd className="text-brand font-medium">{digits(value)}</dd>
  </div>
);
