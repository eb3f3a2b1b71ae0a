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
  /** Its lower edge stands on the position. */
  readonly view: ReactNode;
}

export interface MapContent {
  camera: MapCamera;
  /** Says what the map is for, for a screen reader. */
  label: string;
  areas?: readonly MapArea[];
  /** Outlines that tell where one is while there are no map tiles; with tiles they stay away. */
  landmarks?: readonly MapArea[];
  markers?: readonly MapMarker[];
  /** The place in the middle is what matters: zooming keeps it there. */
  centred?: boolean;
}

interface MapViewProps extends MapContent {
  /** Puts a pin into the middle; a busy one waits for news about its place. */
  pin?: 'still' | 'busy' | undefined;
  className?: string;
  /** Buttons and fields above the map. */
  children?: ReactNode;
}

const drawing = () => import('./leaflet-map');

/**
 * A map that the user can move, by touch, mouse, or the arrow and plus and minus keys. What moves it or follows it holds
 * its camera.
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
