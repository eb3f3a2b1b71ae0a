import { observer } from 'mobx-react-lite';
import { type MouseEvent, type PointerEvent, useEffect, useRef, useState } from 'react';

import { CartController } from '#/customer/feature/cart/cart-controller';
import { CartWidget } from '#/customer/feature/cart/cart-widget';
import { pages } from '#/customer/pages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

const size = 58;
/** Distance in px from which a press counts as a drag. */
const dragThreshold = 6;
const gap = 8;
/** Smallest distance in px between the top of the bubble and the bottom of the page. */
const lowest = 198;

interface Grip {
  /** Distance in px from the bubble's upper left corner to the finger. */
  x: number;
  y: number;
  startX: number;
  startY: number;
  moved: boolean;
}

/**
 * Returns how many px the bubble must move down (or up, if negative) to uncover the element with keyboard
 * focus.
 */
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

/** Floating button to the cart, which the customer can drag. Hidden while the cart is empty. */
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
    // On wide windows the bubble is `position: fixed` and has no `offsetParent`, so use the body.
    const box = (event.currentTarget.offsetParent ?? document.body).getBoundingClientRect();
    if (!held || !event.buttons) return;
    held.moved ||= Math.hypot(event.clientX - held.startX, event.clientY - held.startY) > dragThreshold;
    if (!held.moved) return;
    setDragged(true);
    setAside(0);
    setPlace({ x: event.clientX - held.x - box.left, y: event.clientY - held.y - box.top });
  };
  const open = ({ detail: clicks }: MouseEvent) => {
    // A drag also ends with a click event, which must not open the cart. A click by keyboard has `detail` 0.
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
        // `clamp` keeps the bubble above the tabs and inside the window, whatever its size.
        left: `clamp(0px, ${x}, 100% - ${size}px)`,
        top: `clamp(var(--safe-top) + 8px, ${y}, 100% - ${lowest}px)`,
      }}
      className={`bg-filled text-on-primary desktop:fixed absolute z-10 grid touch-none place-items-center rounded-full select-none ${dragged ? 'shadow-primary/45 shadow-[0_4px_20px]' : 'shadow-primary/30 shadow-[0_4px_12px] transition-[box-shadow,translate]'}`}
    >
      <CartWidget size={26} />
    </button>
  );
});
