/*
 * Tells the customer what has changed since an earlier booking, before it is booked again. The
 * records describe the answer about availability: one flag for the provider and one entry for each
 * service. For a missing provider there is a plain question; for changed services there is a sheet
 * whose title, rows and buttons all follow from the flags of the entries. The sheet doesn't fill
 * the cart itself but calls the `rebook` function that it was given.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import type { ItemService } from '#/shared/booking/booking-model';
import { variantOf } from '#/shared/booking/variant';
import { FormerPrice } from '#/shared/money/former-price';
import { PriceConverter } from '#/shared/money/price-converter';
import { amount, flag01, many, type Of, record, text } from '#/shared/records/record';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

/**
 * Both prices are for one unit, so neither can be read as the total of a line with a larger
 * quantity.
 */
const Services = record({
  serviceId: text,
  serviceName: text,
  variantKey: text,
  /** Current price of one unit; `bookingServiceUnitCost` is its price in the earlier booking. */
  serviceUnitCost: amount,
  bookingServiceUnitCost: amount,
  isAvailable: flag01,
  isPriceChanged: flag01,
});
/** The response has no names of service variations; they are in `service`, from the earlier booking. */
type Services = Of<typeof Services> & Pick<ItemService, 'service'>;

/** Whether the provider and the services of an earlier booking are still available. */
export const Availability = record({ isProviderAvailable: flag01, services: many(Services) });

/**
 * Has no action of its own: the result of `confirm` goes back to the caller, which must act on it.
 */
export const askForAnotherProvider = () =>
  confirm({
    picture: Images.providerNotAvailable,
    title: t('provider_not_available'),
    description: t('the_provider_who_previously'),
    yes: t('yes_continue'),
  });

/**
 * Shows which services are gone or have a new price. `rebook` puts the available services into the cart; if
 * it returns false, the sheet stays open.
 */
export const openServiceUnavailable = (services: readonly Services[], rebook: () => Promise<boolean>) =>
  navigator.sheet(<ServiceUnavailableDialog services={services} rebook={rebook} />, {
    title: t(titleOf(services)),
    width: 550,
  }).result;

/**
 * Picks the title from the flags of all services. If none is gone, it speaks of prices. If one is
 * gone and any has a new price, it asks to review the changes; if one is gone and no price
 * changed, it speaks only of missing services.
 */
function titleOf(services: readonly Services[]) {
  // Only an explicit false means gone, as in `Now`, so a service without the flag doesn't count as
  // missing here.
  if (services.every(({ isAvailable }) => isAvailable !== false)) return 'some_services_price';
  return services.some(({ isPriceChanged }) => isPriceChanged)
    ? 'please_review_the_changes'
    : 'some_services_are_not';
}

interface ChangesProps {
  services: readonly Services[];
  rebook: () => Promise<boolean>;
}

/**
 * If at least one service is available, the customer can cancel or go on; otherwise only a button
 * to close remains, since nothing could go into the cart. Going on waits for `rebook` and closes
 * the sheet only if it returns true. The row keys join service and variant, because one service
 * can be in the list with several variants.
 */
const ServiceUnavailableDialog = observer(function ServiceUnavailableDialog({
  services,
  rebook,
}: ChangesProps) {
  const layer = useLayer();
  return (
    <div className="px-5 pt-1 pb-6">
      <ul className="divide-line divide-y">
        {services.map((service) => (
          <li key={`${service.serviceId} ${service.variantKey}`} className="flex items-center gap-4 py-3">
            <div className="min-w-0 flex-1">
              <p className="font-medium wrap-anywhere">{service.serviceName}</p>
              <p className="text-small text-hint">{variantOf(service)}</p>
            </div>
            <Now {...service} />
          </li>
        ))}
      </ul>
      <div className="mt-5 flex gap-3 *:flex-1">
        {services.some(({ isAvailable }) => isAvailable) ? (
          <>
            <Button look="soft" onClick={() => layer.close()}>
              {t('cancel')}
            </Button>
            <Button onClick={async () => (await rebook()) && layer.close()}>{t('yes_continue')}</Button>
          </>
        ) : (
          <Button onClick={() => layer.close()}>{word('done')}</Button>
        )}
      </div>
    </div>
  );
});

/**
 * Right side of a row: what the service costs now, or that it is gone.
 */
const Now = observer(function Now(service: Services) {
  const { isAvailable, isPriceChanged, serviceUnitCost, bookingServiceUnitCost } = service;
  // Comes before the prices, so a service that is gone shows no price even if its price has
  // changed too.
  if (isAvailable === false) return <span className="text-danger">{t('not_available_now')}</span>;
  // With a price of 100 then and 120 now, this shows 100 as the former price and 120 in bold.
  // Without the flag, only the current price appears.
  return (
    <span dir="ltr" className="shrink-0 text-end">
      {isPriceChanged && (
        <FormerPrice className="me-2">{PriceConverter.exactly(bookingServiceUnitCost)}</FormerPrice>
      )}
      <b>{PriceConverter.exactly(serviceUnitCost)}</b>
    </span>
  );
});
