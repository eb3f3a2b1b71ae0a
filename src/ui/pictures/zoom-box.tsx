/*
 * Turns touches, mouse, wheel and keys into one zoom state, which is drawn as a CSS transform
 * around the picture. Handlers compute a wanted zoom from the current one and pass it through
 * `change`, which pulls it back inside the box; only a reset with 0 sets the state directly.
 * Offsets and pointer positions are both in px from the middle of the box, so they can be combined
 * without conversion. Pointers that are down are kept in a ref, because each move needs the
 * previous position at once, without a render.
 */
import { type KeyboardEvent, type PointerEvent, useEffect, useEffectEvent, useRef, useState } from 'react';

import { Picture } from './picture';
import { fitted, keepInside, type Point, type Zoom, zoomAt } from './zoom';

interface ZoomBoxProps {
  src: string;
  alt: string;
  /** Called when the user enlarges the picture, and when it has its normal size again. */
  onZoom?: (isZoomed: boolean) => void;
  className?: string;
}

/**
 * Factor for one press of + or −. A double tap uses twice this value, so it enlarges to 3.
 */
const step = 1.5;
/**
 * The picture moves against the arrow: ArrowLeft shifts it right, which reveals more of its left
 * side.
 */
const moves: Record<string, Point> = {
  ArrowLeft: { x: 1, y: 0 },
  ArrowRight: { x: -1, y: 0 },
  ArrowUp: { x: 0, y: 1 },
  ArrowDown: { x: 0, y: -1 },
};

/** Picture that the user can enlarge with two fingers, a double tap, the mouse wheel, or the keys + − 0. */
export function ZoomBox({ src, alt, onZoom, className = 'size-full' }: ZoomBoxProps) {
  const box = useRef<HTMLDivElement>(null);
  const [zoom, setZoom] = useState(fitted);
  const [isHeld, setHeld] = useState(false);
  const fingers = useRef(new Map<number, Point>());
  const isZoomed = zoom.scale > 1;

  const change = (to: (now: Zoom) => Zoom) => {
    const element = box.current;
    const image = element?.querySelector('img');
    // Until the picture has loaded, its natural width is 0, and the fit in `keepInside` would
    // divide by it.
    if (!element || !image?.naturalWidth) return;
    const { clientWidth: width, clientHeight: height } = element;
    const picture = { width: image.naturalWidth, height: image.naturalHeight };
    // The updater form lets several events before one render build on each other instead of on an
    // outdated zoom.
    setZoom((now) => keepInside(to(now), picture, { width, height }));
  };

  const fromMiddle = ({ clientX, clientY }: { clientX: number; clientY: number }): Point => {
    const { left, top, width, height } = box.current?.getBoundingClientRect() ?? new DOMRect();
    return { x: clientX - left - width / 2, y: clientY - top - height / 2 };
  };

  const tell = useEffectEvent((isZoomed: boolean) => onZoom?.(isZoomed));
  // Also runs after the first render, so `onZoom` starts with false.
  useEffect(() => tell(isZoomed), [isZoomed]);

  const turn = useEffectEvent((event: WheelEvent) => {
    // Lets the wheel scroll the page if the picture already has its smallest size.
    if (!isZoomed && event.deltaY > 0) return;
    event.preventDefault();
    // Browsers report a trackpad pinch as a wheel event with `ctrlKey` and small deltas, hence the
    // higher speed. Without it, a `deltaY` of -100 enlarges by exp(0.2), about 1.22.
    const speed = event.ctrlKey ? 0.01 : 0.002;
    change((now) => zoomAt(now, fromMiddle(event), now.scale * Math.exp(-event.deltaY * speed)));
  });
  useEffect(() => {
    const element = box.current;
    if (!element) return undefined;
    const listener = (event: WheelEvent) => turn(event);
    // React's own wheel listeners are passive, where `preventDefault` has no effect, so this one
    // is added by hand.
    element.addEventListener('wheel', listener, { passive: false });
    return () => element.removeEventListener('wheel', listener);
  }, []);

  const take = (event: PointerEvent) => {
    fingers.current.set(event.pointerId, fromMiddle(event));
    // Capturing keeps the moves and the release coming when the pointer leaves the box.
    box.current?.setPointerCapture(event.pointerId);
    setHeld(true);
  };
  const drag = (event: PointerEvent) => {
    const before = fingers.current.get(event.pointerId);
    // A mouse also sends moves while no button is down; those have no entry here.
    if (!before) return;
    const now = fromMiddle(event);
    const other = [...fingers.current].find(([id]) => id !== event.pointerId)?.[1];
    fingers.current.set(event.pointerId, now);
    // With two fingers the picture follows their middle, which moves half as far as the one finger
    // in this event.
    const moved = other ? 0.5 : 1;
    // Fingers going from 100 to 110 px apart enlarge by 1.1. The minimum of 1 prevents a division
    // by zero.
    const spread = other ? distance(now, other) / Math.max(1, distance(before, other)) : 1;
    const middle = other ? { x: (now.x + other.x) / 2, y: (now.y + other.y) / 2 } : now;
    change(({ scale, x, y }) => {
      const shifted = { scale, x: x + (now.x - before.x) * moved, y: y + (now.y - before.y) * moved };
      return zoomAt(shifted, middle, scale * spread);
    });
  };
  const letGo = ({ pointerId }: PointerEvent) => {
    fingers.current.delete(pointerId);
    setHeld(fingers.current.size > 0);
  };

  const press = (event: KeyboardEvent) => {
    const { key } = event;
    const move = moves[key];
    if (key === '+' || key === '=') change((now) => zoomAt(now, { x: 0, y: 0 }, now.scale * step));
    else if (key === '-') change((now) => zoomAt(now, { x: 0, y: 0 }, now.scale / step));
    else if (key === '0') setZoom(fitted);
    else if (move && isZoomed) change((now) => ({ ...now, x: now.x + move.x * 60, y: now.y + move.y * 60 }));
    else return;
    event.preventDefault();
  };

  return (
    // oxlint-disable-next-line jsx-a11y/no-static-element-interactions, jsx-a11y/no-noninteractive-element-interactions
    <div
      ref={box}
      role="group"
      aria-label={alt}
      // Focusable, so that it gets key events.
      // oxlint-disable-next-line jsx-a11y/no-noninteractive-tabindex
      tabIndex={0}
      onPointerDown={take}
      onPointerMove={drag}
      onPointerUp={letGo}
      onPointerCancel={letGo}
      onDoubleClick={(event) =>
        change((now) => (now.scale > 1 ? fitted : zoomAt(now, fromMiddle(event), step * 2)))
      }
      onKeyDown={press}
      className={`touch-none overflow-hidden bg-black outline-offset-[-3px] select-none ${isZoomed ? 'cursor-grab active:cursor-grabbing' : 'cursor-zoom-in'} ${className}`}
    >
      <div
        className={`size-full ${isHeld ? '' : 'transition-transform duration-150'}`}
        style={{ transform: `translate(${zoom.x}px, ${zoom.y}px) scale(${zoom.scale})` }}
      >
        <Picture urgent src={src} alt={alt} fit="contain" className="size-full bg-transparent!" />
      </div>
    </div>
  );
}

const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y);
