import { observer } from 'mobx-react-lite';
import { memo, type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';

import { inTurn } from '#/ui/in-turn';
import { useCovered } from '#/ui/layer';
import { scrollBoxOf } from '#/ui/scroll-box';
import { layout } from '#/ui/width';

type Key = string | number;

export interface LongListProps<Item> {
  items: readonly Item[];
  row: (item: Item, index: number) => ReactNode;
  keyOf: (item: Item) => Key;
  columns?: number;
  /** Pixels between rows and columns. */
  gap?: number;
  className?: string;
}

/** Number of items that are drawn at first, about as many as fit on a screen. */
const initialCount = 8;
/**
 * Number of recently seen rows that stay drawn on desktops, so that the browser's own search finds them. More
 * would make scrolling slow.
 */
const keptForSearch = 40;

/** Range of items that fill whole lines of the grid, from index `from` up to, but not including, `to`. */
interface Lines {
  from: number;
  to: number;
}

/**
 * A list or grid of any length. Only rows near the screen are drawn; rows that the user has tapped or focused
 * stay drawn too, to keep their state. Don't use it for a list that begins at its end, such as a chat: plain
 * rows in a box with `flex-col-reverse overflow-y-auto` do better there.
 */
export const LongList = observer(function LongList<Item>({
  items,
  row,
  keyOf,
  columns = 1,
  gap = 12,
  className = '',
}: LongListProps<Item>) {
  const list = useRef<HTMLDivElement>(null);
  const [near, setNear] = useState<Lines & { first?: Key | undefined }>({
    from: 0,
    to: initialCount,
  });
  const [touched] = useState(() => new Set<Key>());
  const [seen] = useState(() => new Set<Key>());
  /** Heights of the rows when they were last drawn, in px. */
  const [heights] = useState(() => new Map<Key, number>());

  const keys = items.map(keyOf);
  const [usual = 100] = heights.values();
  const heightOf = (at: number) => heights.get(keys[at] ?? '') ?? usual;
  const heightOfAll = ({ from, to }: Lines) => {
    let height = -gap;
    for (let at = from; at < to; at += columns) height += heightOf(at) + gap;
    return height;
  };

  // Items may have been added above: find the new index of the first item near the screen.
  const place = near.first === undefined ? -1 : keys.indexOf(near.first);
  const moved = place < 0 ? 0 : place - near.from;
  const isNear = (at: number) =>
    (near.from === 0 || at + columns > near.from + moved) && at < near.to + moved;

  /** Parts of the list: each drawn row of the grid, and each gap in place of rows that aren't drawn. */
  const parts: (Lines & { drawn: boolean })[] = [];
  for (let from = 0; from < items.length; from += columns) {
    const to = Math.min(from + columns, items.length);
    const drawn = isNear(from) || keys.slice(from, to).some((key) => touched.has(key) || seen.has(key));
    const last = parts.at(-1);
    if (last && !last.drawn && !drawn) last.to = to;
    else parts.push({ from, to, drawn });
  }

  // When rows are added above, most browsers keep the visible rows in place. Safari doesn't, and no browser
  // does it on a page that is covered by another one. In these cases, this effect scrolls.
  const isCovered = useCovered();
  const shift = moved && (Math.floor(place / columns) - near.from / columns) * (usual + gap);
  const known = useRef({ shift, isCovered });
  useLayoutEffect(() => {
    const { shift: before, isCovered: wasCovered } = known.current;
    known.current = { shift: isCovered ? before : shift, isCovered };
    const isKept = !wasCovered && CSS.supports('overflow-anchor: auto');
    const box = shift && !isCovered && !isKept && list.current && scrollBoxOf(list.current);
    if (box && box.scrollTop > 0) box.scrollTop += shift - before;
  }, [shift, isCovered]);

  // Creates a new `IntersectionObserver` after each render. The old one reports only changes, so it would be
  // silent about rows that are still near the screen and not drawn yet.
  useEffect(() => {
    const element = list.current;
    if (!element) return undefined;
    const gaps = [...element.querySelectorAll(':scope > [aria-hidden]')];
    const places = parts.filter((part) => !part.drawn);

    const observer = new IntersectionObserver(
      (entries) => {
        const seen = entries.find((entry) => entry.isIntersecting);
        const part = seen && places[gaps.indexOf(seen.target)];
        if (!part || !seen.rootBounds) return;
        const { top, bottom } = seen.rootBounds;
        let y = seen.boundingClientRect.top - heightOfAll({ from: 0, to: part.from }) - gap;
        let from = items.length;
        let to = 0;
        for (let at = 0; at < items.length; at += columns) {
          const next = y + heightOf(at) + gap;
          // Draws 200 px more than necessary, or each small scroll step would change the list.
          if (next > top - 200 && y < bottom + 200) {
            from = Math.min(from, at);
            to = at + columns;
          }
          y = next;
        }
        setNear({ from, to, first: keys[from] });
      },
      { root: scrollBoxOf(element), rootMargin: '700px 0px' },
    );
    for (const element of gaps) observer.observe(element);
    return () => observer.disconnect();
  });

  return (
    <div
      ref={list}
      role="list"
      className={`grid ${className}`}
      style={{ gap, gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))` }}
    >
      {parts.flatMap((part) =>
        part.drawn ? (
          items.slice(part.from, part.to).map((item, column) => {
            const index = part.from + column;
            const key = keys[index] ?? index;
            return (
              <Row
                key={key}
                id={key}
                item={item}
                index={index}
                count={items.length}
                row={row}
                atOnce={near.first === undefined}
                height={heightOf(part.from)}
                isFar={!isNear(part.from)}
                heights={heights}
                touched={touched}
                seen={seen}
              />
            );
          })
        ) : (
          <div
            key={`before ${keys[part.to] ?? 'the end'}`}
            aria-hidden
            className="col-span-full [overflow-anchor:none]"
            style={{ height: heightOfAll(part) }}
          />
        ),
      )}
    </div>
  );
}) as <Item>(props: LongListProps<Item>) => ReactNode;

interface RowProps<Item> {
  id: Key;
  item: Item;
  index: number;
  count: number;
  row: (item: Item, index: number) => ReactNode;
  /** Whether the row is drawn immediately. Otherwise `inTurn` draws it in one of the next frames. */
  atOnce: boolean;
  /** Height while the row isn't drawn yet, in px. */
  height: number;
  /**
   * Whether the row is far from the screen. Such a row stays drawn only to keep its state, or for the
   * browser's search.
   */
  isFar: boolean;
  heights: Map<Key, number>;
  touched: Set<Key>;
  seen: Set<Key>;
}

const Row = memo(function Row({
  id,
  item,
  index,
  count,
  row,
  atOnce,
  height,
  isFar,
  heights,
  touched,
  seen,
}: RowProps<unknown>) {
  const element = useRef<HTMLDivElement>(null);
  const [drawn, setDrawn] = useState(atOnce);
  useLayoutEffect(() => (drawn ? undefined : inTurn(() => setDrawn(true))), [drawn]);
  useEffect(() => {
    if (drawn && layout.isDesktop) {
      seen.add(id);
      const [first] = seen;
      if (seen.size > keptForSearch && first !== undefined) seen.delete(first);
    }
    const observer = new ResizeObserver(([entry]) => {
      const height = entry?.borderBoxSize[0]?.blockSize;
      if (height) heights.set(id, height);
    });
    if (drawn && element.current) observer.observe(element.current);
    return () => observer.disconnect();
  }, [drawn, id, heights, seen]);

  const touch = () => touched.add(id);
  return (
    <div
      ref={element}
      role="listitem"
      aria-posinset={index + 1}
      aria-setsize={count}
      // With `contain-content`, the browser doesn't repaint the other rows when a row is added or the list
      // scrolls.
      className="min-w-0 contain-content [overflow-clip-margin:24px]"
      style={{
        minHeight: drawn ? undefined : height,
        contentVisibility: isFar ? 'auto' : undefined,
        containIntrinsicHeight: isFar ? height : undefined,
      }}
      onFocusCapture={touch}
      onClickCapture={touch}
    >
      {drawn && row(item, index)}
    </div>
  );
}) as unknown as <Item>(props: RowProps<Item>) => ReactNode;
