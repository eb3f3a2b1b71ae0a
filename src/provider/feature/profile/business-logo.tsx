import { initialsOf } from '#/ui/pictures/initials';
import { Picture } from '#/ui/pictures/picture';

import type { ProviderInfo } from './overview-model';

/** The sign of the business; without one the letters that its name begins with. */
export function BusinessLogo({ info, className }: { info: ProviderInfo; className: string }) {
  const letters = (
    <span className="text-brand text-over-large font-bold">{initialsOf(info.companyName ?? '') || '?'}</span>
  );
  return (
    <Picture src={info.logoFullPath} alt="" placeholder={letters} className={`rounded-full ${className}`} />
  );
}
