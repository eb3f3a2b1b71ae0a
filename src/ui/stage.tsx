import { observer } from 'mobx-react-lite';
import { type ComponentType, useEffect, useRef, useState } from 'react';

import { focusTopPage } from './focus-top-page';
import { LayerContext } from './layer-context';
import { type Layer, navigator } from './navigator';
import { PageBoundary } from './page-boundary';
import { showWhole } from './show-whole';

/**
 * Number of pages that stay drawn. In wide windows, users can open hundreds through the menu, and drawing all
 * would be slow.
 */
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
  /**
   * Whether so many pages cover this one that it is no longer drawn. It is drawn again when the user comes
   * back to it.
   */
  deep: boolean;
  /** Whether the page is on top, and no panel above it is still closing. */
  free: boolean;
}

function PageFrame({ page, covered, deep, free }: PageFrameProps) {
  const frame = useRef<HTMLDivElement>(null);
  const focused = useRef<Element | null>(null);
  const places = useRef<readonly Place[]>([]);
  // After a reload, a covered page isn't drawn until the user goes back to it.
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
    // Focuses the page if nothing has the focus, as at the start. Waits for the next frame, or the browser
    // would lay out the page twice.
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

  // Stops the animations of a covered page. They can't be seen, but the browser would draw frames for them
  // all the time.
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

  // Focuses a nearby element if the focused one is removed, for example after the user has deleted an item.
  // Otherwise the focus would jump to the top of the page.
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
      // Not `display: none`, because the browser would lay out the whole page again when the user comes back.
      style={covered ? { visibility: 'hidden', contentVisibility: 'hidden' } : undefined}
      // Pages without a URL get an empty attribute, because `focusTopPage()` looks for it.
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
 * Returns whether an element may get the focus after the focused one was removed. Excludes buttons, which a
 * second press of Enter would click, and elements without text to read out.
 */
function canRest(place: Element | undefined): place is HTMLElement {
  if (!(place instanceof HTMLElement) || !place.textContent || place.matches('a, button, input, textarea'))
    return false;
  if (place.tabIndex < 0) place.tabIndex = -1;
  return true;
}

type Place = readonly [around: Element, index: number];

/** Returns the position (parent and index) of an element, and of each element around it. */
function placesOf(element: Element | null) {
  const places: Place[] = [];
  for (let at = element; at?.parentElement; at = at.parentElement)
    places.push([at.parentElement, [...at.parentElement.children].indexOf(at)]);
  return places;
}

/** Focuses an element near a removed one: the element that is now at its position, or else one around it. */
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
