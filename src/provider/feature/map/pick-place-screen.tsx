/*
 * Lets the user choose a point on a map and hands it back as the result of the layer.
 * `placePicker` builds the state once, `PointMap` and `PointFoot` work on it, and `pick` ends the
 * page with the chosen place.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { PointMap } from '#/shared/map/point-map';
import { PointFoot } from '#/shared/map/point-summary';
import type { PlaceInZone } from '#/shared/place/map-point';
import { useLayer } from '#/ui/layer';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { businessPlace } from './business-place';
import { type KnownPlace, placePicker } from './place-picker';

interface PickPlaceProps {
  start?: KnownPlace | undefined;
  /** Whether to pick the place of the business or of a customer. */
  of?: 'business' | 'customer' | undefined;
}

/** Map to pick a place. The page closes with that place as its result. */
export default observer(function PickPlaceScreen({ start, of = 'business' }: PickPlaceProps) {
  const layer = useLayer<PlaceInZone>();
  // Built in the initializer, so rerenders keep the same picker and a later change of `start` has
  // no effect.
  const [{ picker, places }] = useState(() => placePicker(start));
  const { point } = picker;

  useEffect(() => {
    // Looks for the device's position only if `begin` returns false; nothing waits for the result.
    if (!picker.begin()) void picker.locate({ quietly: true });
  }, [picker]);

  const pick = (place: PlaceInZone) => {
    // A customer's address leaves `businessPlace` untouched, so it can't end up in the business
    // form.
    if (of === 'business') businessPlace.picked = place;
    layer.close(place);
  };
  return (
    <Screen title={t(of === 'customer' ? 'customer_address' : 'where_is_your_business')} width={1200} bare>
      <PointMap picker={picker} places={places} label={t('map_to_pick_from')} className="min-h-40 flex-1" />
      <PointFoot point={point} button={t('pick_address')} onPick={pick} />
    </Screen>
  );
});
