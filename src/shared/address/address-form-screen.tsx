import { Maximize } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';

import { MapButton } from '#/shared/map/map-buttons';
import { PointMap } from '#/shared/map/point-map';
import { PointProblem } from '#/shared/map/point-summary';
import type { PlaceInZone } from '#/shared/place/map-point';
import type { Places } from '#/shared/place/places';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { StopSheet } from '#/ui/panels/stop-sheet';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { AddressDetails, ContactInfo } from './address-fields';
import type { AddressForm } from './address-form';
import type { AddressModel } from './address-model';

interface AddressFormScreenProps {
  form: AddressForm;
  /** Message above the fields. */
  notice?: ReactNode;
  places: Places;
  title: string;
  /** Text of the button that saves. */
  action: string;
  save: (address: AddressModel) => unknown;
  leave: () => void;
  /** Opens a larger map on a page of its own, and returns the place that the user picks there. */
  openLargeMap: (start: AddressModel) => Promise<PlaceInZone | undefined>;
}

/** Page with a map and the fields for an address and its contact person. */
export const AddressFormScreen = observer(function AddressFormScreen({
  form,
  notice,
  places,
  title,
  action,
  save,
  leave,
  openLargeMap,
}: AddressFormScreenProps) {
  const { picker } = form;
  const { point, camera } = picker;

  useEffect(() => {
    // Pick the initial position, unless the form was restored: then its point is on the map already.
    if (!form.picker.point.place) form.picker.begin();
    return () => form.dispose();
  }, [form]);

  // Saves the address if all fields are valid. Otherwise `Form` focuses the invalid field. On phones, this
  // also pulls up the sheet that contains the fields.
  const submit = () => {
    const address = form.read();
    return address && save(address);
  };

  const openLarge = async () => {
    const { latitude, longitude } = camera.target;
    const start =
      point.status === 'empty' ? {} : { ...point.place, lat: String(latitude), lon: String(longitude) };
    const place = await openLargeMap(start);
    if (place) picker.take(place);
  };

  const saveButton = (
    <Button type="submit" wide disabled={point.status !== 'ready'} busy={point.status === 'locating'}>
      {action}
    </Button>
  );
  const map = (
    <PointMap
      picker={picker}
      places={places}
      label={t('map_to_pick_from')}
      className="h-full"
      buttons={
        <MapButton label={t('full_screen')} onClick={() => void openLarge()}>
          <Maximize size={20} />
        </MapButton>
      }
    />
  );
  const isDesktop = layout.isDesktop;
  return (
    <Screen title={title} cards={isDesktop} bare={!isDesktop}>
      <Form send={submit} className="flex min-h-0 flex-1 flex-col">
        {isDesktop ? (
          <SideBySide map={map} form={form} notice={notice} onCancel={leave}>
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
              {notice}
              <AddressDetails form={form} />
              <ContactInfo form={form} />
            </div>
          </StopSheet>
        )}
      </Form>
    </Screen>
  );
});

interface SideBySideProps extends Pick<AddressFormScreenProps, 'form' | 'notice'> {
  map: ReactNode;
  onCancel: () => void;
  /** The save button. */
  children: ReactNode;
}

/** Layout for wide windows: the map beside the fields. */
const SideBySide = observer(function SideBySide({ map, form, notice, onCancel, children }: SideBySideProps) {
  return (
    <>
      <div className="grid grid-cols-2 gap-6">
        <section className="card flex flex-col gap-4 p-6">
          <h2 className="text-large font-medium">{t('select_from_map')}</h2>
          <div className="min-h-[570px] flex-1 overflow-hidden rounded-xl">{map}</div>
        </section>
        <section className="card flex flex-col gap-9 p-6">
          {notice}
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
