/*
 * Holds the pieces that the provider card and the page header share, so that both show a provider
 * alike. Each piece takes the whole provider and picks its own fields; the badge and the place
 * draw nothing if they have no text.
 */
import { Award, MapPin, Medal, Sparkles } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { CSSProperties } from 'react';

import { SharedImages } from '#/shared/images/pictures';
import type { ProviderData } from '#/shared/provider/provider-model';
import { Chip } from '#/ui/chip';
import { Picture } from '#/ui/pictures/picture';
import { translate, type WordAfter } from '#/ui/texts';

import { mvDistanceText } from './distance';

interface PartProps {
  provider: ProviderData;
}

interface AvatarProps extends PartProps {
  /**
   * Width and height in px. The dot scales with it: 24% of 84 px is about 20 px.
   */
  size: number;
}

/** Logo of a provider. A green dot means that it takes bookings now. */
export const ProviderAvatar = ({ provider: { logoFullPath, serviceAvailability }, size }: AvatarProps) => (
  <span
    className="relative block size-(--avatar) shrink-0"
    style={{ '--avatar': `${size}px` } as CSSProperties}
  >
    <Picture
      src={logoFullPath}
      alt=""
      placeholder={SharedImages.userPlaceHolder}
      className="border-line size-full rounded-full border"
    />
    {serviceAvailability && (
      <span className="border-card bg-accent absolute end-0 bottom-0 size-[24%] rounded-full border-2" />
    )}
  </span>
);

/**
 * Levels with a look of their own; others get the medal. The `satisfies` clause makes the compiler
 * reject a key outside the `mv_level_` texts.
 */
const levels = {
  top_rated: { Icon: Award, tone: 'warning' },
  new: { Icon: Sparkles, tone: 'success' },
} as const satisfies Partial<Record<WordAfter<'mv_level_'>, object>>;

export const MvLevelBadge = observer(function MvLevelBadge({ provider: { level, levelLabel } }: PartProps) {
  const key = `mv_level_${level}`;
  const known = translate(key);
  // Getting the key itself back means that there is no text for this level. The provider's own
  // label is next, then the raw level, and `||` also skips an empty label.
  const name = known === key ? levelLabel || level : known;
  if (!name) return null;
  // The cast only satisfies the compiler: `level` can be a value that isn't in `levels`, which is
  // why the fallback is needed.
  const { Icon, tone } = levels[level as keyof typeof levels] ?? { Icon: Medal, tone: 'info' };
  return (
    <Chip tone={tone} icon={<Icon size={13} aria-hidden />}>
      {name}
    </Chip>
  );
});

interface PlaceProps extends PartProps {
  /** Number of lines that a long address may take. */
  lines?: 1 | 2;
}

/** Address and distance of a provider. A long address is cut off, the distance never. */
export const ProviderPlace = observer(function ProviderPlace({ provider, lines = 1 }: PlaceProps) {
  const { companyAddress } = provider;
  const distance = mvDistanceText(provider);
  if (!companyAddress && !distance) return null;
  return (
    <p className="text-small text-hint flex items-center gap-1.5">
      <MapPin size={15} className="shrink-0" aria-hidden />
      {companyAddress && <span className={lines === 1 ? 'truncate' : 'line-clamp-2'}>{companyAddress}</span>}
      {companyAddress && distance && <span aria-hidden>·</span>}
      {distance && <span className="shrink-0">{distance}</span>}
    </p>
  );
});
