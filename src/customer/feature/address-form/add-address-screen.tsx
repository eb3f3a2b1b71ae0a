/*
 * Lets a customer enter or change an address, by fields and by a point on a map. One form object
 * holds the fields and the point picker, and the map, the field groups and the save button all
 * work on it. Wide windows put map and fields side by side; narrow ones lay a sheet with the
 * fields over the map. Submitting reads the form, saves the address and leaves the page only if
 * saving succeeded. The map can also be opened as a page of its own, whose result goes back into
 * the picker.
 */
import { Maximize } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';

import { LocationController } from '#/customer/feature/location/location-controller';
import { pages } from '#/customer/pages';
import { AddressDetails, ContactInfo } from '#/shared/address/address-fields';
import type { AddressForm } from '#/shared/address/address-form';
import type { AddressModel } from '#/shared/address/address-model';
import { MapButton } from '#/shared/map/map-buttons';
import { PointMap } from '#/shared/map/point-map';
import type { PointPicker } from '#/shared/map/point-picker';
import { PointProblem } from '#/shared/map/point-summary';
import type { PlaceInZone } from '#/shared/place/map-point';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/focus-first-error';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { StopSheet } from '#/ui/stop-sheet';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { openAddressForm } from './open-address-form';
import { saveAddress } from './save-address';

interface AddAddressScreenProps {
  /** "checkout" when the address is for a booking. */
  page?: string;
  /** The address to change. */
  data?: AddressModel;
}

/** The form for a new address, or for one that changes. */
export default observer(function AddAddressScreen({ page, data: edited }: AddAddressScreenProps) {
  const fromCheckout = page === 'checkout';
  const layer = useLayer();
  // The initialiser runs once per mount, so typed values survive re-rendering, and a later change
  // of the props doesn't replace the form.
  const [form] = useState(() => openAddressForm(edited, fromCheckout));
  const [saving, setSaving] = useState(false);
  const element = useRef<HTMLFormElement>(null);
  const { point } = form.picker;

  useEffect(() => {
    form.picker.begin();
    // The form lives as long as the screen and must be disposed of with it.
    return () => form.dispose();
  }, [form]);

  // A form that was opened by a link has no page below it.
  const leave = () => {
    // With no page below, home replaces everything, but only while this layer is still open: a
    // save that finishes after the screen was closed must not move the user.
    if (navigator.canGoBack) layer.close();
    else if (layer.open) navigator.replaceAll('/');
  };
  const save = async () => {
    const address = form.read();
    // No address means that a field isn't valid. Nothing is sent, and the customer is taken to the
    // first error.
    if (!address) {
      // The focus also opens the sheet.
      focusFirstError(element.current);
      return;
    }
    setSaving(true);
    try {
      // A falsy result keeps the page open with everything that was entered, so the customer can
      // try again.
      if (await saveAddress(address, { edited, fromCheckout })) leave();
    } finally {
      // Also runs if saving throws; otherwise the button would stay busy for good.
      setSaving(false);
    }
  };

  // The button shows as busy while the point is being located too, and it can be pressed only once
  // the point is ready.
  const isBusy = saving || point.status === 'locating';
  const saveButton = (
    <Button type="submit" wide disabled={point.status !== 'ready'} busy={isBusy}>
      {t(edited ? 'update_address' : 'save_location')}
    </Button>
  );
  // Both layouts show this same map with the same picker, so the chosen point doesn't depend on
  // the window's width.
  const map = <FormMap picker={form.picker} fromCheckout={fromCheckout} />;
  const isDesktop = layout.isDesktop;
  return (
    <Screen title={t(edited ? 'update_address' : 'add_new_address')} cards={isDesktop} bare={!isDesktop}>
      <form
        ref={element}
        noValidate
        className="flex min-h-0 flex-1 flex-col"
        onSubmit={(event) => {
          // Without this, the browser would submit the form itself and load the page anew, losing
          // the entries.
          event.preventDefault();
          void save();
        }}
      >
        {isDesktop ? (
          <SideBySide map={map} form={form} onCancel={leave}>
            {saveButton}
          </SideBySide>
        ) : (
          <StopSheet
            behind={map}
            footer={
              <div className="p-4">
                <PointProblem point={point} />
                {saveButton}
              </div>
            }
          >
            <div className="flex flex-col gap-6 px-4 pb-6">
              <AddressDetails form={form} />
              <ContactInfo form={form} />
            </div>
          </StopSheet>
        )}
      </form>
    </Screen>
  );
});

const FormMap = observer(function FormMap({
  picker,
  fromCheckout,
}: {
  picker: PointPicker;
  fromCheckout: boolean;
}) {
  const { point, camera } = picker;
  const openLarge = async () => {
    const { latitude, longitude } = camera.target;
    // The camera's coordinates come last and override those of the place, so the large map opens
    // where the small one points at the moment of the press. They become strings, as lat and lon
    // are texts. With no point yet, the large map gets no starting place.
    const start =
      point.status === 'empty' ? {} : { ...point.place, lat: String(latitude), lon: String(longitude) };
    const address = pages.pickMap({ page: 'add-address', checkout: fromCheckout, start });
    // Waits until the map page is closed. If it closes without a place, the picker keeps its
    // point.
    const place = await navigator.to<PlaceInZone>(address).result;
    if (place) picker.take(place);
  };
  return (
    <PointMap
      picker={picker}
      places={find(LocationController).places}
      label={t('map_to_pick_from')}
      className="h-full"
      buttons={
        <MapButton label={t('full_screen')} onClick={() => void openLarge()}>
          <Maximize size={20} />
        </MapButton>
      }
    />
  );
});

interface SideBySideProps {
  map: ReactNode;
  form: AddressForm;
  onCancel: () => void;
  /** The button that saves. */
  children: ReactNode;
}

/** Wide windows have room for the map beside the fields. */
const SideBySide = observer(function SideBySide({ map, form, onCancel, children }: SideBySideProps) {
  // All of this is rendered inside the screen's form element, so the save button passed as
  // children submits it even from the row below the cards.
  return (
    <>
      <div className="grid grid-cols-2 gap-6">
        <section className="card flex flex-col gap-4 p-6">
          <h2 className="text-large font-medium">{t('select_from_map')}</h2>
          <div className="min-h-[570px] flex-1 overflow-hidden rounded-xl">{map}</div>
        </section>
        <section className="card flex flex-col gap-9 p-6">
          <AddressDetails form={form} />
          <ContactInfo form={form} />
        </section>
      </div>
      <div className="flex items-center justify-end gap-4 py-6">
        <PointProblem point={form.picker.point} />
        <Button look="soft" className="w-50" onClick={onCancel}>
          {t('cancel')}
        </Button>
        <div className="w-50">{children}</div>
      </div>
    </>
  );
});
