import { observer } from 'mobx-react-lite';

import { PriceConverter } from '#/shared/money/price-converter';
import { t } from '#/ui/texts';

import type { Service } from './service-model';

/** The lowest price of a service where the customer is, and the discount that makes it cheaper. */
export function priceOf(service: Service, fromCampaign = false) {
  const { variations, variationsAppFormat } = service;
  const rows = (fromCampaign ? variations : variationsAppFormat?.zoneWiseVariations) ?? [];
  const prices = rows.flatMap(({ price }) => price ?? []);
  const lowest = prices.length > 0 ? Math.min(...prices) : 0;
  const discount = PriceConverter.discountCalculation(service);
  const { discountAmount = 0, minPurchase = Infinity } = discount;
  return { lowest, discount, isReduced: discountAmount > 0 && minPurchase <= lowest };
}

/** "৳১,২০০ থেকে": the lowest price in few words, without decimals that say nothing. */
export function fromPrice(service: Service) {
  const { lowest, discount, isReduced } = priceOf(service);
  const price = PriceConverter.convertPrice(lowest, { discount: isReduced ? discount : undefined });
  return t('mv_home_from_price', { price: price.replace(/[.][0০]{2}(?![\d০-৯])/, '') });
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
