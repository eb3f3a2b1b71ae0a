/*
 * Shows a growing list of providers as cards in a grid, with a skeleton for the time before the
 * first items and a message for an empty list. It also offers an adapter for callers that reorder
 * or narrow the items but leave the loading of further ones to the original list.
 */
import { observer } from 'mobx-react-lite';

import { NoDataScreen } from '#/shared/images/no-data';
import type { ProviderData } from '#/shared/provider/provider-model';
import { type GrowingList, MoreList } from '#/ui/lists/more-list';
import { Skeleton, Skeletons, TextSkeleton } from '#/ui/status/skeleton';
import { layout } from '#/ui/width';

import { MvProviderListCard } from './provider-list-card';

interface ProviderViewProps {
  list: GrowingList<ProviderData>;
  empty?: 'no_provider_found' | 'no_provider_found_to_your_related_filter';
}

/** List of provider cards, in up to three columns. */
export const ProviderView = observer(function ProviderView({
  list,
  empty = 'no_provider_found',
}: ProviderViewProps) {
  // The skeleton repeats the measures of the real card, so change both together: the same columns
  // and gaps, a circle of 58 px for the avatar, and a button bar that is hidden on wide windows.
  return (
    <MoreList
      list={list}
      columns={{ phone: 1, tablet: 2, desktop: 3 }[layout.widthClass]}
      gap={layout.isPhone ? 12 : 16}
      keyOf={({ id = '' }) => id}
      row={(provider) => <MvProviderListCard provider={provider} />}
      placeholder={
        <Skeletons
          count={9}
          className="tablet:grid-cols-2 desktop:grid-cols-3 tablet:gap-4 grid gap-3 *:overflow-hidden"
        >
          <div className="card flex flex-col gap-2.5 p-4">
            <div className="flex gap-3">
              <Skeleton className="size-14.5 rounded-full" />
              <div className="flex-1">
                <TextSkeleton className="text-large w-1/2" />
                <Skeleton className="my-1 h-6 w-20 rounded-full" />
                <TextSkeleton className="text-small w-2/3" />
              </div>
            </div>
            <TextSkeleton className="text-small w-3/5" />
            <Skeleton className="h-6 w-4/5 rounded-full" />
            <Skeleton className="desktop:hidden h-10 rounded-lg" />
          </div>
        </Skeletons>
      }
      empty={<NoDataScreen type="provider" text={empty} />}
    />
  );
});

/** Returns a copy of the list with `items` in place of its own, for example after sorting them. */
export const withItems = <Item,>(
  list: GrowingList<Item>,
  items: readonly Item[] | undefined,
): GrowingList<Item> => ({
  items,
  hasMore: list.hasMore,
  loading: list.loading,
  failed: list.failed,
  reason: list.reason,
  // Called through `list` so that `this` stays the original list. The fields above are read just
  // once, so a new copy is needed to see their later values.
  more: () => list.more(),
  retry: () => list.retry(),
});
