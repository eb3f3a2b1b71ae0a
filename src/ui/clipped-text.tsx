import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useRef, useState } from 'react';

import { word } from './words';

interface ClippedTextProps {
  children: string;
  /**
   * Whether the whole text is shown. The page keeps this state, because the rows of long lists lose theirs
   * when they are out of view.
   */
  open: boolean;
  onToggle: () => void;
  /** Number of lines that show at first. */
  lines?: number;
  className?: string;
}

/** Text of which only the first lines show. If there are more, it ends with a link that shows the rest. */
export const ClippedText = observer(function ClippedText({
  children,
  open,
  onToggle,
  lines = 3,
  className = '',
}: ClippedTextProps) {
  const text = useRef<HTMLParagraphElement>(null);
  const link = useRef<HTMLButtonElement>(null);
  const [isLong, setLong] = useState(false);

  useLayoutEffect(() => {
    const element = text.current;
    if (!element || open) return undefined;
    const measure = () => {
      // Hides the link while measuring: it needs room itself, so a text that just fits would seem too long.
      if (link.current) link.current.hidden = true;
      setLong(element.scrollHeight > element.clientHeight + 1);
      if (link.current) link.current.hidden = false;
    };
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(element);
    return () => observer.disconnect();
  }, [children, open]);

  const look = `link relative whitespace-nowrap before:absolute before:-inset-x-2 before:-inset-y-3`;
  if (open) {
    return (
      <p className={`wrap-anywhere whitespace-pre-line ${className}`}>
        {children}{' '}
        <button type="button" aria-expanded onClick={onToggle} className={look}>
          {word('see_less')}
        </button>
      </p>
    );
  }
  return (
    <div className={`flex ${className}`}>
      {/* The empty `::before` is a float above the link, which pushes the link down to the last line. */}
      <p
        ref={text}
        style={{ maxHeight: `${lines}lh` }}
        className="min-w-0 flex-1 overflow-hidden wrap-anywhere before:float-end before:-mb-[1lh] before:h-full before:content-['']"
      >
        {isLong && (
          <button
            ref={link}
            type="button"
            aria-expanded={false}
            onClick={onToggle}
            className={`float-end clear-both ms-2 [&[hidden]]:hidden ${look}`}
          >
            {word('see_more')}
          </button>
        )}
        {children}
      </p>
    </div>
  );
});
