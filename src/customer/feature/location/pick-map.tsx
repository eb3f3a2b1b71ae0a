import { observer } from 'mobx-react-lite';
import { useEffect, useMemo, useRef, useState } from 'react';

import { ServiceAreaController } from '#/customer/feature/service-area/service-area-controller';
import { outlineOf } from '#/customer/feature/service-area/zone-model';
import type { AddressModel } from '#/shared/address/address-model';
import { MapHelper } from '#/shared/map/map-helper';
import { mapTiles } from '#/shared/map/map-tiles';
import { PointMap } from '#/shared/map/point-map';
import { PointFoot } from '#/shared/map/point-summary';
import type { PlaceInZone } from '#/shared/place/map-point';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { LocationController } from './location-controller';
import { placePicker } from './place-picker';

interface PickMapProps {
  /** The address at which the map starts: by default the saved address, or else the device's position. */
  start?: AddressModel | undefined;
  /** The zone to outline on the map, which first shows the whole zone. */
  zoneId?: string | undefined;
  fromCheckout?: boolean | undefined;
  pickLabel: TextKey;
  onPick: (place: PlaceInZone) => void;
}

/** Map to pick a point in a zone: by moving the map under the pin, by search, or by the device's position. */
export const PickMap = observer(function PickMap({
  start,
  zoneId,
  fromCheckout,
  pickLabel,
  onPick,
}: PickMapProps) {
  const locations = find(LocationController);
  const areas = find(ServiceAreaController);
  const [picker] = useState(() => placePicker({ start, fromCheckout }));
  const { point, camera } = picker;

  const known = areas.zoneList.value;
  const drawnZone = zoneId ? known?.find(({ id }) => id === zoneId) : undefined;
  const outline = useMemo(() => (drawnZone ? outlineOf(drawnZone) : []), [drawnZone]);
  const drawnAreas = useMemo(() => [{ key: 'zone', outline }], [outline]);
  const hasOutline = outline.length > 2;
  const waitsForZone = zoneId !== undefined && !hasOutline && !known && !areas.zoneList.failed;

  useEffect(() => {
    if (zoneId || !mapTiles) areas.needZoneList();
  }, [areas, zoneId]);

  // Position the map only once: when the zones are loaded again, the customer may be moving the map.
  const begun = useRef(false);
  useEffect(() => {
    if (waitsForZone || begun.current) return;
    begun.current = true;
    if (hasOutline) camera.fit(MapHelper.boundsFromLatLngList(outline));
    else if (!picker.begin()) void picker.locate({ quietly: true });
  }, [picker, camera, waitsForZone, hasOutline, outline]);

  return (
    <div className="flex min-h-0 flex-1 flex-col">
      <PointMap
        picker={picker}
        places={locations.places}
        label={t('map_to_pick_from')}
        areas={hasOutline ? drawnAreas : undefined}
        landmarks={areas.polygons}
        className="min-h-40 flex-1"
      />
      <PointFoot point={point} button={t(pickLabel)} onPick={onPick} />
    </div>
  );
});
