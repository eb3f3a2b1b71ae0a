interface Box {
  readonly top: number;
  readonly bottom: number;
  readonly left: number;
  readonly right: number;
}

const taps =
  'a[href], button:enabled, input, select, textarea, label, .card-link, .bottom-bar, ' +
  ['button', 'option', 'tab', 'switch', 'checkbox', 'radio', 'slider', 'menuitem']
    .map((role) => `[role="${role}"]`)
    .join();
const mainTaps = 'header, .bottom-bar, .button';
const gap = 8;

/**
 * Returns the `top` in px at which a message covers nothing that can be tapped. If there is no such place,
 * the message may cover rows and fields, but no buttons or bars.
 */
export function freeTop(card: HTMLElement, from: 'top' | 'bottom') {
  const panel = [...document.querySelectorAll('[data-panel][data-open]')].at(-1);
  const layer = panel ?? document.querySelector('[data-page]:not([inert])') ?? document.body;
  const way = panel ? distanceLeft(panel) : { x: 0, y: 0 };
  const boxAtRest = (element: Element): Box => {
    const { top, bottom, left, right } = boxOf(element);
    return { top: top - way.y, bottom: bottom - way.y, left: left - way.x, right: right - way.x };
  };
  const within = (selector: string) => [...layer.querySelectorAll(selector)].map(boxAtRest).filter(isSmall);
  const others = [...document.querySelectorAll('[data-message]')]
    .filter((other) => other !== card)
    .map(boxOf);
  const { left, right } = boxOf(card);
  const { offsetTop: start, offsetHeight: height } = card;

  const besides = (boxes: readonly Box[]) => {
    const inWay = [...boxes, ...others].filter((box) => box.left < right && box.right > left);
    let top = start;
    for (;;) {
      const hit = inWay.find((box) => box.top < top + height && box.bottom > top);
      if (!hit) return top;
      top = from === 'top' ? hit.bottom + gap : hit.top - gap - height;
      if (top < gap || top + height > innerHeight - gap) return undefined;
    }
  };
  return (
    (panel && besides([boxAtRest(panel)])) ?? besides(within(taps)) ?? besides(within(mainTaps)) ?? start
  );
}

const boxOf = (element: Element): Box => element.getBoundingClientRect();

/**
 * Returns how far an opening panel still has to slide, in px. `freeTop` needs this to place pop-up messages
 * beside the open panel.
 */
function distanceLeft(panel: Element) {
  const { m41: x, m42: y } = new DOMMatrixReadOnly(getComputedStyle(panel).transform);
  return { x, y };
}

/** Returns whether pop-up messages should avoid covering this box. */
const isSmall = ({ top, bottom }: Box) => bottom > top && bottom - top < innerHeight / 2;
