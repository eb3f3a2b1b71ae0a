import {
  type CSSProperties,
  type ReactNode,
  type RefObject,
  startTransition,
  useEffect,
  useRef,
  useState,
} from 'react';

import { scrollBoxOf } from './scroll-box';

export interface LongListProps<Item> {
  items: readonly Item[];
  row: (item: Item, index: number) => ReactNode;
  /** What tells one item from the others. */
  keyOf: (item: Item) => string | number;
  columns?: number;
  /** Pixels between rows and columns. */
  gap?: number;
  className?: string;
}

/** A list or grid of any length: rows are drawn in groups, and only those near the screen. */
export function LongList<Item>({
  items,
  row,
  keyOf,
  columns = 1,
  gap = 12,
  className = '',
}: LongListProps<Item>) {
  // Full rows only, or a grid would have holes; few of them, or a slow phone can't draw a group within a frame.
  const size = columns * Math.max(1, Math.round(4 / columns));
  const usual = useRef(size * 100);
  const groups = Array.from({ length: Math.ceil(items.length / size) }, (_, index) => index * size);
  return (
    <div role="list" className={className} style={{ '--gap': `${gap}px` } as CSSProperties}>
      {groups.map((from) => (
        <Group key={from} atOnce={from < 8} usual={usual} columns={columns}>
          {() =>
            items.slice(from, from + size).map((item, index) => (
              <div key={keyOf(item)} role="listitem" className="min-w-0">
                {row(item, from + index)}
              </div>
            ))
          }
        </Group>
      ))}
    </div>
  );
}

interface GroupProps {
  /** Stands on the first screen, most likely. */
  atOnce: boolean;
  /** How high a group is, until it has been drawn. */
  usual: RefObject<number>;
  columns: number;
  children: () => ReactNode;
}

function Group({ atOnce, usual, columns, children }: GroupProps) {
  const element = useRef<HTMLDivElement>(null);
  const [height, setHeight] = useState<number | undefined>(atOnce ? undefined : usual.current);
  const drawn = height === undefined;

  useEffect(() => {
    const group = element.current;
    if (!group) return undefined;
    const observer = new IntersectionObserver(
      (entries) => {
        const seen = entries.at(-1);
        if (!seen || seen.isIntersecting) return startTransition(() => setHeight(undefined));
        // A covered page keeps all it shows, and the row that has the focus stays.
        if (group.closest('[inert]') || group.contains(document.activeElement)) return undefined;
        // Not `offsetHeight`: that would lay out the page in between.
        return setHeight((known) => known ?? (usual.current = seen.boundingClientRect.height));
      },
      { root: scrollBoxOf(group), rootMargin: '1000px 0px' },
    );
    observer.observe(group);
    return () => observer.disconnect();
  }, [usual]);

  return (
    <div
      ref={element}
      // Contained, so that a new group costs the others neither layout nor paint.
      className="grid gap-(--gap) contain-layout not-first:mt-(--gap)"
      style={{ height, gridTemplateColumns: `repeat(${columns}, minmax(0, 1fr))` }}
    >
      {drawn && children()}
    </div>
  );
}
