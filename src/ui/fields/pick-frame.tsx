import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Button } from '#/ui/button';
import { word } from '#/ui/words';

interface PickFrameProps {
  children: ReactNode;
  onDone: () => void;
  /** Text that says what the user still has to choose. It replaces the "Done" button. */
  missing?: string | undefined;
}

/**
 * Content of a panel for choices that take several taps, such as hour and minute, with a "Done" button that
 * stays visible.
 */
export const PickFrame = observer(function PickFrame({ children, onDone, missing }: PickFrameProps) {
  return (
    <>
      <div className="px-5 pt-3">{children}</div>
      <div className="bg-card sticky bottom-0 z-1 px-5 pt-3 pb-5">
        {missing ? (
          <output className="text-hint grid min-h-11.5 place-items-center">{missing}</output>
        ) : (
          <Button wide onClick={onDone}>
            {word('done')}
          </Button>
        )}
      </div>
    </>
  );
});
