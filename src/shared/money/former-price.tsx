import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

/** A price that no longer holds. Whoever listens doesn't hear that it is crossed out. */
export const FormerPrice = observer(function FormerPrice({
  className,
  children,
}: {
  className: string;
  children: string;
}) {
  return (
    <s dir="ltr" className={`text-hint ${className}`}>
      <span className="sr-only">{t('price_was')} </span>
      {children}
    </s>
  );
});
