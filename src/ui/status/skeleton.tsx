import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { word } from '#/ui/words';

/** Grey placeholder for a picture or a control. Its classes set the size, such as `size-10 rounded-full`. */
export function Skeleton({ className = 'h-4 w-full' }: { className?: string }) {
  return <span aria-hidden className={`skeleton block ${className}`} />;
}

/** Grey placeholder for a line of text. Its classes set width and text size, such as `text-small w-32`. */
export function TextSkeleton({ className = '' }: { className?: string }) {
  return (
    <span aria-hidden className={`flex h-[1lh] items-center ${className}`}>
      <span className="skeleton h-[0.8em] w-full" />
    </span>
  );
}

interface SkeletonsProps {
  count?: number;
  /** Placeholder for one item. By default it is a card with a picture and three lines. */
  children?: ReactNode;
  className?: string;
}

export const Skeletons = observer(function Skeletons({
  count = 6,
  children = <SkeletonCard />,
  className = 'flex flex-col gap-3',
}: SkeletonsProps) {
  return (
    <div className={className}>
      <output className="sr-only">{word('loading')}</output>
      {Array.from({ length: count }, (_, index) => (
        // oxlint-disable-next-line react/no-array-index-key
        <div key={index}>{children}</div>
      ))}
    </div>
  );
});

function SkeletonCard() {
  return (
    <div className="card flex gap-4 p-4">
      <Skeleton className="size-18 rounded-lg" />
      <div className="flex flex-1 flex-col justify-center">
        <TextSkeleton className="w-3/4" />
        <TextSkeleton className="text-small w-1/2" />
        <TextSkeleton className="text-small w-1/3" />
      </div>
    </div>
  );
}
