import { observer } from 'mobx-react-lite';
import { type ComponentType, useEffect, useRef, useState } from 'react';

import { LayerContext } from './layer-context';
import { type Layer, navigator } from './navigator';
import { PageBoundary } from './page-boundary';

/** Draws the navigator's stack. */
export const Stage = observer(function Stage() {
  const { pages, topPage } = navigator;
  return (
    <>
      {pages.map((page) => (
        <PageFrame key={page.id} page={page} covered={page !== topPage} />
      ))}
      <PanelHost />
    </>
  );
});

function PageFrame({ page, covered }: { page: Layer; covered: boolean }) {
  const frame = useRef<HTMLDivElement>(null);
  const focused = useRef<Element | null>(null);
  // Pages that came back from the browser's history are first drawn when they are uncovered.
  const [seen, setSeen] = useState(!covered);
  if (!covered && !seen) setSeen(true);

  useEffect(() => {
    const element = frame.current;
    if (covered || !element) return undefined;
    const back = focused.current;
    if (back instanceof HTMLElement && element.contains(back)) back.focus({ preventScroll: true });
    else if (!element.contains(document.activeElement)) element.focus({ preventScroll: true });
    let wayOn: (Element | null)[] = [];
    const remember = () => {
      focused.current = document.activeElement;
      wayOn = afterAndAround(focused.current);
    };
    // What had the focus may have been deleted, or done its work: the focus stays at that place, not at the top.
    const stay = () =>
      requestAnimationFrame(() => {
        const isLost = document.activeElement === document.body && focused.current?.isConnected === false;
        if (isLost && navigator.layers.at(-1) === page) wayOn.find(canRest)?.focus({ preventScroll: true });
      });
    element.addEventListener('focusin', remember);
    element.addEventListener('focusout', stay);
    return () => {
      element.removeEventListener('focusin', remember);
      element.removeEventListener('focusout', stay);
    };
  }, [covered, page]);

  return (
    <div
      ref={frame}
      tabIndex={-1}
      inert={covered}
      // What gets the focus doesn't hide behind the bars.
      className="bg-page text-ink absolute inset-0 flex scroll-pt-18 scroll-pb-22 flex-col overflow-x-hidden overflow-y-auto overscroll-contain outline-none"
      // Not `display: none`: coming back would lay the whole page out again.
      style={covered ? { visibility: 'hidden', contentVisibility: 'hidden' } : undefined}
      data-page={page.address}
    >
      {seen && (
        <LayerContext.Provider value={page}>
          <PageBoundary>{page.view}</PageBoundary>
        </LayerContext.Provider>
      )}
    </div>
  );
}

/** Never on a button: a second Enter would press it. */
function canRest(place: Element | null): place is HTMLElement {
  if (!(place instanceof HTMLElement) || !place.isConnected || place.matches('a, button, input, textarea'))
    return false;
  if (place.tabIndex < 0) place.tabIndex = -1;
  return true;
}

/** What follows an element and what it stands in, from the nearest on. */
function afterAndAround(element: Element | null) {
  const way: (Element | null)[] = [];
  for (let at = element; at; at = at.parentElement) way.push(at.nextElementSibling, at.parentElement);
  return way;
}

let Panels: ComponentType | undefined;

/** Dialogs and sheets are a third of the first download, so their code follows when the first screen stands. */
const PanelHost = observer(function PanelHost() {
  const [, redraw] = useState(0);
  const wanted = navigator.layers.some((layer) => layer.kind !== 'page');

  useEffect(() => {
    if (Panels) return undefined;
    let timer: ReturnType<typeof setTimeout>;
    let gone = false;
    const load = async () => {
      try {
        ({ Panels } = await import('./panels'));
        if (!gone) redraw((count) => count + 1);
      } catch {
        if (!gone) timer = setTimeout(() => void load(), 2000);
      }
    };
    if (wanted) void load();
    else timer = setTimeout(() => void load(), 1500);
    return () => {
      gone = true;
      clearTimeout(timer);
    };
  }, [wanted]);

  return Panels ? <Panels /> : null;
});
