import { observer } from 'mobx-react-lite';

import { PriceConverter } from '#/shared/money/price-converter';
import { digits } from '#/ui/texts';

import type { ItemService } from './booking-model';
import { variantOf } from './variant';

type Line = Pick<ItemService, 'serviceName' | 'serviceCost' | 'quantity' | 'variantKey'> &
  Partial<Pick<ItemService, 'service'>>;

/** Booked services with variation, quantity and price. */
export const ServiceLines = observer(function ServiceLines({
  lines = [],
}: {
  lines: readonly Line[] | undefined;
}) {
  return lines.map((line, index) => {
    const { serviceName, serviceCost = 0, quantity = 1 } = line;
    return (
      // Lines have no id, and a service can be listed in several variations, so the index is the key.
      // oxlint-disable-next-line react/no-array-index-key
      <div key={index} className="flex items-baseline justify-between gap-4">
        <dt className="min-w-0">
          <span className="font-medium wrap-anywhere">{serviceName}</span>
          <span className="text-hint text-small block">
            {[variantOf(line), `${PriceConverter.exactly(serviceCost)} × ${digits(quantity)}`]
              .filter(Boolean)
              .join(' · ')}
          </span>
        </dt>
        <dd dir="ltr" className="shrink-0 font-medium">
          {PriceConverter.exactly(serviceCost * quantity)}
        </dd>
      </div>
    );
  });
});
