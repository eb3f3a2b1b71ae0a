/*
 * Draws the placeholders for services that are still loading, one as an upright tile and one as a
 * row. Both end in the same `Price` block.
 */
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';

/**
 * Two lines in the text sizes of `ServicePrice`, small above large. `mt-auto` pushes them to the
 * bottom of the column, where the tile has its price too.
 */
const Price = () => (
  <div className="mt-auto pt-1">
    <TextSkeleton className="text-small w-12" />
    <TextSkeleton className="text-large w-20" />
  </div>
);

/** Placeholder for a service's tile while it is loading. */
export const VerticalShimmer = () => (
  <div className="card flex flex-col overflow-hidden">
    <Skeleton className="aspect-4/3 w-full rounded-none" />
    <div className="flex flex-col gap-1 p-3">
      <TextSkeleton className="w-full leading-[1.4]" />
      <TextSkeleton className="text-small w-1/2" />
      <Price />
    </div>
  </div>
);

/** Placeholder for a service's row while it is loading. */
export const HorizontalShimmer = () => (
  <div className="card flex gap-3 p-3">
    <Skeleton className="size-25 shrink-0 rounded-lg" />
    <div className="flex flex-1 flex-col gap-0.5">
      <TextSkeleton className="w-3/4 leading-[1.4]" />
      <TextSkeleton className="text-small w-full" />
      <Price />
    </div>
  </div>
);
