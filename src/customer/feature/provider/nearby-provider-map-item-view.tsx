/*
 * Draws one provider as a card with its avatar, name, rating, place and two figures. The parent
 * owns the selection: the card is told whether it is selected, and its button either reports the
 * provider through `onSelect` or opens the provider's page. The favorite icon is a sibling of that
 * button, so a tap on it doesn't run the button's handler as well.
 */
import { observer } from 'mobx-react-lite';

import { FavoriteIconWidget } from '#/customer/feature/favorite/favorite-icon-widget';
import { pages } from '#/customer/pages';
import type { ProviderData } from '#/shared/provider/provider-model';
import { MvRatingInline } from '#/shared/provider/rating-inline';
import { VerifiedMark } from '#/shared/provider/verified-mark';
import { navigator } from '#/ui/navigator';
import { digits, t } from '#/ui/texts';

import { ProviderAvatar, ProviderPlace } from './provider-parts';

interface MapItemProps {
  provider: ProviderData;
  selected: boolean;
  /**
   * Called on a tap while the card isn't selected. The parent must then pass `selected` as true,
   * or the next tap calls this again instead of opening the page.
   */
  onSelect: (provider: ProviderData) => void;
}

/**
 * Card of a provider beside the map. The first tap shows where the provider is, the next one opens its page.
 */
export const NearbyProviderMapItemView = observer(function NearbyProviderMapItemView({
  provider,
  selected,
  onSelect,
}: MapItemProps) {
  // Counts that are missing are shown as 0, so both figures are drawn for each provider.
  const {
    id = '',
    companyName,
    verifiedBadge,
    subscribedServicesCount = 0,
    totalServiceServed = 0,
  } = provider;
  const open = () => navigator.to(pages.provider({ id }));
  return (
    <article
      className={`card relative p-3.5 ${selected ? 'outline-accent outline-2 -outline-offset-2' : ''}`}
    >
      <button
        type="button"
        aria-pressed={selected}
        onClick={() => (selected ? open() : onSelect(provider))}
        className="card-cover flex w-full gap-3 text-start"
      >
        <ProviderAvatar provider={provider} size={52} />
        <span className="min-w-0 flex-1 pe-7">
          <span className="flex items-center gap-1 font-bold">
            <span className="truncate">{companyName}</span>
            {verifiedBadge && <VerifiedMark />}
          </span>
          <span className="text-small">
            <MvRatingInline {...provider} />
          </span>
        </span>
      </button>
      <div className="my-2">
        <ProviderPlace provider={provider} />
      </div>
      <dl className="grid grid-cols-2 gap-2 text-center">
        <Figure value={subscribedServicesCount} label={t('services')} />
        <Figure value={totalServiceServed} label={t('services_provided')} />
      </dl>
      <FavoriteIconWidget provider={provider} className="absolute end-1 top-1 z-1" />
    </article>
  );
});

/**
 * The label comes first in the markup, since a `dt` has to precede its `dd`, and
 * `flex-col-reverse` puts the number above it on the screen.
 */
const Figure = ({ value, label }: { value: number; label: string }) => (
  <div className="bg-soft flex flex-col-reverse rounded-lg py-1.5">
    <dt className="text-hint text-small">{label}</dt>
    <dd className="text-brand font-bold">{digits(value)}</dd>
  </div>
);
