/*
 * Draws every panel that the navigator has open or is closing, as a loader, dialog or drawer
 * depending on the layer's kind. The navigator's state decides what is open. Base UI only reports
 * that the user wants to close something, which becomes a back press, and later that the closing
 * animation has ended. The view of a dialog or drawer is wrapped so that it can reach its own
 * layer, and so that its faults stay inside the panel.
 */
import { Dialog } from '@base-ui/react/dialog';
import { Drawer } from '@base-ui/react/drawer';
import { X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { Activity, type CSSProperties, type ReactNode, useEffect, useRef, useState } from 'react';

import { Button } from '#/ui/button';
import { focusTopPage } from '#/ui/focus-top-page';
import { LayerContext } from '#/ui/layer-context';
import { type Layer, navigator } from '#/ui/navigator';
import { PageBoundary } from '#/ui/page-boundary';
import { Spinner } from '#/ui/status/spinner';
import { word } from '#/ui/words';

/**
 * All open dialogs, sheets and loaders. They aren't nested, so that a lower one can close before the upper
 * one.
 */
export const Panels = observer(function Panels() {
  const { layers, leaving, topPage } = navigator;
  // With no page in the stack this is -1, and nothing counts as covered. For the layers page,
  // sheet, page with the last as `topPage`, it is 2, so the sheet at index 1 is hidden. The check
  // of `layer.open` keeps a closing panel visible, even where `indexOf` gives -1 for it.
  const page = topPage ? layers.indexOf(topPage) : -1;
  const open = layers.filter((layer) => layer.kind !== 'page');
  return [...open, ...leaving].map((layer) => (
    // Hides a panel that a newer page covers, so that it can't keep the focus. `Activity` keeps its typed
    // text.
    <Activity key={layer.id} mode={layer.open && layers.indexOf(layer) < page ? 'hidden' : 'visible'}>
      <Panel layer={layer} />
    </Activity>
  ));
});

const Panel = observer(function Panel({ layer }: { layer: Layer }) {
  const popup = useRef<HTMLDivElement>(null);
  // Read during the first render, because by the time an effect runs the panel may already have
  // taken the focus.
  const [before] = useState(() => document.activeElement);
  useEffect(() => {
    layer.drawn = true;
  }, [layer]);

  const root = {
    open: layer.open,
    // Only the topmost layer turns a wish to close into a back press. `layer.open` is read after
    // that, since the press may be refused, as a busy `confirm` does. If the layer is still open,
    // the change is cancelled so that Base UI stays in step.
    onOpenChange: (open: boolean, details: { cancel(): void }) => {
      if (open) return;
      if (navigator.layers.at(-1) === layer) navigator.pressBack();
      if (layer.open) details.cancel();
    },
    onOpenChangeComplete: (open: boolean) => {
      if (!open) navigator.exitEnded(layer);
    },
  };
  // The provider is outside the boundary, because `PageBoundary` reports render errors to the
  // layer in its context. The title and close button aren't part of this, so they remain when the
  // view fails.
  const content = (
    <LayerContext.Provider value={layer}>
      <PageBoundary>{layer.view}</PageBoundary>
    </LayerContext.Provider>
  );
  const { title = '', hideTitle, describedBy, width, picture, beside, atTop } = layer.options ?? {};
  const icon = picture ? <img src={picture} alt="" className="h-20 object-contain" /> : layer.options?.icon;
  // The cross follows `dismissible` unless it is set itself: `confirm` turns it off even for a
  // question that can be dismissed.
  const { from = 'bottom', dismissible = true, cross = dismissible } = layer.options ?? {};
  const shown = icon ? 'px-8 pt-3 text-center' : `px-5 pt-5 ${cross ? 'pe-14' : ''}`;
  // Dialogs and drawers each need their own title component, so it is passed in. A hidden title is
  // still there for screen readers.
  const heading = (Title: typeof Dialog.Title) => (
    <>
      {icon && <div className="flex justify-center px-5 pt-8">{icon}</div>}
      <Title
        className={
          hideTitle || !title
            ? 'sr-only'
            : `text-large line-clamp-6 shrink-0 font-medium wrap-anywhere ${shown}`
        }
      >
        {title}
      </Title>
    </>
  );
  const closeButton = cross && !hideTitle && title && <CloseButton onClick={() => navigator.pressBack()} />;
  const style = { maxWidth: width ?? (layer.kind === 'dialog' ? 480 : 640) };

  // Focuses the panel instead of its first field, which would open the keyboard on a phone.
  const focusFirst = () => popup.current?.querySelector<HTMLElement>('[data-first-focus]') ?? popup.current;
  // Returns the focus to the page if no control had it before the panel opened. Base UI would focus the
  // page's first button.
  const returnFocus = () => {
    // A `tabIndex` of 0 or more means that a control had the focus, and `true` leaves its return
    // to Base UI. The body has -1 and takes the path below, where `false` stops Base UI from
    // moving the focus.
    if (!(before instanceof HTMLElement) || before.tabIndex >= 0) return true;
    requestAnimationFrame(() => {
      // After a frame, `before` gets the focus only if nothing else has taken it.
      if (document.activeElement === document.body) before.focus({ preventScroll: true });
      focusTopPage();
    });
    return false;
  };

  // A loader shows no `layer.view`. It also lacks `data-panel`, so `freeTop` doesn't place
  // messages around it.
  if (layer.kind === 'loader') {
    return (
      <Dialog.Root {...root}>
        <Dialog.Portal>
          <Dialog.Backdrop forceRender className="panel-backdrop" />
          <Dialog.Popup
            ref={popup}
            initialFocus={focusFirst}
            finalFocus={returnFocus}
            className="fixed inset-0 z-10 grid place-items-center outline-none"
          >
            <div className="bg-card shadow-panel flex flex-col items-center gap-3 rounded-xl p-5">
              <Spinner size={40} />
              <Dialog.Title className={title ? 'font-medium' : 'sr-only'}>
                {title || word('loading')}
              </Dialog.Title>
              {dismissible && (
                <Button look="plain" className="-mb-2" onClick={() => navigator.pressBack()}>
                  {word('cancel')}
                </Button>
              )}
            </div>
          </Dialog.Popup>
        </Dialog.Portal>
      </Dialog.Root>
    );
  }
  if (layer.kind === 'dialog') {
    // With `dismissible` off, a tap outside is ignored. A dialog beside an element has a backdrop
    // without the `panel-backdrop` look, but it still spans the window. The position from
    // `placeBeside` is spread last, while `maxWidth` stays in force.
    return (
      <Dialog.Root {...root} disablePointerDismissal={!dismissible}>
        <Dialog.Portal>
          <Dialog.Backdrop forceRender className={beside ? 'fixed inset-0 z-10' : 'panel-backdrop'} />
          <Dialog.Viewport className="fixed inset-0 z-10 flex overflow-y-auto p-5">
            <Dialog.Popup
              ref={popup}
              data-panel
              aria-describedby={describedBy}
              initialFocus={focusFirst}
              finalFocus={returnFocus}
              className={`panel-dialog ${atTop ? 'mt-(--safe-top)' : ''}`}
              style={beside ? { ...style, ...placeBeside(beside) } : style}
            >
              {heading(Dialog.Title)}
              {closeButton}
              {content}
            </Dialog.Popup>
          </Dialog.Viewport>
        </Dialog.Portal>
      </Dialog.Root>
    );
  }
  // A drawer is swiped away towards the edge it came from.
  const swipe = { bottom: 'down', start: 'left', end: 'right' } as const;
  return (
    <Drawer.Root {...root} swipeDirection={swipe[from]}>
      <Drawer.Portal>
        <Drawer.VirtualKeyboardProvider>
          <Drawer.Backdrop forceRender className="panel-backdrop" />
          <Drawer.Viewport className={`panel-viewport panel-from-${from}`}>
            <Drawer.Popup
              ref={popup}
              data-panel
              aria-describedby={describedBy}
              initialFocus={focusFirst}
              finalFocus={returnFocus}
              className="panel-sheet"
              style={style}
            >
              {from === 'bottom' && (
                <div
                  className={`bg-hint/30 desktop:hidden mx-auto mt-3 h-1 w-10 shrink-0 rounded-full ${title && !hideTitle ? '-mb-4' : ''}`}
                />
              )}
              {heading(Drawer.Title as typeof Dialog.Title)}
              {closeButton}
              {/* Scroll padding, so that a bar at the bottom doesn't cover a focused field. */}
              <Drawer.Content className="flex min-h-0 flex-1 touch-auto flex-col overflow-y-auto overscroll-contain has-[.sticky.bottom-0]:scroll-pb-34">
                {content}
              </Drawer.Content>
            </Drawer.Popup>
          </Drawer.Viewport>
        </Drawer.VirtualKeyboardProvider>
      </Drawer.Portal>
    </Drawer.Root>
  );
});

/** Returns the position of a menu: below an element, or above it if the element is low in the window. */
function placeBeside(element: Element): CSSProperties {
  const { top, bottom, left, right } = element.getBoundingClientRect();
  // In a window 800 px high, the limit is 480. An element from 460 to 500 is low, so `bottom`
  // becomes 800 - 460 + 4 = 344, which ends the menu 4 px above it.
  const low = bottom > innerHeight * 0.6;
  // True if the element's centre is past the middle of the window. At 900 to 940 in a width of
  // 1000, the sum is 1840, so the menu's right edge lines up with the element's, 60 px from the
  // window's edge.
  const atEnd = left + right > innerWidth;
  return {
    position: 'fixed',
    width: 'auto',
    margin: 0,
    ...(low ? { bottom: innerHeight - top + 4 } : { top: bottom + 4 }),
    ...(atEnd ? { right: innerWidth - right } : { left }),
  };
}

function CloseButton({ onClick }: { onClick: () => void }): ReactNode {
  return (
    <button
      type="button"
      aria-label={word('close')}
      onClick={onClick}
      className="icon-button absolute end-2.5 top-2.5 z-10"
    >
      <X size={20} />
    </button>
  );
}
