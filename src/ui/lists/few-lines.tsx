/*
 * Renders every child, then measures the items and hides the surplus, again whenever the children,
 * `lines` or the list's size change.
 */
import { Children, type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';

interface FewLinesProps {
  children: ReactNode;
  lines?: number;
  className?: string;
}

/** Wraps its children, such as chips, into lines, and hides those beyond the last allowed line. */
export function FewLines({ children, lines = 5, className = 'gap-2' }: FewLinesProps) {
  const list = useRef<HTMLUListElement>(null);

  const fit = useEffectEvent(() => {
    const items = [...(list.current?.children ?? [])] as HTMLElement[];
    // A hidden item has an `offsetTop` of 0, so all are shown before measuring.
    for (const item of items) item.hidden = false;
    const tops = items.map((item) => item.offsetTop);
    // Each distinct top is one line: for tops 0, 0, 40, 80 and `lines` 2, `tooLow` is 80, which
    // hides the last item.
    const tooLow = [...new Set(tops)][lines] ?? Infinity;
    for (const [index, item] of items.entries()) item.hidden = (tops[index] ?? 0) >= tooLow;
  });

  useLayoutEffect(() => fit(), [children, lines]);
  useEffect(() => {
    if (!list.current) return undefined;
    const observer = new ResizeObserver(() => fit());
    observer.observe(list.current);
    return () => observer.disconnect();
  }, []);

  return (
    <ul ref={list} className={`flex flex-wrap items-start ${className}`}>
      {Children.map(children, (child) => (
        <li className="max-w-full min-w-0 [&[hidden]]:hidden">{child}</li>
      ))}
    </ul>
  );
}
