/*
 * Renders links that leave the app in a new tab, after passing each URL through safeLink.
 * StoreBadges builds its two badges on Outside, so a store without a usable URL drops out by
 * itself while the other stays.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { configuration } from '#/customer/api/configuration';
import { Images } from '#/customer/images';
import { safeLink } from '#/platform/links';

interface OutsideProps {
  link: string | undefined;
  /**
   * Read out as the link's label, which is why the pictures inside can have an empty alt.
   */
  name: string;
  className?: string;
  children: ReactNode;
}

/** Link to another web site. Shows nothing if the URL isn't safe to open. */
export function Outside({ link, name, className, children }: OutsideProps) {
  const address = safeLink(link);
  if (!address) return null;
  return (
    <a href={address} target="_blank" rel="noopener noreferrer" aria-label={name} className={className}>
      {children}
    </a>
  );
}

export const StoreBadges = observer(function StoreBadges() {
  const { appUrlPlaystore, appUrlAppstore } = configuration();
  return (
    <div className="flex flex-wrap gap-3">
      <StoreBadge link={appUrlPlaystore} picture={Images.playStoreIcon} name="Google Play" />
      <StoreBadge link={appUrlAppstore} picture={Images.appStoreIcon} name="App Store" />
    </div>
  );
});

/**
 * Everything except picture goes on to Outside. The className after the spread replaces one passed
 * in.
 */
const StoreBadge = ({ picture, ...link }: Omit<OutsideProps, 'children'> & { picture: string }) => (
  <Outside {...link} className="rounded-lg outline-white">
    <img src={picture} alt="" className="h-11" />
  </Outside>
);
