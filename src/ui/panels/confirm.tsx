import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';

import { Button } from '#/ui/button';
import { useBackPress, useLayer } from '#/ui/layer';
import { type Layer, navigator } from '#/ui/navigator';
import { word } from '#/ui/words';

export interface Question {
  title: string;
  /** As a function it follows what it reads. */
  description?: ReactNode | (() => ReactNode);
  yes?: string;
  no?: string;
  /** For what can't be undone. */
  danger?: boolean;
  icon?: ReactNode;
  picture?: string;
  /** What it means when something else than a button closes it, such as a step back; a tap beside it doesn't. */
  back?: boolean;
  /** What "yes" does. The dialog is busy meanwhile, can't be answered twice, and stays when this gives `false`. */
  run?: () => unknown;
  /** Once there is nothing to answer any more it closes by itself. */
  isOver?: () => boolean;
}

let asked = 0;
/** The question whose "yes" is being done. */
let running: Layer<boolean> | undefined;

export const questionBeingDone = () => running;

/** While a question's "yes" is being done, changes know to which question they belong. */
export async function doFor<T>(question: Layer<boolean>, run: () => T | Promise<T>) {
  running = question;
  try {
    return await run();
  } finally {
    if (running === question) running = undefined;
  }
}

/** Asks before something is done. True once the user has said yes and `run`, if given, is through. */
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
      if ((await doFor(layer, () => run?.())) !== false) layer.close(true);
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
