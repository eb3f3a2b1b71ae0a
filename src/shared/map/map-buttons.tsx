/*
 * Provides the buttons that lie on a map, all built on `MapButton`. Zooming goes straight to the
 * camera, while locating is left to the caller, who passes in both the action and the busy state.
 */
import { LocateFixed, Minus, Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Spinner } from '#/ui/status/spinner';
import { t } from '#/ui/texts';

import { closestZoom, type MapCamera } from './map-camera';

/**
 * The buttons stop at the limits that `LeafletMap` also sets for Leaflet: 0 and `closestZoom`.
 */
export const ZoomButtons = observer(function ZoomButtons({ camera }: { camera: MapCamera }) {
  return (
    <div className="bg-card shadow-card flex shrink-0 flex-col overflow-hidden rounded-xl">
      <MapButton
        label={t('zoom_in')}
        disabled={camera.zoom >= closestZoom}
        onClick={() => camera.zoomBy(1)}
        flat
      >
        <Plus size={20} />
      </MapButton>
      <MapButton label={t('zoom_out')} disabled={camera.zoom <= 0} onClick={() => camera.zoomBy(-1)} flat>
        <Minus size={20} />
      </MapButton>
    </div>
  );
});

/** Button that moves the map to the device's position. */
export const LocateButton = observer(function LocateButton({
  busy,
  onClick,
}: {
  /**
   * While this is true, a spinner replaces the icon and the button is disabled, so `onClick` can't
   * run twice at once.
   */
  busy: boolean;
  onClick: () => void;
}) {
  return (
    <MapButton label={t('my_location')} disabled={busy} onClick={onClick}>
      {busy ? <Spinner size={20} className="text-brand" /> : <LocateFixed size={20} />}
    </MapButton>
  );
});

interface MapButtonProps {
  label: string;
  onClick: () => void;
  disabled?: boolean;
  /** Whether the button has no background of its own, because it is in a group that has one. */
  flat?: boolean;
  children: ReactNode;
}

/**
 * The children are mere icons, so `label` has to name the button for screen readers and in the
 * tooltip. A flat button draws its outline inwards, because its group clips whatever overflows.
 */
export function MapButton({ label, onClick, disabled = false, flat = false, children }: MapButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      title={label}
      disabled={disabled}
      onClick={onClick}
      className={`text-brand grid size-11 place-items-center rounded-xl disabled:opacity-45 ${flat ? 'outline-offset-[-2px]' : 'bg-card shadow-card'}`}
    >
      {children}
    </button>
  );
}
