import { initialsOf } from '#/ui/pictures/initials';
import { Picture } from '#/ui/pictures/picture';

import type { ProviderInfo } from './overview-model';

/** Logo of the business, or the initials of its name when it has none. */
export function BusinessLogo({ info, className }: { info: ProviderInfo; className: string }) {
  const letters = (
    <span className="text-brand text-over-large font-bold">{initialsOf(info.companyName ?? '') || '?'}</span>
  );
  return (
    <Picture src={info.logoFullPath} alt="" placeholder={letters} className={`rounded-full ${className}`} />
  );
}
