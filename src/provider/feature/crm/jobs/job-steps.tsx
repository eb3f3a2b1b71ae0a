/*
 * Draws how far a job has come as a row of circles, one for each entry of `jobSteps` in that
 * order. The position of the given status in that list decides which circles are filled and which
 * one is announced as the current step. A canceled job has no place in the row and gets a single
 * line with an icon instead.
 */
import { Check, CircleX } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { jobSteps } from '#/shared/crm/crm-models';
import { crmStatusLabel } from '#/shared/crm/crm-status';

export const JobSteps = observer(function JobSteps({ status = '' }: { status: string | undefined }) {
  if (status === 'canceled') {
    return (
      <p className="text-danger flex items-center gap-2 font-bold">
        <CircleX size={22} aria-hidden />
        {crmStatusLabel(status)}
      </p>
    );
  }
  // `indexOf` gives -1 for an empty or unknown status, so that no step counts as done and none is
  // current.
  const reached = (jobSteps as readonly string[]).indexOf(status);
  return (
    <ol className="flex">
      {jobSteps.map((step, index) => {
        // The current step counts as done, too: with the third step reached, `reached` is 2 and
        // the circles 0, 1 and 2 are filled.
        const isDone = index <= reached;
        return (
          <li
            key={step}
            aria-current={index === reached ? 'step' : undefined}
            className="relative flex min-w-0 flex-1 flex-col items-center"
          >
            {index > 0 && (
              <span
                aria-hidden
                className={`absolute end-1/2 top-2.5 me-2.75 h-0.5 w-[calc(100%-22px)] ${isDone ? 'bg-filled' : 'bg-hint/25'}`}
              />
            )}
            <span
              aria-hidden
              className={`grid size-5.5 place-items-center rounded-full ${isDone ? 'bg-filled text-white' : 'bg-hint/25'}`}
            >
              {isDone ? (
                <Check size={14} strokeWidth={3} />
              ) : (
                <span className="size-1.5 rounded-full bg-white" />
              )}
            </span>
            <span
              className={`mt-1.5 px-0.5 text-center text-[min(var(--size-tiny),14px)] leading-[1.5] ${isDone ? 'font-medium' : 'text-hint'}`}
            >
              {crmStatusLabel(step)}
            </span>
          </li>
        );
      })}
    </ol>
  );
});
