import { observer } from 'mobx-react-lite';

import { digits } from '#/ui/texts';

/** Dots that show which of several steps or slides is the current one. */
export function Dots({ count, current }: { count: number; current: number }) {
  return (
    <div aria-hidden className="mt-3 flex justify-center gap-1.5">
      {Array.from({ length: count }, (_, index) => (
        <span
          // oxlint-disable-next-line react/no-array-index-key
          key={index}
          className={`h-1.5 rounded-full transition-all duration-200 ${index === current ? 'bg-accent w-5' : 'bg-hint/30 w-1.5'}`}
        />
      ))}
    </div>
  );
}

/** Shows the current step or slide as a number, such as "3/ 12", where there would be too many dots. */
export const Counter = observer(function Counter({ count, current }: { count: number; current: number }) {
  return (
    <p
      aria-hidden
      className="before:bg-filled after:bg-filled mt-2 flex items-center justify-center gap-1.5 before:size-1.75 before:rounded-full after:size-1.75 after:rounded-full"
    >
      <span className="bg-filled text-small text-on-primary rounded-full px-2.5">
        {digits(`${current + 1}/ ${count}`)}
      </span>
    </p>
  );
});
