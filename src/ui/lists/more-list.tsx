import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef } from 'react';

import { Button } from '#/ui/button';
import { scrollBoxOf } from '#/ui/scroll-box';
import { Spinner } from '#/ui/status/spinner';
import { FailedView, LoadingView } from '#/ui/status/status-views';
import { layout } from '#/ui/width';
import { word } from '#/ui/words';

import { LongList, type LongListProps } from './long-list';

/** A list that is loaded page by page. */
export interface GrowingList<Item> {
  /** Undefined until the first page has loaded. */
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
  /** Shown in place of an empty list. */
  empty: ReactNode;
  /** Shown until the first page has loaded, in the shape of the rows to come. */
  placeholder?: ReactNode;
}

/**
 * Shows a list, and loads more rows when the user scrolls near its end. In wide windows, a button loads more.
 */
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
  /**
   * Loads more rows after a press on a button. The button disappears, so the last row gets the focus; the
   * next Tab then leads to the new rows.
   */
  const goOn = (load: () => unknown) => {
    const last = element.current?.previousElementSibling?.lastElementChild;
    if (last instanceof HTMLElement) {
      last.tabIndex = -1;
      last.focus({ preventScroll: true });
    }
    return load();
  };
  const byItself = hasMore && !loading && !failed && !layout.isDesktop;

  // Creates a new `IntersectionObserver` after each loaded page. The old one reports only when the end of the
  // list becomes visible, so a list shorter than the screen would stop loading.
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
