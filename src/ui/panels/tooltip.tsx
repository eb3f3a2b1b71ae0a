import { Info } from 'lucide-react';
import { type ReactNode, useEffect, useId, useRef } from 'react';

interface TooltipProps {
  text: string;
  /**
   * Element that the tooltip explains, usually a button. By default a small "i" button for use behind titles.
   */
  children?: ReactNode;
  className?: string;
}

/**
 * Element with the browser's popover methods, which keep scroll containers from clipping the tooltip. Chrome
 * before version 114 doesn't have these methods.
 */
type Bubble = HTMLElement & { showPopover?(): void; hidePopover?(): void };

/** Short explanation that shows while the pointer or the focus is on an element, and after a tap. */
export function Tooltip({ text, children = <About text={text} />, className = 'inline-flex' }: TooltipProps) {
  const id = useId();
  const anchor = useRef<HTMLSpanElement>(null);
  const bubble = useRef<Bubble>(null);

  const shown = useRef<AbortController>(undefined);

  const place = () => {
    const [element, target] = [bubble.current, anchor.current?.getBoundingClientRect()];
    if (!element || !target) return;
    const { width, height } = element.getBoundingClientRect();
    const left = Math.max(8, Math.min(innerWidth - width - 8, target.left + target.width / 2 - width / 2));
    const above = target.top - height - 6;
    element.style.left = `${left}px`;
    element.style.top = `${above < 8 ? target.bottom + 6 : above}px`;
  };
  const show = () => {
    if (shown.current || !bubble.current) return;
    bubble.current.hidden = false;
    bubble.current.showPopover?.();
    place();
    shown.current = new AbortController();
    const { signal } = shown.current;
    addEventListener('scroll', place, { capture: true, signal });
    // Listens for Escape on the whole window: while the pointer keeps the tooltip open, the focus may be
    // anywhere.
    addEventListener(
      'keydown',
      (event) => {
        if (event.key !== 'Escape') return;
        event.stopPropagation();
        hide();
      },
      { capture: true, signal },
    );
  };
  const hide = () => {
    shown.current?.abort();
    shown.current = undefined;
    if (!bubble.current) return;
    bubble.current.hidePopover?.();
    bubble.current.hidden = true;
  };
  useEffect(() => () => shown.current?.abort(), []);

  return (
    // The child element handles clicks and keys. This one only listens to its events.
    // oxlint-disable-next-line jsx-a11y/no-static-element-interactions, jsx-a11y/click-events-have-key-events
    <span
      ref={anchor}
      className={className}
      aria-describedby={id}
      onMouseEnter={show}
      // When the pointer leaves, keeps the tooltip open if its button has the focus, as after a tap.
      onMouseLeave={({ currentTarget }) => !currentTarget.contains(document.activeElement) && hide()}
      onFocus={show}
      onBlur={hide}
      onClick={show}
    >
      {children}
      <span
        ref={bubble}
        id={id}
        role="tooltip"
        hidden
        popover="manual"
        // `before:-inset-2` closes the gap below the tooltip, so that the pointer can move onto it.
        className="text-small shadow-panel fixed inset-auto m-0 max-w-64 overflow-visible rounded-lg bg-[#393f47] px-3 py-1.5 text-white before:absolute before:-inset-2 before:-z-1"
      >
        {text}
      </span>
    </span>
  );
}

/** "i" button that takes no more room than its icon, but has a larger area for taps. */
function About({ text }: { text: string }) {
  return (
    <button type="button" aria-label={text} className="icon-button text-hint -m-3 size-11">
      <Info size={18} />
    </button>
  );
}
