/*
 * Leads the user through two sheets to add a service to a booking. The first sheet resolves with
 * the tapped service, which the second one needs to show its variations. There the user counts up
 * what is wanted, and `edit.add` receives the chosen variations in one call. Both sheets read
 * their state from the same `BookingEdit`: `services` for the list and `isPricing` for the busy
 * state.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { capitalised } from '#/shared/form/string-parser';
import { NoDataScreen } from '#/shared/images/no-data';
import { PriceConverter } from '#/shared/money/price-converter';
import type { Service, Variations as Variation } from '#/shared/service/service-model';
import { ServicePrice } from '#/shared/service/service-price';
import { variationSheet, Variations } from '#/shared/service/variation-sheet';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

import type { BookingEdit } from './booking-edit';

/** Opens a list of services that can be added to a booking, and then the variations of the chosen one. */
export async function openServicesToAdd(edit: BookingEdit) {
  // Not awaited, so the sheet opens at once and `Loaded` follows the state of the request inside
  // it.
  void edit.loadServices();
  const list = navigator.sheet<Service>(<ServiceList edit={edit} />, { title: t('add_service'), width: 780 });
  // Closing the list without a choice gives no service, and then the second sheet isn't opened.
  const service = await list.result;
  if (service)
    await navigator.sheet(<VariationList edit={edit} service={service} />, variationSheet(service)).result;
}

const ServiceList = observer(function ServiceList({ edit }: { edit: BookingEdit }) {
  const layer = useLayer<Service>();
  return (
    <div className="min-h-[50dvh] px-5 pt-2 pb-5">
      <Loaded load={edit.services}>
        {(services) =>
          services.length === 0 ? (
            <NoDataScreen text="no_services_found">{null}</NoDataScreen>
          ) : (
            <ul className="flex flex-col gap-2">
              {services.map((service) => (
                <li key={service.id}>
                  <button
                    type="button"
                    className="card hover:bg-hover flex w-full items-center gap-3 p-3 text-start"
                    onClick={() => layer.close(service)}
                  >
                    <Picture src={service.thumbnailFullPath} alt="" className="size-16 rounded-lg" />
                    <span className="min-w-0 flex-1">
                      <span className="line-clamp-2 font-medium">{service.name}</span>
                      <ServicePrice service={service} />
                    </span>
                  </button>
                </li>
              ))}
            </ul>
          )
        }
      </Loaded>
    </div>
  );
});

/**
 * Without a `variant` the name is made from the key: "two-rooms" becomes "two rooms" before it is
 * capitalised. With neither, the name is empty.
 */
const nameOf = ({ variant, variantKey = '' }: Variation) =>
  capitalised(variant ?? variantKey.replaceAll('-', ' '));

const VariationList = observer(function VariationList({
  edit,
  service,
}: {
  edit: BookingEdit;
  service: Service;
}) {
  const layer = useLayer();
  const { variations = [] } = service;
  // Holds one number per variation, matched by position. The order of `variations` therefore has
  // to stay the same while the sheet is open.
  const [counts, setCounts] = useState<readonly number[]>(() => variations.map(() => 0));
  // Works on the latest counts rather than those of the last render, so quick taps add up. A count
  // stops at 0: one more step down from 0 gives -1, which `Math.max` turns back into 0.
  const count = (index: number, by: number) =>
    setCounts((counts) => counts.map((one, position) => (position === index ? Math.max(0, one + by) : one)));
  const add = async () => {
    // Variations with a count of 0 are dropped: counts of [0, 2] send just the second variation,
    // with quantity 2. A variation without its own `serviceId` takes the id of the service.
    const wanted = variations.flatMap(({ variantKey, serviceId = service.id }, index) =>
      counts[index] ? { serviceId, variantKey, quantity: counts[index] } : [],
    );
    // If adding fails, the sheet stays open with its counts, so the user can try again.
    if (await edit.add(service, wanted)) layer.close();
  };
  return (
    <Variations
      busy={edit.isPricing}
      onChange={(index, increment) => count(index, increment ? 1 : -1)}
      lines={variations.map((variation, index) => ({
        key: variation.variantKey ?? '',
        name: nameOf(variation),
        price: <span dir="ltr">{PriceConverter.exactly(variation.price)}</span>,
        quantity: counts[index] ?? 0,
      }))}
    >
      <Button wide disabled={!counts.some(Boolean)} onClick={add}>
        {t('add_service')}
      </Button>
    </Variations>
  );
});
