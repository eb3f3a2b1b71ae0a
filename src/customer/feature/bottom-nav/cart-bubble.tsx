import { observer } from 'mobx-react-lite';
import { type MouseEvent, type PointerEvent, useEffect, useRef, useState } from 'react';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { CartWidget } from '#/customer/feature/cart/cart-widget';
import { pages } from '#/customer/pages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

const size = 58;
/** From here on a press is a drag. */
const slack = 6;
const gap = 8;
/** Its corner stays this far above the lower edge. */
const lowest = 198;

interface Grip {
  /** From the bubble's corner to the finger. */
  x: number;
  y: number;
  startX: number;
  startY: number;
  moved: boolean;
}

/** How far up or down the bubble has to go to leave in sight what the keyboard is at. */
function wayAround(bubble: HTMLElement) {
  const frame = bubble.parentElement;
  const focused = document.activeElement;
  if (!frame || !focused?.matches(':focus-visible') || !frame.contains(focused)) return 0;
  const origin = bubble.offsetParent?.getBoundingClientRect();
  const left = bubble.offsetLeft + (origin?.left ?? 0);
  const top = bubble.offsetTop + (origin?.top ?? 0);
  const box = focused.getBoundingClientRect();
  const isClear =
    box.right < left || box.left > left + size || box.bottom < top - gap || box.top > top + size + gap;
  if (isClear) return 0;
  const [up, down] = [box.top - gap - size - top, box.bottom + gap - top];
  const hasRoomAbove = top + up > gap;
  const hasRoomBelow = top + down < innerHeight - lowest;
  if (hasRoomAbove && (-up <= down || !hasRoomBelow)) return up;
  return hasRoomBelow ? down : 0;
}

/** Leads to a cart that holds something, from wherever the customer has dragged it. */
export const CartBubble = observer(function CartBubble() {
  const { length } = find(CartController).cartList;
  const [place, setPlace] = useState<{ x: number; y: number }>();
  const [dragged, setDragged] = useState(false);
  const [aside, setAside] = useState(0);
  const grip = useRef<Grip>(undefined);
  const bubble = useRef<HTMLButtonElement>(null);

  useEffect(() => {
    const makeWay = () => {
      const { current } = bubble;
      // Whoever reaches for it finds it where it is.
      if (current && current !== document.activeElement) setAside(wayAround(current));
    };
    addEventListener('focusin', makeWay);
    addEventListener('scroll', makeWay, true);
    return () => {
      removeEventListener('focusin', makeWay);
      removeEventListener('scroll', makeWay, true);
    };
  }, []);

  if (length === 0) return null;

  const take = (event: PointerEvent<HTMLElement>) => {
    const { left, top } = event.currentTarget.getBoundingClientRect();
    const { clientX: startX, clientY: startY } = event;
    grip.current = { x: startX - left, y: startY - top, startX, startY, moved: false };
    event.currentTarget.setPointerCapture(event.pointerId);
  };
  const drag = (event: PointerEvent<HTMLElement>) => {
    const held = grip.current;
    // On a wide window it stays in its place while the page scrolls.
    const box = (event.currentTarget.offsetParent ?? document.body).getBoundingClientRect();
    if (!held || !event.buttons) return;
    held.moved ||= Math.hypot(event.clientX - held.startX, event.clientY - held.startY) > slack;
    if (!held.moved) return;
    setDragged(true);
    setAside(0);
    setPlace({ x: event.clientX - held.x - box.left, y: event.clientY - held.y - box.top });
  };
  const open = ({ detail: clicks }: MouseEvent) => {
    // The end of a drag is no tap. A keyboard doesn't drag.
    if (clicks === 0 || !grip.current?.moved) navigator.to(pages.cart({}));
    grip.current = undefined;
  };

  const x = place ? `${place.x}px` : `100% - ${size + 15}px`;
  const y = place ? `${place.y}px` : '62%';
  return (
    <button
      ref={bubble}
      type="button"
      aria-label={`${t('cart')}: ${digits(length)}`}
      onPointerDown={take}
      onPointerMove={drag}
      onPointerUp={() => setDragged(false)}
      onPointerCancel={() => setDragged(false)}
      onClick={open}
      style={{
        width: size,
        height: size,
        translate: `0 ${aside}px`,
        // Never below the tabs nor beyond an edge, however the window changes.
        left: `clamp(0px, ${x}, 100% - ${size}px)`,
        top: `clamp(var(--safe-top) + 8px, ${y}, 100% - ${lowest}px)`,
      }}
      className={`bg-filled text-on-primary desktop:fixed absolute z-10 grid touch-none place-items-center rounded-full select-none ${dragged ? 'shadow-primary/45 shadow-[0_4px_20px]' : 'shadow-primary/30 shadow-[0_4px_12px] transition-[box-shadow,translate]'}`}
    >
      <CartWidget size={26} />
    </button>
  );
});
