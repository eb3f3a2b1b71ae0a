import { Skeleton } from '#/ui/skeleton';

/** Stands where a service's tile will be. */
export const VerticalShimmer = () => (
  <div className="card flex flex-col overflow-hidden">
    <Skeleton className="aspect-4/3 w-full rounded-none" />
    <div className="flex flex-col gap-2.5 p-3">
      <Skeleton className="h-4 w-full" />
      <Skeleton className="h-3 w-1/2" />
      <Skeleton className="mt-2 h-5 w-2/3" />
    </div>
  </div>
);

/** Stands where a service's row will be. */
export const HorizontalShimmer = () => (
  <div className="card flex gap-3 p-3">
    <Skeleton className="size-25 shrink-0 rounded-lg" />
    <div className="flex flex-1 flex-col gap-2.5 pt-1">
      <Skeleton className="h-4 w-3/4" />
      <Skeleton className="h-3 w-1/2" />
      <Skeleton className="h-3 w-full" />
    </div>
  </div>
);
