/*
 * Spotlights the wrapped children for as long as `isOpen` holds. The children stay in the page,
 * and their measured rectangle places a frame in a full-window modal dialog, whose huge shadow
 * darkens everything else. The button, the dialog's cancel event and the back press all close it
 * through `end`.
 */
import { observer } from 'mobx-react-lite';
import { type CSSProperties, type ReactNode, useEffect, useRef, useState } from 'react';

import { Button } from './button';
import { useBackPress } from './layer';
import { t } from './texts';

interface ShowcaseProps {
  /** Explanation of the highlighted element. */
  text: string;
  /** Called when the user closes the explanation of the highlighted element. */
  onSeen: () => void;
  children: ReactNode;
}

/** Highlights an element for new users, and darkens the rest of the page until they close the explanation. */
export const Showcase = observer(function Showcase({ text, onSeen, children }: ShowcaseProps) {
  const target = useRef<HTMLSpanElement>(null);
  const dialog = useRef<HTMLDialogElement>(null);
  const [place, setPlace] = useState<DOMRect>();
  const [isOpen, setIsOpen] = useState(true);

  // Returns whether there was something to close. Once closed, it returns false and doesn't call
  // `onSeen` again.
  const end = () => {
    if (!isOpen) return false;
    setIsOpen(false);
    onSeen();
    return true;
  };
  useBackPress(end);

  useEffect(() => {
    // The rectangle is relative to the window, as is the fixed dialog that fills it, so the
    // numbers need no conversion.
    const measure = () => setPlace(target.current?.getBoundingClientRect());
    if (!isOpen) return undefined;
    measure();
    dialog.current?.showModal();
    addEventListener('resize', measure);
    return () => removeEventListener('resize', measure);
  }, [isOpen]);

  const { top = 0, left = 0, width = 0, height = 0 } = place ?? {};
  // Puts the bubble where there is room. In a window 900 high, a target at 400 gets it above, with
  // `bottom` 516, which leaves a gap of 16. A target at 200 with height 40 gets it below, at 256.
  const isLow = top > innerHeight / 3;
  const bubble: CSSProperties = isLow ? { bottom: innerHeight - top + 16 } : { top: top + height + 16 };
  return (
    <>
      <span ref={target} className="inline-flex">
        {children}
      </span>
      {isOpen && (
        <dialog
          ref={dialog}
          aria-label={text}
          onCancel={(event) => {
            // Keeps the browser from closing the dialog itself, so that `isOpen` alone decides
            // whether it is there.
            event.preventDefault();
            end();
          }}
          className="fixed inset-0 m-0 h-full max-h-none w-full max-w-none overflow-hidden bg-transparent backdrop:bg-transparent"
        >
          <span
            aria-hidden
            className="absolute rounded-[10px] shadow-[0_0_0_9999px_#000000bf]"
            style={{ top: top - 6, left: left - 6, width: width + 12, height: height + 12 }}
          />
          <div
            className="bg-card text-ink shadow-panel absolute inset-x-4 mx-auto max-w-90 rounded-2xl p-4"
            style={bubble}
          >
            <p>{text}</p>
            <Button look="plain" className="ms-auto mt-2 -mb-2 flex" onClick={end}>
              {t('got_it')}
            </Button>
          </div>
        </dialog>
      )}
    </>
  );
});
