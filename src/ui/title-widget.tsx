import { observer } from 'mobx-react-lite';

import { PageLink } from './page-link';
import { t } from './texts';

interface TitleProps {
  children: string;
  /** URL of the page behind the "See all" link. */
  seeAll?: string | false | undefined;
  className?: string;
}

/** Heading of a section, with an optional "See all" link. */
export const TitleWidget = observer(function TitleWidget({ children, seeAll, className = '' }: TitleProps) {
  return (
    <div className={`flex min-h-11 items-center justify-between gap-3 ${className}`}>
      <h2 className="text-extra-large min-w-0 font-bold">{children}</h2>
      {seeAll && (
        <PageLink
          to={seeAll}
          label={`${t('see_all')}: ${children}`}
          className="link text-large flex min-h-11 shrink-0 items-center"
        >
          {t('see_all')}
        </PageLink>
      )}
    </div>
  );
});
