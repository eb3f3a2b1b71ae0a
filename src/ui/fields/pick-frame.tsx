import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { Button } from '#/ui/button';
import { word } from '#/ui/words';

interface PickFrameProps {
  children: ReactNode;
  onDone: () => void;
  /** Says what the user still has to choose; shown in place of the button. */
  missing?: string | undefined;
}

/** Content of a sheet in which a choice takes several taps. The button stays visible on low screens. */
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
