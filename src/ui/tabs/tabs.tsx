import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef } from 'react';

import { moveWithArrows } from '#/ui/arrow-keys';
import { scrolling } from '#/ui/motion';
import { digits } from '#/ui/texts';

export interface Tab<Value extends string | number = string> {
  value: Value;
  label: string;
  icon?: ReactNode;
  /** Number of items in the tab, shown after the label. */
  count?: number | undefined;
}

interface TabsProps<Value extends string | number> {
  /** Name of the group of tabs, for screen readers. */
  label: string;
  tabs: readonly Tab<Value>[];
  value: Value;
  onChange: (value: Value) => void;
  look?: 'underline' | 'pill';
  /** Spreads the tabs over the whole width. For a few tabs only. */
  wide?: boolean;
  className?: string;
}

const looks = {
  underline: {
    list: 'border-line border-b',
    tab: 'text-hint aria-selected:text-brand after:bg-brand relative px-4 after:absolute after:inset-x-3 after:bottom-0 after:h-[3px] after:scale-x-0 after:rounded-t-full after:transition-transform aria-selected:after:scale-x-100',
  },
  pill: {
    list: 'gap-2 py-1',
    tab: 'border-line bg-card aria-selected:border-transparent aria-selected:bg-filled aria-selected:text-on-primary rounded-full border px-4.5 transition-colors',
  },
};

/** Row of tabs. It scrolls sideways if they don't fit, and keeps the selected one in view. */
export function Tabs<Value extends string | number>({
  label,
  tabs,
  value,
  onChange,
  look = 'underline',
  wide = false,
  className = '',
}: TabsProps<Value>) {
  const list = useRef<HTMLDivElement>(null);
  const place = tabs.findIndex((tab) => tab.value === value);

  useEffect(() => {
    const box = list.current;
    const chosen = box?.children[place] as HTMLElement | undefined;
    // Not `scrollIntoView()`, because it would scroll the page as well.
    if (box && chosen) {
      const left = chosen.offsetLeft - (box.clientWidth - chosen.offsetWidth) / 2;
      box.scrollTo({ left, behavior: scrolling() });
    }
  }, [place]);

  return (
    <div
      ref={list}
      role="tablist"
      tabIndex={-1}
      aria-label={label}
      onKeyDown={(event) => moveWithArrows(event, 'along')?.click()}
      className={`no-scrollbar relative flex overflow-x-auto overscroll-x-contain ${looks[look].list} ${className}`}
    >
      {tabs.map((tab) => {
        const chosen = tab.value === value;
        return (
          <button
            key={tab.value}
            type="button"
            role="tab"
            aria-selected={chosen}
            tabIndex={chosen ? 0 : -1}
            onClick={() => onChange(tab.value)}
            className={`min-h-11 shrink-0 py-2 font-medium whitespace-nowrap outline-offset-[-2px] ${wide ? 'flex-1' : ''} ${looks[look].tab}`}
          >
            {tab.icon}
            {tab.label}
            {tab.count !== undefined && <Count count={tab.count} />}
          </button>
        );
      })}
    </div>
  );
}

const Count = observer(function Count({ count }: { count: number }) {
  return <span className="text-small ms-0.5 opacity-70"> {digits(count)}</span>;
});
