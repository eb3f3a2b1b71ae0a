import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';

import { type Tab, Tabs } from './tabs';

interface TabPage<Value extends string> extends Tab<Value> {
  view: ReactNode;
}

interface TabPagesProps<Value extends string> {
  /** Name of the group of tabs, for screen readers. */
  label: string;
  pages: readonly TabPage<Value>[];
  /** The tab that is open at first. By default the first one. */
  begin?: Value | undefined;
  /** The open tab, if the parent component controls it. */
  value?: Value;
  onChange?: (value: Value) => void;
  className?: string;
}

/** Row of tabs with their contents side by side below it. A swipe opens the next tab. */
export function TabPages<Value extends string>({
  label,
  pages,
  begin,
  value: given,
  onChange,
  className = '',
}: TabPagesProps<Value>) {
  const track = useRef<HTMLDivElement>(null);
  const [chosen, setChosen] = useState(begin);
  const place = Math.max(
    0,
    pages.findIndex(({ value }) => value === (given ?? chosen)),
  );
  const choose = (value: Value) => {
    setChosen(value);
    onChange?.(value);
  };

  const shown = () => {
    const box = track.current;
    return box?.clientWidth ? Math.round(box.scrollLeft / box.clientWidth) : place;
  };
  useLayoutEffect(() => {
    const box = track.current;
    // Scrolls only if the new tab isn't in view. After a swipe it already is.
    if (box && shown() !== place) box.scrollTo({ left: place * box.clientWidth, behavior: 'instant' });
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [place]);

  // Timer that waits for the end of a swipe before the tab in view counts as open.
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(rest.current), []);
  const settle = () => {
    clearTimeout(rest.current);
    rest.current = setTimeout(() => {
      const page = pages[shown()];
      if (page && page !== pages[place]) choose(page.value);
    }, 120);
  };

  return (
    <div className={`flex flex-1 flex-col ${className}`}>
      <Tabs
        wide
        label={label}
        tabs={pages}
        value={pages[place]?.value as Value}
        onChange={choose}
        className="bg-card tablet:justify-center tablet:*:grow-0 tablet:*:basis-48"
      />
      {/* The contents have absolute positions, so that a long one doesn't make the page taller. */}
      <div className="relative min-h-72 flex-1">
        <div
          ref={track}
          onScroll={settle}
          className="no-scrollbar absolute inset-0 flex snap-x snap-mandatory overflow-x-auto overflow-y-hidden overscroll-x-contain"
        >
          {pages.map(({ value, label: name, view }, index) => (
            <div
              key={value}
              role="tabpanel"
              aria-label={name}
              // Focusable, so that the keys scroll a tab that contains only text.
              tabIndex={0}
              inert={index !== place}
              // `relative` keeps the hidden inputs of checkboxes in place. Otherwise focusing one would
              // scroll the tab away.
              className="relative flex h-full w-full shrink-0 snap-start snap-always scroll-pt-9 scroll-pb-22 flex-col overflow-y-auto outline-offset-[-3px]"
            >
              {view}
            </div>
          ))}
        </div>
      </div>
    </div>
  );
}
