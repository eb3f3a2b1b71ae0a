import { observer } from 'mobx-react-lite';
import { type ComponentType, useEffect, useRef, useState } from 'react';

import { focusTopPage } from './focus-top-page';
import { LayerContext } from './layer-context';
import { type Layer, navigator } from './navigator';
import { PageBoundary } from './page-boundary';
import { showWhole } from './show-whole';

/** In a wide window the menu opens page over page, and hundreds of them would slow each tap down. */
const pagesDrawn = 20;

/** Draws the navigator's stack. */
export const Stage = observer(function Stage() {
  const { layers, leaving, pages, topPage } = navigator;
  useEffect(() => {
    addEventListener('focusin', showWhole);
    return () => removeEventListener('focusin', showWhole);
  }, []);
  return (
    <>
      {pages.map((page, index) => (
        <PageFrame
          key={page.id}
          page={page}
          covered={page !== topPage}
          deep={index < pages.length - pagesDrawn}
          free={page === layers.at(-1) && leaving.length === 0}
        />
      ))}
      <PanelHost />
    </>
  );
});

interface PageFrameProps {
  page: Layer;
  /** Another page shows. */
  covered: boolean;
  /** So many pages lie over it that it isn't drawn until it shows again. It is open all the same. */
  deep: boolean;
  /** Nothing lies over it, nor is on its way out. */
  free: boolean;
}

function PageFrame({ page, covered, deep, free }: PageFrameProps) {
  const frame = useRef<HTMLDivElement>(null);
  const focused = useRef<Element | null>(null);
  const places = useRef<readonly Place[]>([]);
  // Pages that came back from the browser's history are first drawn when they are uncovered.
  const [seen, setSeen] = useState(!covered);
  if (!covered && !seen) setSeen(true);
  if (deep && seen) setSeen(false);
  useEffect(() => {
    if (!deep) return;
    navigator.renew(page);
    focused.current = null;
    places.current = [];
  }, [deep, page]);

  useEffect(() => {
    const element = frame.current;
    if (covered || !element) return undefined;
    const back = focused.current;
    let next = 0;
    if (back instanceof HTMLElement && element.contains(back)) back.focus({ preventScroll: true });
    // At the start nothing has the focus yet, and taking it now would have the page laid out once more.
    else if (document.activeElement === document.body) next = requestAnimationFrame(focusTopPage);
    else if (!element.contains(document.activeElement)) element.focus({ preventScroll: true });
    const remember = () => {
      focused.current = document.activeElement;
      places.current = placesOf(focused.current);
    };
    element.addEventListener('focusin', remember);
    return () => {
      cancelAnimationFrame(next);
      element.removeEventListener('focusin', remember);
    };
  }, [covered]);

  // What moves on a covered page would never come to its end, and have the browser draw empty pictures all the time.
  useEffect(() => {
    if (!covered) return undefined;
    const moving = frame.current?.getAnimations({ subtree: true }) ?? [];
    for (const each of moving) {
      if (each instanceof CSSTransition) each.finish();
      else each.playbackRate = 0;
    }
    return () => {
      for (const each of moving) each.playbackRate = 1;
    };
  }, [covered]);

  // What had the focus may have been deleted, or done its work, also while a question lay over it: the focus stays at
  // that place, not at the top.
  useEffect(() => {
    const element = frame.current;
    if (!free || !element) return undefined;
    let next = 0;
    const stay = () => {
      cancelAnimationFrame(next);
      next = requestAnimationFrame(() => {
        const isLost = document.activeElement === document.body && focused.current?.isConnected === false;
        if (isLost) restAt(places.current);
      });
    };
    stay();
    element.addEventListener('focusout', stay);
    return () => {
      cancelAnimationFrame(next);
      element.removeEventListener('focusout', stay);
    };
  }, [free]);

  return (
    <div
      ref={frame}
      tabIndex={-1}
      inert={covered}
      // What gets the focus doesn't hide behind the bars.
      className="bg-page text-ink absolute inset-0 flex scroll-pt-18 scroll-pb-22 flex-col overflow-x-hidden overflow-y-auto overscroll-contain outline-none"
      // Not `display: none`: coming back would lay the whole page out again.
      style={covered ? { visibility: 'hidden', contentVisibility: 'hidden' } : undefined}
      // Some have no address, but the focus finds them all.
      data-page={page.address ?? ''}
    >
      {seen && (
        <LayerContext.Provider value={page}>
          <PageBoundary>{page.view}</PageBoundary>
        </LayerContext.Provider>
      )}
    </div>
  );
}

/** Never on a button: a second Enter would press it. Nor on what has nothing to read out. */
function canRest(place: Element | undefined): place is HTMLElement {
  if (!(place instanceof HTMLElement) || !place.textContent || place.matches('a, button, input, textarea'))
    return false;
  if (place.tabIndex < 0) place.tabIndex = -1;
  return true;
}

type Place = readonly [around: Element, index: number];

/** Where an element stands: in what, and after how many others; the same of all around it. */
function placesOf(element: Element | null) {
  const places: Place[] = [];
  for (let at = element; at?.parentElement; at = at.parentElement)
    places.push([at.parentElement, [...at.parentElement.children].indexOf(at)]);
  return places;
}

/** Focuses what stands at that place now, or what is around it. */
function restAt(places: readonly Place[]) {
  const left = places.filter(([around]) => around.isConnected);
  left
    .flatMap(([around, index]) => [around.children[index], around])
    .find(canRest)
    ?.focus({ preventScroll: true });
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
        ({ Panels } = await import('#/ui/panels/panels'));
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
