import { observer } from 'mobx-react-lite';

import { FormerPrice } from '#/shared/money/former-price';
import { PriceConverter } from '#/shared/money/price-converter';
import { side } from '#/shared/side/side';
import { richText } from '#/ui/rich-text';
import { t } from '#/ui/texts';

import { type Service, variationsIn } from './service-model';

/** Returns the discount of a service, and whether `price` is high enough to get it. */
function discountAt(price: number, service: Service) {
  const discount = PriceConverter.discountCalculation(service);
  const { discountAmount = 0, minPurchase = Infinity } = discount;
  return { discount, isReduced: discountAmount > 0 && minPurchase <= price };
}

/** Returns the lowest price of a service in the user's zone, and its discount. */
export function priceOf(service: Service, fromCampaign = false) {
  const isOfZone = side().role === 'customer' && !fromCampaign;
  const rows = isOfZone
    ? (service.variationsAppFormat?.zoneWiseVariations ?? [])
    : variationsIn(service, side().zone());
  const prices = rows.flatMap(({ price }) => price ?? []);
  const lowest = prices.length > 0 ? Math.min(...prices) : 0;
  return { lowest, ...discountAt(lowest, service) };
}

/** Returns the lowest price as a short text without ".00", such as "৳১,২০০ থেকে" (from ৳1,200). */
export function fromPrice(service: Service) {
  const { lowest, discount, isReduced } = priceOf(service);
  const price = PriceConverter.convertPrice(lowest, { discount: isReduced ? discount : undefined });
  return t('mv_home_from_price', { price: price.replace(/[.][0০]{2}(?![\d০-৯])/, '') });
}

/** Option to write the whole price: "12k" isn't exact enough for a service. */
const inFull = { isShowLongPrice: true };

interface ServicePriceProps {
  service: Service;
  fromCampaign?: boolean;
}

/** Lowest price of a service, with the price before the discount above it. */
export const ServicePrice = observer(function ServicePrice({ service, fromCampaign }: ServicePriceProps) {
  const { lowest, discount, isReduced } = priceOf(service, fromCampaign);
  const price = (
    <strong dir="ltr" className="text-large text-brand font-semibold whitespace-nowrap">
      {PriceConverter.convertPrice(lowest, { ...inFull, discount: isReduced ? discount : undefined })}
    </strong>
  );
  return (
    <p className="min-w-0">
      {isReduced && (
        <FormerPrice className="text-small block truncate">
          {PriceConverter.convertPrice(lowest, inFull)}
        </FormerPrice>
      )}
      <span className="text-small text-hint block truncate">
        {richText(t('mv_home_from_price'), { price })}
      </span>
    </p>
  );
});

interface VariationPriceProps {
  service: Service;
  price: number;
}

/** Price of one variation, with the price before the discount in front of it. */
export const VariationPrice = observer(function VariationPrice({ service, price }: VariationPriceProps) {
  const { discount, isReduced } = discountAt(price, service);
  return (
    <span dir="ltr" className="flex flex-wrap items-baseline gap-x-1.5">
      {isReduced && (
        <FormerPrice className="text-small">{PriceConverter.convertPrice(price, inFull)}</FormerPrice>
      )}
      <span className="text-brand font-medium wrap-anywhere">
        {PriceConverter.convertPrice(price, { ...inFull, discount: isReduced ? discount : undefined })}
      </span>
    </span>
  );
});
