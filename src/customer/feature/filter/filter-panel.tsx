import { Children, type ReactNode } from 'react';

import { Button } from '#/ui/button';

interface FilterPanelProps {
  children: ReactNode;
  apply: { label: string; run: () => void };
  /** Button that clears the filters; missing while none is set. */
  clear?: { label: string; run: () => void } | false;
}

/** Filter fields above two buttons, which stay visible while the fields scroll. */
export const FilterPanel = ({ children, apply, clear }: FilterPanelProps) => (
  <div className="flex min-h-0 flex-col">
    <div className="divide-line flex flex-col divide-y px-5">
      {/* A `<legend>` ignores the padding of its `<fieldset>`, so a `<div>` around each field has the
          padding. */}
      {Children.map(children, (choice) => choice && <div className="py-4 empty:hidden">{choice}</div>)}
    </div>
    <div className="bg-card border-line sticky bottom-0 flex gap-3 border-t px-5 py-3">
      {clear && (
        <Button look="soft" className="flex-1" onClick={clear.run}>
          {clear.label}
        </Button>
      )}
      <Button className="flex-1" onClick={apply.run}>
        {apply.label}
      </Button>
    </div>
  </div>
);
