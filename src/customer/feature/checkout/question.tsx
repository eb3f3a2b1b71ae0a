import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useId, useRef } from 'react';

import { Button } from '#/ui/button';
import { scrolling } from '#/ui/motion';
import { Tooltip } from '#/ui/panels/tooltip';
import { t } from '#/ui/texts';

interface AskedProps {
  /** The customer can't go on without it: then it comes into view. */
  missing: boolean;
  className: string;
  children: ReactNode;
}

/** Something that a booking has to know. */
export function Asked({ missing, className, children }: AskedProps) {
  const box = useRef<HTMLElement>(null);
  useEffect(() => {
    if (!missing) return;
    const wrong = box.current?.querySelector<HTMLElement>('[aria-invalid="true"]') ?? box.current;
    wrong?.focus({ preventScroll: true });
    box.current?.scrollIntoView({ block: 'center', behavior: scrolling() });
  }, [missing]);
  return (
    <section ref={box} tabIndex={-1} className={`${className} ${missing ? 'outline-danger outline-2' : ''}`}>
      {children}
    </section>
  );
}

interface QuestionProps {
  title: string;
  /** Explains it to who wants to know more. */
  hint?: string | undefined;
  missing?: boolean;
  /** Moves while it is missing. */
  shakes?: boolean;
  children: ReactNode;
}

/** One of the things that a booking has to know, on a card of its own. */
export const Question = observer(function Question({
  title,
  hint,
  missing = false,
  shakes = false,
  children,
}: QuestionProps) {
  return (
    <Asked missing={missing} className={`card p-4 ${missing && shakes ? 'shake' : ''}`}>
      <div className="mb-3 flex items-center gap-2">
        <h2 className="text-large font-bold">{title}</h2>
        {hint && <Tooltip text={hint} />}
      </div>
      {children}
    </Asked>
  );
});

interface AnswerProps {
  icon: ReactNode;
  children: ReactNode;
  /** What the button says; without `onChange` there is none. */
  action?: string;
  onChange?: (() => unknown) | undefined;
}

/** What the customer has answered, and the way to another answer. */
export const Answer = observer(function Answer({ icon, children, action, onChange }: AnswerProps) {
  const id = useId();
  return (
    <div className="flex min-h-13 flex-wrap items-center gap-x-3">
      <span className="bg-soft text-brand grid size-10 shrink-0 place-items-center rounded-full">{icon}</span>
      <div id={id} className="min-w-0 flex-1 basis-[6em] wrap-anywhere">
        {children}
      </div>
      {onChange && (
        <Button look="plain" about={id} className="ms-auto -me-2 shrink-0" onClick={() => void onChange()}>
          {action ?? t('change')}
        </Button>
      )}
    </div>
  );
});
