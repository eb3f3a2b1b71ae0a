/*
 * Draws the zones that the shared controller has loaded; it doesn't load them itself, so the page
 * around it must. Outlines come from the controller, while the name markers are worked out here
 * from the zones and the current zoom.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { defaultPosition } from '#/customer/feature/location/location-controller';
import type { Position } from '#/platform/position';
import { middleOf, pixelsBetween } from '#/shared/map/geometry';
import { ZoomButtons } from '#/shared/map/map-buttons';
import { MapCamera } from '#/shared/map/map-camera';
import { PlacePin } from '#/shared/map/map-pin';
import { MapView } from '#/shared/map/map-view';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { ServiceAreaController } from './service-area-controller';
import { outlineOf, type ZoneModel } from './zone-model';

/** All zones on one map, each with its outline and its name. */
export const AreaMap = observer(function AreaMap({ className }: { className: string }) {
  const areas = find(ServiceAreaController);
  const [camera] = useState(() => new MapCamera(defaultPosition(), { zoom: 4 }));
  const zones = areas.zoneList.value ?? [];

  // The map moves only if the zones have changed, not after each reload.
  const shown = zones.map(({ id }) => id).join(' ');
  // The joined ids only trigger the effect, since mapBound reads the outlines from the controller.
  // While the string is empty, as before the zones are loaded, the camera stays at its default
  // position.
  useEffect(() => {
    if (shown) areas.mapBound(camera);
  }, [areas, camera, shown]);

  const markers = placesOf(zones, camera.zoom).map(({ position, names }) => ({
    key: names.join(' '),
    position,
    view: <AreaMarker names={names} />,
  }));
  return (
    <MapView
      camera={camera}
      label={t('our_services_areas')}
      areas={areas.polygons}
      markers={markers}
      className={className}
    >
      <div className="absolute end-3 bottom-6">
        <ZoomButtons camera={camera} />
      </div>
    </MapView>
  );
});

interface NamedPlace {
  position: Position;
  names: string[];
}

/** Returns the centres of the zones. Zones whose names would overlap share one marker. */
function placesOf(zones: readonly ZoneModel[], zoom: number) {
  const places: NamedPlace[] = [];
  for (const zone of zones) {
    const position = middleOf(outlineOf(zone));
    // A zone for which no middle is found gets no marker.
    if (!position) continue;
    const near = places.find((place) => {
      // The distance is in pixels at this zoom, so zones that share a marker can separate when the
      // customer zooms in.
      const [right, down] = pixelsBetween(place.position, position, zoom);
      return Math.abs(right) < 110 && Math.abs(down) < 70;
    });
    if (near) near.names.push(zone.name ?? '');
    else places.push({ position, names: [zone.name ?? ''] });
  }
  return places;
}

function AreaMarker({ names }: { names: readonly string[] }) {
  return (
    <>
      <span className="text-small bg-card shadow-card text-ink mb-1 max-w-44 rounded-lg px-2.5 py-1 text-center font-medium">
        {names.map((name) => (
          <span key={name} className="line-clamp-2 wrap-anywhere">
            {name}
          </span>
        ))}
      </span>
      <PlacePin />
    </>
  );
}
