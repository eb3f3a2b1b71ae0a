import './map.css';
import type { ReactNode } from 'react';

import type { Position } from '#/platform/position';
import { Fetched } from '#/ui/fetched';

import type { MapCamera } from './map-camera';
import { MapPin } from './map-pin';

export interface MapArea {
  readonly key: string;
  readonly outline: readonly Position[];
}

export interface MapMarker {
  readonly key: string;
  readonly position: Position;
  /** Content of the marker. The middle of its lower edge is at `position`. */
  readonly view: ReactNode;
}

export interface MapContent {
  camera: MapCamera;
  /** Purpose of the map, for screen readers. */
  label: string;
  areas?: readonly MapArea[];
  /** Areas to outline on the placeholder map that is shown without map tiles. */
  landmarks?: readonly MapArea[];
  markers?: readonly MapMarker[];
  /** Whether zooming keeps the middle of the map in place, instead of the point under the mouse or fingers. */
  centred?: boolean;
}

interface MapViewProps extends MapContent {
  /** Pin in the middle of the map. A "busy" pin shows a spinner while the address under it is loading. */
  pin?: 'still' | 'busy' | undefined;
  className?: string;
  /** Buttons and fields on top of the map. */
  children?: ReactNode;
}

const drawing = () => import('./leaflet-map');

/**
 * A map that the user can move by touch, mouse or keyboard. Through its `camera`, other code can move the map
 * and read its position.
 */
export function MapView({ pin, className = 'h-80', children, ...content }: MapViewProps) {
  return (
    <div className={`map ${className}`}>
      <div className="absolute inset-0 flex">
        <Fetched load={drawing} values={{ ...content, centred: Boolean(pin) }} waiting={null} />
      </div>
      {pin && <MapPin camera={content.camera} busy={pin === 'busy'} />}
      {children}
    </div>
  );
}
