import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';

import { type Tab, Tabs } from './tabs';

interface TabPage extends Tab {
  view: ReactNode;
}

interface TabPagesProps {
  /** Says what the tabs divide, for a screen reader. */
  label: string;
  pages: readonly TabPage[];
  /** Which of them shows at first, if not the first one. */
  begin?: string | undefined;
  className?: string;
}

/** Tabs whose pages lie side by side: each scrolls by itself, and a swipe leads to the next. They fill what is left. */
export function TabPages({ label, pages, begin, className = '' }: TabPagesProps) {
  const track = useRef<HTMLDivElement>(null);
  const [chosen, setChosen] = useState(begin);
  const place = Math.max(
    0,
    pages.findIndex(({ value }) => value === chosen),
  );

  const scrollTo = (at: number) => {
    const box = track.current;
    box?.scrollTo({ left: at * box.clientWidth, behavior: 'instant' });
  };
  const choose = (value: string) => {
    setChosen(value);
    scrollTo(pages.findIndex((page) => page.value === value));
  };
  useLayoutEffect(() => {
    if (place > 0) scrollTo(place);
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, []);

  // A swipe counts once it has come to rest.
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(rest.current), []);
  const settle = () => {
    clearTimeout(rest.current);
    rest.current = setTimeout(() => {
      const box = track.current;
      if (box?.clientWidth) setChosen(pages[Math.round(box.scrollLeft / box.clientWidth)]?.value);
    }, 120);
  };

  return (
    <div className={`flex flex-1 flex-col ${className}`}>
      <Tabs
        wide
        label={label}
        tabs={pages}
        value={pages[place]?.value ?? ''}
        onChange={choose}
        className="bg-card tablet:justify-center tablet:*:grow-0 tablet:*:basis-48"
      />
      {/* Laid over its place, so that long pages don't make it higher. */}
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
              // A text alone has nothing to focus, and is scrolled by the keys all the same.
              tabIndex={0}
              inert={index !== place}
              // Relative: the hidden box of a check box scrolls along, or its focus would push the whole tab out of sight.
              className="relative flex h-full w-full shrink-0 snap-start snap-always scroll-pb-22 flex-col overflow-y-auto outline-offset-[-3px]"
            >
              {view}
            </div>
          ))}
        </div>
      </div>
    </div>
  );
}
