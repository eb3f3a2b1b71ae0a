/*
 * Draws the pins of the maps as SVG. The pin in the middle of a map follows its camera: it appears
 * once a map is attached and is marked as lifted while the camera moves. The smaller pin stands
 * alone and shares the same head.
 */
import { observer } from 'mobx-react-lite';

import { Spinner } from '#/ui/status/spinner';

import type { MapCamera } from './map-camera';

/** Pin in the middle of a map, whose tip marks the picked place. It is lifted while the map moves. */
export const MapPin = observer(function MapPin({
  camera,
  busy = false,
}: {
  camera: MapCamera;
  /**
   * Replaces the dot in the head by a spinner, which waits until the map rests.
   */
  busy?: boolean;
}) {
  if (!camera.isDrawn) return null;
  return (
    <div className="map-pin" data-lifted={camera.moving || undefined} aria-hidden>
      <svg width="48" height="60" viewBox="0 0 48 60" overflow="visible">
        <ellipse cx="24" cy="59" rx="8" ry="3" fill="#000" opacity="0.2" />
        <line
          className="map-pin-line"
          x1="24"
          x2="24"
          y1="42"
          y2="58"
          stroke="var(--accent)"
          strokeWidth="3"
          strokeDasharray="0 5"
          strokeLinecap="round"
        />
        <g className="map-pin-head">
          <PinHead />
          {!busy && <circle cx="24" cy="22" r="5" fill="var(--secondary)" />}
        </g>
      </svg>
      {busy && !camera.moving && (
        <span className="absolute top-[13px] left-[15px]">
          <Spinner size={18} />
        </span>
      )}
    </div>
  );
});

const PinHead = () => (
  <>
    <path
      d="M24 59C18 49 4 38 4 22a20 20 0 0 1 40 0c0 16-14 27-20 37Z"
      fill="var(--accent)"
      stroke="#fff"
      strokeWidth="2"
    />
    <circle cx="24" cy="22" r="10" fill="#fff" />
  </>
);

/**
 * Scales the 48 by 60 drawing to 28 by 35, so the tip at y 59 lands at about 34.4, just above the
 * lower edge.
 */
export const PlacePin = () => (
  <svg width="28" height="35" viewBox="0 0 48 60" aria-hidden>
    <PinHead />
    <circle cx="24" cy="22" r="5" fill="var(--secondary)" />
  </svg>
);
