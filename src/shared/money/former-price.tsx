import { observer } from 'mobx-react-lite';

import { t } from '#/ui/texts';

/**
 * Old price, crossed out. Screen readers don't mention the crossing out, so they read "was" before the price.
 */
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
