/*
 * Draws one row of a list of places: icon, title, up to two hint lines and, for the chosen one, a
 * check mark with a text for screen readers. The address and the door both come from `place`, so a
 * caller can hand over an address model or plain text. The finished content then goes into a
 * button or a plain block, depending on whether the row can be selected.
 */
import { Check } from 'lucide-react';
import type { ReactNode } from 'react';

import type { AddressModel } from '#/shared/address/address-model';
import { doorOf } from '#/shared/booking/service-place';
import { t } from '#/ui/texts';

interface PlaceRowProps {
  icon: ReactNode;
  title: string;
  /**
   * When given, it wins over the address in `place`. Only undefined falls back to that address, so
   * an empty string leaves the line out.
   */
  text?: string | undefined;
  /** Address to show instead of `text`, with house and floor: flats in one house differ only in these. */
  place?: AddressModel | undefined;
  chosen?: boolean;
  onSelect?: (() => void) | undefined;
}

/** A place in a list. Long addresses are shown in full. */
export function PlaceRow({
  icon,
  title,
  place,
  text = place?.address,
  chosen = false,
  onSelect,
}: PlaceRowProps) {
  const door = doorOf(place);
  const content = (
    <>
      <span
        className={`grid size-10 shrink-0 place-items-center rounded-full ${chosen ? 'bg-filled text-on-primary' : 'bg-soft text-brand'}`}
      >
        {icon}
      </span>
      <span className="min-w-0 flex-1 wrap-anywhere">
        <span className="block font-medium">{title}</span>
        {text && <span className="text-hint text-small block">{text}</span>}
        {door && <span className="text-hint text-small block">{door}</span>}
      </span>
      {chosen && (
        <span className="text-accent shrink-0">
          <Check size={22} aria-hidden />
          <span className="sr-only">{t('you_are_here')}</span>
        </span>
      )}
    </>
  );
  const look = 'flex min-h-14 w-full min-w-0 flex-1 items-center gap-3 rounded-xl p-3 text-start';
  // Without a handler the row must not be a button, or keyboard users would stop at something that
  // does nothing.
  if (!onSelect) return <div className={look}>{content}</div>;
  return (
    <button type="button" className={`${look} hover:bg-hover`} onClick={onSelect}>
      {content}
    </button>
  );
}
