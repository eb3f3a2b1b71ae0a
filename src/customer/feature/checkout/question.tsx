import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useId, useRef } from 'react';

import { Button } from '#/ui/button';
import { scrolling } from '#/ui/motion';
import { Tooltip } from '#/ui/panels/tooltip';
import { t } from '#/ui/texts';

interface AskedProps {
  /** Whether the answer is missing: the section is then marked and scrolled into view. */
  missing: boolean;
  className: string;
  children: ReactNode;
}

/** Section of a form that the customer has to fill in. */
export function RequiredSection({ missing, className, children }: AskedProps) {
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
  /** Explanation in a tooltip beside the title. */
  hint?: string | undefined;
  missing?: boolean;
  /** Whether the card shakes while the answer is missing. */
  shakes?: boolean;
  children: ReactNode;
}

/** Card with one question to the customer, such as when the work should be done. */
export const Question = observer(function Question({
  title,
  hint,
  missing = false,
  shakes = false,
  children,
}: QuestionProps) {
  return (
    <RequiredSection missing={missing} className={`card p-4 ${missing && shakes ? 'shake' : ''}`}>
      <div className="mb-3 flex items-center gap-2">
        <h2 className="text-large font-bold">{title}</h2>
        {hint && <Tooltip text={hint} />}
      </div>
      {children}
    </RequiredSection>
  );
});

interface AnswerProps {
  icon: ReactNode;
  children: ReactNode;
  /** Label of the button, "Change" by default. Without `onChange` there is no button. */
  action?: string;
  onChange?: (() => unknown) | undefined;
}

/** The customer's answer, with a button to change it. */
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
