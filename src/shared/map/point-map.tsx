import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { PlaceField } from '#/shared/place/place-field';
import type { Places } from '#/shared/place/places';

import { LocateButton, ZoomButtons } from './map-buttons';
import { type MapArea, MapView } from './map-view';
import type { PointPicker } from './point-picker';

interface PointMapProps {
  picker: PointPicker;
  places: Places;
  /** Purpose of the map, for screen readers. */
  label: string;
  areas?: readonly MapArea[];
  landmarks?: readonly MapArea[];
  className?: string;
  /** Additional buttons, above the usual ones. */
  buttons?: ReactNode;
}

/** A map with a fixed pin to pick a point. Its search and buttons make it usable without dragging the map. */
export const PointMap = observer(function PointMap({ picker, places, buttons, ...map }: PointMapProps) {
  const { point, camera } = picker;
  return (
    <MapView {...map} camera={camera} pin={point.status === 'locating' ? 'busy' : 'still'}>
      <div className="absolute inset-x-3 top-3 z-10 mx-auto max-w-xl">
        <PlaceField places={places} onChoose={(suggestion) => void picker.choose(suggestion)} />
      </div>
      {/* A low map shows its buttons in several columns. A map under 200 px has no room for them. */}
      <div className="pointer-events-none absolute end-3 top-18 bottom-[calc(12px+var(--covered,0px))] flex flex-col flex-wrap-reverse content-start items-end justify-end gap-2 *:pointer-events-auto [@container(height<200px)]:hidden">
        {buttons}
        <ZoomButtons camera={camera} />
        <LocateButton busy={picker.isAskingDevice} onClick={() => void picker.locate()} />
      </div>
    </MapView>
  );
});
