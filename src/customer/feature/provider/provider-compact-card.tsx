/*
 * Draws a small provider card with the avatar, name, level, rating, jobs done and place. The
 * company name is the link to the provider's page. The framed text at the bottom looks like a
 * button but is a plain span, hidden from screen readers so that they don't read out a second
 * control that does nothing by itself.
 */
import { MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import type { ProviderData } from '#/shared/provider/provider-model';
import { MvRatingInline } from '#/shared/provider/rating-inline';
import { VerifiedMark } from '#/shared/provider/verified-mark';
import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';

import { mvDistanceText } from './distance';
import { MvLevelBadge, ProviderAvatar } from './provider-parts';

/**
 * The card fills the height of its parent, and `mt-auto` pushes the framed text to the bottom
 * edge, however short the text above it is.
 */
export const MvProviderCompactCard = observer(function MvProviderCompactCard({
  provider,
}: {
  provider: ProviderData;
}) {
  // `companyAddress` stands in for the distance when `mvDistanceText` returns null or undefined. A
  // missing number of jobs is shown as 0.
  const { id = '', companyName, companyAddress, verifiedBadge, totalServiceServed = 0 } = provider;
  return (
    <article className="card card-link border-line flex h-full flex-col gap-2 border p-3.5">
      <div className="flex items-center gap-3">
        <ProviderAvatar provider={provider} size={48} />
        <div className="min-w-0">
          <h3 className="flex items-center gap-1 font-bold">
            <PageLink to={pages.provider({ id })} className="card-cover truncate">
              {companyName}
            </PageLink>
            {verifiedBadge && <VerifiedMark />}
          </h3>
          <MvLevelBadge provider={provider} />
        </div>
      </div>
      <p className="text-small text-hint flex items-center gap-1.5 truncate">
        <MvRatingInline {...provider} />
        <span aria-hidden>·</span>
        {t('mv_provider_jobs_done', { count: totalServiceServed })}
      </p>
      <p className="text-small text-hint flex items-center gap-1">
        <MapPin size={14} className="shrink-0" aria-hidden />
        <span className="truncate">{mvDistanceText(provider) ?? companyAddress}</span>
      </p>
      <span
        aria-hidden
        className="border-accent text-small text-brand mt-auto grid min-h-9 place-items-center rounded-lg border font-medium"
      >
        {t('mv_provider_profile')}
      </span>
    </article>
  );
});
