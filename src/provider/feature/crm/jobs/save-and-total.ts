import { PriceConverter } from '#/shared/money/price-converter';
import { t } from '#/ui/texts';

import type { PriceDraft } from './price-draft';

/** "Save • ৳378": what the button of a form with prices says. */
export const saveAndTotal = (price: PriceDraft | undefined) =>
  `${t('save')} • ${PriceConverter.inFull(price?.totals.total)}`;
