import { observer } from 'mobx-react-lite';

import { PriceConverter } from '#/shared/money/price-converter';

import type { Service } from './service-model';

/** The lowest price of a service where the customer is, and the discount that makes it cheaper. */
export function priceOf(service: Service, fromCampaign = false) {
  const { variations, variationsAppFormat } = service;
  const rows = (fromCampaign ? variations : variationsAppFormat?.zoneWiseVariations) ?? [];
  const lowest = rows.length > 0 ? Math.min(...rows.map(({ price = 0 }) => price)) : 0;
  const discount = PriceConverter.discountCalculation(service);
  const { discountAmount = 0, minPurchase = Infinity } = discount;
  return { lowest, discount, isReduced: discountAmount > 0 && minPurchase <= lowest };
}

interface ServicePriceProps {
  service: Service;
  fromCampaign?: boolean;
  className?: string;
}

export const ServicePrice = observer(function ServicePrice({
  service,
  fromCampaign,
  className = '',
}: ServicePriceProps) {
  const { lowest, discount, isReduced } = priceOf(service, fromCampaign);
  return (
    <span dir="ltr" className={`flex flex-wrap items-baseline gap-x-1.5 ${className}`}>
      <strong className="text-brand font-semibold">
        {PriceConverter.convertPrice(lowest, { discount: isReduced ? discount : undefined })}
      </strong>
      {isReduced && <s className="text-small text-hint">{PriceConverter.convertPrice(lowest)}</s>}
    </span>
  );
});
