import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef } from 'react';

import { Button } from '#/ui/button';
import { scrollBoxOf } from '#/ui/scroll-box';
import { Spinner } from '#/ui/status/spinner';
import { FailedView, LoadingView } from '#/ui/status/status-views';
import { layout } from '#/ui/width';
import { word } from '#/ui/words';

import { LongList, type LongListProps } from './long-list';

/** A list that arrives page by page. */
export interface GrowingList<Item> {
  /** Absent until the first page is here. */
  readonly items: readonly Item[] | undefined;
  readonly hasMore: boolean;
  readonly loading: boolean;
  readonly failed: boolean;
  readonly reason?: string | undefined;
  more(): unknown;
  retry(): unknown;
}

interface MoreListProps<Item> extends Omit<LongListProps<Item>, 'items'> {
  list: GrowingList<Item>;
  /** Stands in place of an empty list. */
  empty: ReactNode;
  /** Drawn until the first page is here, in the shape of what comes. */
  placeholder?: ReactNode;
}

/** Shows a list and fetches more of it near its end; on a wide window a button does that. */
export const MoreList = observer(function MoreList<Item>({
  list,
  empty,
  placeholder = <LoadingView />,
  ...rows
}: MoreListProps<Item>) {
  const { items, failed } = list;
  if (!items) return failed ? <FailedView reason={list.reason} retry={() => list.retry()} /> : placeholder;
  if (items.length === 0 && !list.hasMore) return empty;
  return (
    <>
      <LongList {...rows} items={items} />
      <End list={list} />
    </>
  );
}) as <Item>(props: MoreListProps<Item>) => ReactNode;

const End = observer(function End({ list }: { list: GrowingList<unknown> }) {
  const element = useRef<HTMLDivElement>(null);
  const { loading, failed, hasMore } = list;
  /** The button goes with its tap: the focus would be lost, and the next Tab lead past the new rows. */
  const goOn = (load: () => unknown) => {
    const last = element.current?.previousElementSibling?.lastElementChild;
    if (last instanceof HTMLElement) {
      last.tabIndex = -1;
      last.focus({ preventScroll: true });
    }
    return load();
  };
  const byItself = hasMore && !loading && !failed && !layout.isDesktop;

  // An observer reports changes only, but always once at its start: with a new one after each page, a list that is
  // still shorter than the screen goes on loading.
  useEffect(() => {
    const end = element.current;
    if (!byItself || !end) return undefined;
    const observer = new IntersectionObserver((entries) => entries.at(-1)?.isIntersecting && list.more(), {
      root: scrollBoxOf(end),
      rootMargin: '600px 0px',
    });
    observer.observe(end);
    return () => observer.disconnect();
  }, [list, byItself]);

  if (!hasMore && !failed) return null;
  return (
    <div ref={element} className="flex min-h-14 flex-wrap items-center justify-center gap-3 py-3">
      {loading && (
        <>
          <output className="sr-only">{word('loading')}</output>
          <Spinner />
        </>
      )}
      {failed && !loading && (
        <>
          <span role="alert" className="text-hint">
            {word('more_not_loaded')}
          </span>
          <Button small look="outlined" onClick={() => goOn(() => list.retry())}>
            {word('try_again')}
          </Button>
        </>
      )}
      {hasMore && !loading && !failed && layout.isDesktop && (
        <Button look="outlined" className="rounded-full" onClick={() => goOn(() => list.more())}>
          {word('see_more')}
        </Button>
      )}
    </div>
  );
});
