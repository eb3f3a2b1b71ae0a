import { observer } from 'mobx-react-lite';
import { type ComponentType, useEffect, useRef, useState } from 'react';

import { focusTopPage } from './focus-top-page';
import { LayerContext } from './layer-context';
import { type Layer, navigator } from './navigator';
import { PageBoundary } from './page-boundary';
import { showWhole } from './show-whole';

/** Number of pages that stay drawn. In wide windows, the menu could open hundreds, which would be slow. */
const pagesDrawn = 20;

/** All open pages and panels of the navigator. */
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
  /** Whether another page covers this one. */
  covered: boolean;
  /** Whether so many pages cover this one that it isn't drawn. It stays open, and is drawn when it shows. */
  deep: boolean;
  /** Whether no panel is open above the page, or still closing. */
  free: boolean;
}

function PageFrame({ page, covered, deep, free }: PageFrameProps) {
  const frame = useRef<HTMLDivElement>(null);
  const focused = useRef<Element | null>(null);
  const places = useRef<readonly Place[]>([]);
  // After a reload, covered pages are only drawn when they show for the first time.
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
    // At the start nothing has the focus. Setting it at once would make the browser lay out the page twice.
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

  // Animations on a covered page would never end, and make the browser draw empty frames all the time.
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

  // The focused element may be deleted, for example after a question about it. The focus then stays at that
  // place, and doesn't jump to the top of the page.
  useEffect(() => {
    const element = frame.current;
    if (!free || !element) return undefined;
    let next = 0;
    const stay = () => {
      cancelAnimationFrame(next);
      next = requestAnimationFrame(() => {
        const isLost = document.activeElement === document.body && focused.current?.isConnected === false;
        if (isLost) focusAt(places.current);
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
      // Scroll padding, so that the bars at top and bottom don't cover a focused element.
      className="bg-page text-ink absolute inset-0 flex scroll-pt-18 scroll-pb-22 flex-col overflow-x-hidden overflow-y-auto overscroll-contain outline-none"
      // Not `display: none`: the browser would lay out the whole page again when it shows.
      style={covered ? { visibility: 'hidden', contentVisibility: 'hidden' } : undefined}
      // Empty for pages without an address, since `focusTopPage()` looks for this attribute.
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

/**
 * Returns whether an element may get a lost focus. Not a button, which a second Enter would press, nor an
 * element without text to read out.
 */
function canRest(place: Element | undefined): place is HTMLElement {
  if (!(place instanceof HTMLElement) || !place.textContent || place.matches('a, button, input, textarea'))
    return false;
  if (place.tabIndex < 0) place.tabIndex = -1;
  return true;
}

type Place = readonly [around: Element, index: number];

/** Returns the position of an element (its parent and index), and those of all elements around it. */
function placesOf(element: Element | null) {
  const places: Place[] = [];
  for (let at = element; at?.parentElement; at = at.parentElement)
    places.push([at.parentElement, [...at.parentElement.children].indexOf(at)]);
  return places;
}

/** Focuses the element that is now at this position, or one around it. */
function focusAt(places: readonly Place[]) {
  const left = places.filter(([around]) => around.isConnected);
  left
    .flatMap(([around, index]) => [around.children[index], around])
    .find(canRest)
    ?.focus({ preventScroll: true });
}

let Panels: ComponentType | undefined;

/** All open dialogs and sheets. Their code is large, so it is loaded after the first screen. */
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
