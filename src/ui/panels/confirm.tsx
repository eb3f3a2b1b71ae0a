import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';

import { Button } from '#/ui/button';
import { useBackPress, useLayer } from '#/ui/layer';
import { type Layer, navigator } from '#/ui/navigator';
import { word } from '#/ui/words';

export interface Question {
  title: string;
  /** Explanation below the title. A function is called again when the observables that it reads change. */
  description?: ReactNode | (() => ReactNode);
  yes?: string;
  no?: string;
  /** Makes the "yes" button red, for anything that can't be undone. */
  danger?: boolean;
  icon?: ReactNode;
  picture?: string;
  /**
   * Answer that counts if the user presses the back button. If it is set, a tap beside the dialog does
   * nothing.
   */
  back?: boolean;
  /** Action for "yes". The dialog is busy until it ends, and stays open if it returns `false`. */
  run?: () => unknown;
  /** Returns whether the question no longer needs an answer. The dialog then closes by itself. */
  isOver?: () => boolean;
}

let asked = 0;
/** The yes-or-no dialog whose action for "yes" is still running. */
let running: Layer<boolean> | undefined;

export const questionBeingDone = () => running;

/** Runs the action for "yes" of a yes-or-no dialog. */
export async function runForQuestion<T>(question: Layer<boolean>, run: () => T | Promise<T>) {
  running = question;
  try {
    return await run();
  } finally {
    if (running === question) running = undefined;
  }
}

/** Asks the user a yes-or-no question. Resolves to true after a "yes", when `run` has ended. */
export async function confirm(question: Question) {
  const { title, icon, picture, back } = question;
  const describedBy = question.description ? `question-${++asked}` : undefined;
  const dismissible = back === undefined;
  const options = { title, icon, picture, describedBy, dismissible, width: 400, cross: false };
  const layer = navigator.dialog<boolean>(<Answers {...question} id={describedBy} />, options);
  return (await layer.result) ?? back ?? false;
}

const Answers = observer(function Answers({
  description,
  yes,
  no,
  danger = false,
  icon,
  picture,
  run,
  back,
  isOver,
  id,
}: Question & { id: string | undefined }) {
  const layer = useLayer<boolean>();
  const [busy, setBusy] = useState(false);
  useBackPress(() => {
    if (!busy && back !== undefined) layer.close(back);
    return busy || back !== undefined;
  });

  const closes = !busy && isOver?.();
  useEffect(() => {
    if (closes) layer.close(back);
  }, [closes, layer, back]);

  const agree = async () => {
    setBusy(true);
    try {
      if ((await runForQuestion(layer, () => run?.())) !== false) layer.close(true);
    } finally {
      setBusy(false);
    }
  };

  return (
    <div className="px-5 pt-2 pb-5">
      {description && (
        <div id={id} className={`text-hint ${icon || picture ? 'text-center' : ''}`}>
          {typeof description === 'function' ? description() : description}
        </div>
      )}
      <div className="mt-6 flex flex-wrap-reverse gap-3 *:flex-1 *:basis-32">
        <Button look="soft" disabled={busy} onClick={() => layer.close(false)}>
          {no ?? word('no')}
        </Button>
        <Button look={danger ? 'danger' : 'filled'} busy={busy} onClick={() => void agree()}>
          {yes ?? word('yes')}
        </Button>
      </div>
    </div>
  );
});
