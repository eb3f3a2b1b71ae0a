import { BadgeCheck, MapPin, Star } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import { SharedImages } from '#/shared/images/pictures';
import type { ProviderData } from '#/shared/provider/provider-model';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/picture';
import { digits, t } from '#/ui/texts';

import { mvDistanceText } from './distance';

/** A provider in a row: who it is, how good, how near. */
export const MvProviderCompactCard = observer(function MvProviderCompactCard({
  provider,
}: {
  provider: ProviderData;
}) {
  const { id = '', companyName, companyAddress, logoFullPath, verifiedBadge, serviceAvailability } = provider;
  const { ratingCount = 0, avgRating = 0, totalServiceServed = 0, levelLabel } = provider;
  return (
    <article className="card card-link border-line flex h-full flex-col gap-2 border p-3.5">
      <div className="flex items-center gap-3">
        <div className="relative shrink-0">
          <Picture
            src={logoFullPath}
            alt=""
            placeholder={SharedImages.userPlaceHolder}
            className="size-12 rounded-full"
          />
          {serviceAvailability && (
            <span className="border-card bg-accent absolute end-0 bottom-0 size-3 rounded-full border-2" />
          )}
        </div>
        <div className="min-w-0">
          <h3 className="flex items-center gap-1 font-bold">
            <PageLink to={pages.provider({ id })} className="card-cover truncate">
              {companyName}
            </PageLink>
            {verifiedBadge && <BadgeCheck size={16} className="text-info shrink-0" aria-hidden />}
          </h3>
          <p className="text-small text-hint truncate">{levelLabel}</p>
        </div>
      </div>
      <p className="text-small text-hint flex items-center gap-1.5 truncate">
        {ratingCount < 1 ? (
          t('mv_provider_no_reviews')
        ) : (
          <span className="flex items-center gap-1">
            <Star size={14} className="text-warning fill-current" aria-hidden />
            <b className="text-ink">{digits(avgRating.toFixed(1))}</b>({digits(ratingCount)})
          </span>
        )}
        <span aria-hidden>·</span>
        {t('mv_provider_jobs_done', { count: digits(totalServiceServed) })}
      </p>
      <p className="text-small text-hint flex items-center gap-1">
        <MapPin size={14} className="shrink-0" aria-hidden />
        <span className="truncate">{mvDistanceText(provider) ?? companyAddress}</span>
      </p>
      <span
        aria-hidden
        className="border-accent text-small text-brand mt-auto grid min-h-9 place-items-center rounded-[10px] border font-medium"
      >
        {t('mv_provider_profile')}
      </span>
    </article>
  );
});
