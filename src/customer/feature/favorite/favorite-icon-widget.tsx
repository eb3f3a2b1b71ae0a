import { Heart } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import type { ProviderData } from '#/shared/provider/provider-model';
import type { Service } from '#/shared/service/service-model';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { askToRemove } from './ask-to-remove';
import { askToSignIn } from './ask-to-sign-in';
import { MyFavoriteController } from './my-favorite-controller';

interface FavoriteIconProps {
  service?: Service | undefined;
  /** Used instead of `service` if both are given. */
  provider?: ProviderData | undefined;
  /** Whether a tap asks before it removes the favourite, as in the lists of favourites. */
  confirmRemoval?: boolean;
  disabled?: boolean;
  /** Whether the heart lies on a picture and needs its own background. */
  raised?: boolean;
  className?: string;
}

/** Heart button that adds a service or a provider to the favourites, or removes it. */
export const FavoriteIconWidget = observer(function FavoriteIconWidget({
  service,
  provider,
  confirmRemoval = false,
  disabled = false,
  raised = false,
  className = '',
}: FavoriteIconProps) {
  const { services, providers } = find(MyFavoriteController);
  const [taps, setTaps] = useState(0);
  const favorites = provider ? providers : services;
  const entry = provider ?? service ?? {};
  const name = provider ? provider.companyName : service?.name;
  const isFavorite = morvaneSession.isLoggedIn && favorites.has(entry);

  const press = () => {
    setTaps(taps + 1);
    if (!morvaneSession.isLoggedIn) askToSignIn();
    else if (confirmRemoval) void askToRemove({ service, provider });
    else void favorites.toggle(entry);
  };

  return (
    <button
      type="button"
      aria-label={name ? `${t('favorite')}: ${name}` : t('favorite')}
      aria-pressed={isFavorite}
      disabled={disabled}
      onClick={press}
      className={`grid size-11 place-items-center rounded-full ${className}`}
    >
      <span className={`grid size-8 place-items-center rounded-full ${raised ? 'bg-card shadow-sm' : ''}`}>
        <Heart
          key={taps}
          size={18}
          aria-hidden
          className={`${taps > 0 ? 'pulse-once' : ''} ${isFavorite ? 'text-danger fill-current' : 'text-ink/70'}`}
        />
      </span>
    </button>
  );
});
