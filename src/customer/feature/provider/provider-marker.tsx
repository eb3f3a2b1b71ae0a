/*
 * Draws a provider's marker as a toggle button whose `aria-pressed` both announces the selection
 * and, through the `group-aria-pressed` classes, sets the size and color.
 */
import { memo } from 'react';

import { SharedImages } from '#/shared/images/pictures';
import type { ProviderData } from '#/shared/provider/provider-model';

interface MarkerProps {
  provider: ProviderData;
  selected: boolean;
  /**
   * Gets the provider's id, also when the marker is already selected, so any toggling is up to the
   * caller. Pass the same function on each render: a new one defeats `memo` and draws the marker
   * again.
   */
  onSelect: (id: string | undefined) => void;
}

/** Marker of a provider on a map. The selected one is larger and shows the name. */
export const ProviderMarker = memo(function ProviderMarker({ provider, selected, onSelect }: MarkerProps) {
  const { id, companyName, logoFullPath } = provider;
  return (
    <button
      type="button"
      aria-label={companyName}
      aria-pressed={selected}
      onClick={() => onSelect(id)}
      className="group pointer-events-auto flex flex-col items-center"
    >
      {selected && (
        <span className="text-small bg-card shadow-card text-ink mb-1 max-w-44 truncate rounded-lg px-2.5 py-1 font-medium">
          {companyName}
        </span>
      )}
      <img
        src={logoFullPath ?? SharedImages.userPlaceHolder}
        alt=""
        loading="lazy"
        className="border-accent bg-card group-aria-pressed:border-secondary size-11 rounded-full border-[3px] object-cover group-aria-pressed:size-14"
      />
      <span className="bg-accent group-aria-pressed:bg-secondary h-2 w-[3px]" />
    </button>
  );
});
