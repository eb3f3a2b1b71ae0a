/*
 * Asks what to do about an address without services and acts on the answer. The dialog component
 * only closes its layer with a value; the function that opened it waits for that value and does
 * the saving or navigating.
 */
import { observer } from 'mobx-react-lite';

import { LocationController } from '#/customer/feature/location/location-controller';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import type { AddressModel } from '#/shared/address/address-model';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Tells customers that the address they have just chosen has no services, and offers to change back. */
export async function openServiceNotAvailable(previous: AddressModel) {
  // The two answers are also the type of useLayer in the component below, so a new answer must be
  // added in both places.
  const dialog = navigator.dialog<'goes back' | 'looks around'>(<ServiceNotAvailableDialog />, {
    title: t('services_are_not_available'),
    icon: <img src={Images.notAvailableIcon} alt="" className="size-14" />,
  });
  const answer = await dialog.result;
  const locations = find(LocationController);
  // The button for staying closes without a value, so it ends in the last branch and the new
  // address is kept. Going back is awaited, so the caller continues only after the previous
  // address has been handled.
  if (answer === 'goes back')
    await locations.saveAddressAndNavigate(previous, { fromAddressDialog: true, showDialog: false });
  else if (answer === 'looks around') navigator.to(pages.serviceArea({}));
  else locations.setZoneContinue(false);
}

const ServiceNotAvailableDialog = observer(function ServiceNotAvailableDialog() {
  const layer = useLayer<'goes back' | 'looks around'>();
  return (
    <div className="px-5 pt-2 pb-4 text-center">
      <p className="text-hint text-pretty">{t('there_are_no_services')}</p>
      <div className="mt-6 flex flex-wrap-reverse gap-3 *:flex-1 *:basis-32">
        <Button look="soft" onClick={() => layer.close('goes back')}>
          {t('dont_change')}
        </Button>
        <Button onClick={() => layer.close()}>{t('stay_at_new_place')}</Button>
      </div>
      <button type="button" className="link mt-3 min-h-11 px-3" onClick={() => layer.close('looks around')}>
        {t('view_available_areas')}
      </button>
    </div>
  );
});
