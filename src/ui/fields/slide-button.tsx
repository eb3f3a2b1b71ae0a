import { ChevronsRight } from 'lucide-react';
import { type PointerEvent, useRef, useState } from 'react';

import { Spinner } from '#/ui/status/spinner';

interface SlideButtonProps {
  children: string;
  /**
   * Called with `true` if the user has slid the knob, and with `false` after a tap or a key press. These may
   * be accidents, so ask the user first.
   */
  onConfirm: (isSure: boolean) => unknown;
  busy?: boolean;
}

const knob = 48;

/**
 * Button for actions that must not happen by accident: the user slides its knob to the side, or presses it
 * and confirms.
 */
export function SlideButton({ children, onConfirm, busy = false }: SlideButtonProps) {
  const pull = useRef<{ from: number; room: number; sign: number; way: number }>(undefined);
  const wasPulled = useRef(false);
  const [way, setWay] = useState(0);
  const [held, setHeld] = useState(false);

  const grasp = (event: PointerEvent<HTMLElement>) => {
    if (busy || event.button !== 0) return;
    const { currentTarget, pointerId, clientX } = event;
    currentTarget.setPointerCapture(pointerId);
    const sign = getComputedStyle(currentTarget).direction === 'rtl' ? -1 : 1;
    pull.current = { from: clientX, room: currentTarget.clientWidth - knob - 8, sign, way: 0 };
    setHeld(true);
  };
  const move = ({ clientX }: PointerEvent) => {
    const { current } = pull;
    if (!current) return;
    current.way = Math.max(0, Math.min((clientX - current.from) * current.sign, current.room));
    setWay(current.way);
  };
  const letGo = () => {
    const { current } = pull;
    if (!current) return;
    resetKnob();
    wasPulled.current = current.way >= 8;
    if (current.way > current.room / 2) onConfirm(true);
  };
  const resetKnob = () => {
    pull.current = undefined;
    setHeld(false);
    setWay(0);
  };

  return (
    <button
      type="button"
      aria-disabled={busy || undefined}
      aria-busy={busy}
      onPointerDown={grasp}
      onPointerMove={move}
      onPointerUp={letGo}
      onPointerCancel={resetKnob}
      onClick={(event) => {
        // Ignores the click event at the end of a slide. Keys and screen readers also send a click, with
        // `detail` 0.
        if (!busy && (event.detail === 0 || !wasPulled.current)) onConfirm(false);
      }}
      className="border-line bg-soft relative flex min-h-14 w-full touch-none items-center justify-center overflow-hidden rounded-lg border px-14 py-2 font-medium select-none"
    >
      <span className={`text-brand transition-opacity ${held && way > knob ? 'opacity-40' : ''}`}>
        {children}
      </span>
      <span
        aria-hidden
        style={{ insetInlineStart: 3 + way, width: knob }}
        className={`bg-filled text-on-primary absolute inset-y-[3px] grid place-items-center rounded-lg ${held ? '' : 'transition-[inset-inline-start] duration-200'}`}
      >
        {busy ? (
          <Spinner size={20} className="text-current" />
        ) : (
          <ChevronsRight size={24} className="rtl:-scale-x-100" />
        )}
      </span>
    </button>
  );
}
